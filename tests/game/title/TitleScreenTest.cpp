#include "game/title/TitleScreen.h"
#include "game/persistence/IGameModeProvider.h"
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

TEST_F(TitleScreenTest, MenuDoesNotOpenOnAScreenThatWasLeft) {
    reachTitle();
    tap("keyboard/a");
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
        button.get<Button>()->click();
        appState().SetAppState(AppStateId::TitleMenu);
    }
    EXPECT_THAT(modes, ElementsAre(1, 0));
}
