/*
 * Runs the title screen with taps and clicks and checks which state the application reaches, which
 * mode a new game gets and where the focus lies. The way leads from the bare title, where the
 * state is None, through the menu to the option picker, with a confirm dialog in between when a
 * story would be lost. Listeners collect states and modes in order, so a step taken twice shows as
 * an extra element.
 */
#include "game/title/TitleScreen.h"
#include "engine/ui/EventSystem.h"
#include "game/persistence/IGameModeProvider.h"
#include "game/persistence/ISaveService.h"
#include "tests/engine/system/FullDisk.h"
#include "tests/game/composition/GameFixture.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

using TitleScreenTest = GameFixture;

TEST_F(TitleScreenTest, FirstButtonOpensTheMenuOnce) {
    reachTitle();
    std::vector<AppStateId> states;
    const auto watching =
        the<sig::AppStateChangedSignal>().AddListener([&](AppStateId state) { states.push_back(state); });
    tap("keyboard/a");
    tap("mouse/left");
    run(2);
    EXPECT_THAT(states, ElementsAre(AppStateId::TitleMenu));
    EXPECT_THAT(appState().GetEnabledMaps(), ElementsAre(InputMapId::Default, InputMapId::DefaultUI));
}

// The second click of a double click, on whatever the menu will show there.
TEST_F(TitleScreenTest, MenuAnswersOnlyWhatThePlayerCanSee) {
    reachTitle();
    // This click falls where the button will be and counts as the first press. Four more follow
    // within 0.32 and must do nothing; after another 0.2 the same place answers.
    click(*findByName("Quit"));
    for (int i = 0; i < 4; ++i) {
        run(0.08f);
        tap("mouse/left");
    }
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::None);
    EXPECT_FALSE(App::quitRequested());
    run(0.2f);
    click(*findByName("Quit"));
    EXPECT_TRUE(App::quitRequested());
}

// The sign is pushed with the mouse only, which must not take the menu from the others.
TEST_F(TitleScreenTest, KeysWorkAfterTheSignWasPushed) {
    openMenu();
    play("0 click Menu/Sign", 0.1f);
    tap("keyboard/down");
    EXPECT_EQ(EventSystem::selected(), findByName("New game"));
}

TEST_F(TitleScreenTest, MenuDoesNotOpenOnAScreenThatWasLeft) {
    reachTitle();
    tap("keyboard/a");
    // Comes while the menu is still about to open, and must cancel that. The run of 3 is longer
    // than the 2 in which the first test sees the menu appear.
    the<sig::ScreenSignal>().Fire(ScreenId::Title);
    run(3);
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::None);
}

TEST_F(TitleScreenTest, NewGameKnowsItsModeAndStartsOnce) {
    openMenu();
    std::vector<int> modes;
    const auto starting = the<sig::NewGameStarted>().AddListener([&] {
        modes.push_back(the<IGameModeProvider>().GetMode());
        appState().SetAppState(AppStateId::OptionPicker); // what answers it takes the focus
    });
    for (const char* name : {"Second story", "New game"}) {
        GameObject& button = *findByName(name);
        click(button);
        click(button);
        // Goes past the pointer straight to the button. The first click has already changed the
        // state, so neither this nor the second click may start another game.
        button.get<Button>()->click();
        appState().SetAppState(AppStateId::TitleMenu);
    }
    EXPECT_THAT(modes, ElementsAre(1, 0));
}

// Whoever presses on and on loses nothing.
TEST_F(TitleScreenTest, AnEveningIsNotReplacedUnasked) {
    reachTitle();
    the<IGameModeProvider>().SetMode(1);
    // Saved before the menu opens, which then has something to load and puts the focus there.
    the<ISaveService>().SaveCurrent();
    openMenu();
    EXPECT_EQ(EventSystem::selected(), findByName("Load"));
    std::vector<int> modes;
    const auto starting =
        the<sig::NewGameStarted>().AddListener([&] { modes.push_back(the<IGameModeProvider>().GetMode()); });
    // No comes first: had it started a game, the list would hold two modes at the end.
    for (const char* answer : {"No", "Yes"}) {
        click(*findByName("Second story"));
        run(0.1f);
        ASSERT_EQ(appState().CurrentAppState(), AppStateId::ConfirmDialog);
        tap("keyboard/down");
        EXPECT_EQ(EventSystem::selected(), findByName("No"));
        click(*findByName(answer));
        run(0.1f);
    }
    EXPECT_THAT(modes, ElementsAre(1));
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::OptionPicker);
}

// Its last lines are gone with the program, or with the first words of another story.
TEST_F(TitleScreenTest, AnEndingThatFoundNoRoomIsNotLostUnasked) {
    openMenu();
    // Made just before the save, which therefore fails and leaves the story in memory alone.
    const FullDisk disk(50000);
    the<ISaveService>().SaveCurrent();
    expectError("cannot save GameStateRecord-current");
    for (const char* button : {"Quit", "Second story"}) {
        click(*findByName(button));
        run(0.1f);
        ASSERT_EQ(appState().CurrentAppState(), AppStateId::ConfirmDialog) << button;
        click(*findByName("No"));
        run(0.1f);
        EXPECT_FALSE(App::quitRequested());
        ASSERT_EQ(appState().CurrentAppState(), AppStateId::TitleMenu);
    }
    click(*findByName("Second story"));
    run(0.1f);
    click(*findByName("Yes"));
    run(0.1f);
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::OptionPicker);
    EXPECT_EQ(the<IGameModeProvider>().GetMode(), 1);
}
