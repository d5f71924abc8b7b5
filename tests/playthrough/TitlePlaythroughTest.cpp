#include "engine/test/Paths.h"
#include "game/persistence/IGameModeProvider.h"
#include "game/persistence/ISaveService.h"
#include "game/signals/MenuSignals.h"
#include "game/title/TitleScreen.h"
#include "tests/game/composition/GameFixture.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

using TitleTest = GameFixture;
struct TitlePlaythroughTest : GameFixture, testing::WithParamInterface<const char*> {};

std::string read(const std::string& file) {
    return Files::decodeText(Files::read(sourcePath("tests/playthrough/" + file)).value());
}

}

TEST_P(TitlePlaythroughTest, EveryControlAnswersAndTheLastOneQuits) {
    std::vector<int> modes;
    const auto starting =
        the<sig::NewGameStarted>().AddListener([&] { modes.push_back(the<IGameModeProvider>().GetMode()); });
    const InputMode expected = std::string_view(GetParam()) == "mouse" ? InputMode::KeyboardMouse : InputMode::Gamepad;

    play(read("title-by-" + std::string(GetParam()) + ".txt"), 0.1f);
    EXPECT_EQ(appState().CurrentInputMode(), expected);
    EXPECT_THAT(modes, ElementsAre(0, 1));
    const bool hasMouse = expected == InputMode::KeyboardMouse; // only it can push the inn's sign
    ASSERT_FALSE(findObjects<TitleScreenView>().empty());
    EXPECT_EQ(findObjects<TitleScreenView>().front()->TitleTriggerClicked.DispatchCount, int(hasMouse));
    EXPECT_TRUE(App::quitRequested());
    EXPECT_EQ(App::shutDown(), 0);
}

INSTANTIATE_TEST_SUITE_P(By, TitlePlaythroughTest, testing::Values("mouse", "keyboard", "gamepad"),
                         [](auto& info) { return std::string(info.param); });

// A row of pictures beside the menu says what to press on the device in the player's hands.
TEST_F(TitleTest, PromptsFollowTheDevice) {
    auto shown = [this] { // as the first picture of the prompt that is there
        run(0.1f);
        std::string pictures;
        for (const char* name : {"Button prompt", "Mouse prompt"})
            if (GameObject* prompt = findByName(name))
                for (Image* icon : prompt->allInChildren<Image>())
                    if (icon->object().name == "Icon") pictures += icon->sprite()->path();
        return pictures;
    };
    openMenu();
    EXPECT_EQ(shown(), "ui/prompts/keyboard-enter.svg") << "nothing but a keyboard was touched";
    plugPad(PadKind::Xbox);
    EXPECT_EQ(shown(), "ui/prompts/letters/pad-south.svg");
    pointAt({500, 500});
    pointAt({800, 500});
    EXPECT_EQ(shown(), "ui/prompts/mouse-left.svg");
    tap("pad/dpadDown");
    EXPECT_EQ(shown(), "ui/prompts/letters/pad-south.svg");
    the<ISaveService>().Settings().SetInt(SettingKey::InputOption, 1);
    the<sig::PromptStyleSignal>().Fire(1);
    EXPECT_EQ(shown(), "ui/prompts/letters/pad-east.svg") << "the player has swapped confirm and back";
    unplugPad();
    EXPECT_EQ(shown(), "ui/prompts/keyboard-enter.svg");
}

TEST_F(TitleTest, ProgramCanBeQuitAtAnyMoment) {
    for (float moment : {0.0f, 1.0f, 2.0f, 2.05f, 3.0f, 3.1f, 4.0f}) { // before, while and after the title opens
        run(moment);
        if (moment > 3) tap("keyboard/space");
        App::quit();
        frames();
        EXPECT_EQ(App::shutDown(), 0) << moment;
        SetUp();
    }
}
