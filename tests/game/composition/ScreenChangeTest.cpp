/*
 * Asks for screens through the screen signal, in quick succession or with broken scenes, and
 * checks which scenes are open once things have settled. Each test starts the game itself, naming
 * the test screens it wants, and the scene catalogue is released before and after so that none is
 * carried over. Two extra screens share one plain state, which answers a new request by cancelling
 * what still runs and unloading the active scene.
 */
#include "game/composition/SceneCatalogue.h"
#include "game/composition/SceneOperations.h"
#include "tests/game/composition/GameFixture.h"

#include <gmock/gmock.h>

#include <filesystem>

using testing::ElementsAre;

namespace {

struct ScreenChangeTest : GameFixture {
    // GameFixture's own SetUp is not called, because each test passes its own screens to
    // startWith.
    void SetUp() override { SceneCatalogue::release(); }
    void TearDown() override {
        GameFixture::TearDown();
        SceneCatalogue::release();
    }
    void request(ScreenId screen) { the<sig::ScreenSignal>().Fire(screen); }
    // Names come in the order of Scenes::all, and ElementsAre compares that order as well: the
    // project scene has to come first.
    std::vector<std::string> openScenes() {
        std::vector<std::string> names;
        for (Scene* scene : Scenes::all()) names.push_back(scene->name);
        return names;
    }
};

constexpr ScreenId kFirst{20}, kSecond{21}, kMissing{22}; // beside the game's own

struct PlainScreenInstaller : InstallerBase {
    void InstallBindings() override { On<sig::ScreenSignal>().ThenCancelOthers().Then<UnloadActiveSceneStep>(); }
};
struct GameWithPlainScreens : MainInstaller {
    void InstallBindings() override {
        MainInstaller::InstallBindings();
        On<sig::ScreenEnteredSignal>().If(lastIs(kFirst)).ThenChangeState<PlainScreenInstaller>();
        On<sig::ScreenEnteredSignal>().If(lastIs(kSecond)).ThenChangeState<PlainScreenInstaller>();
    }
};

std::string sceneOf(ScreenId screen) {
    // Screen 20 gives "scenes/test-20.json", the very path that is overwritten with broken text
    // further down.
    return screen == ScreenId::Title ? "scenes/title.json" : "scenes/test-" + std::to_string(int(screen)) + ".json";
}

}

TEST_F(ScreenChangeTest, LastScreenAskedForIsTheOneThatOpens) {
    struct Request {
        // Seconds since the previous request, not since the start of the sequence.
        float after;
        ScreenId screen;
    };
    // All sequences run in the same game, so each begins on the screen where the one before ended:
    // the second asks for kFirst while kFirst is already open.
    const std::vector<Request> sequences[] = {
        {{0, kFirst}},
        {{0, kFirst}, {0, kSecond}},
        {{0, kFirst}, {0.2f, kSecond}, {0.2f, kFirst}},
        {{0, kFirst}, {0.1f, ScreenId::Title}}, // whose wait is the longer one
        {{0, ScreenId::Title}, {0.1f, kSecond}},
        {{0, kFirst}, {0.5f, kSecond}}, // while the first one loads
        {{0, kFirst}, {0.517f, ScreenId::Title}, {0.05f, kSecond}},
        {{0, kSecond}, {1, kFirst}, {1, ScreenId::Title}, {0, ScreenId::Title}},
    };
    startWith<GameWithPlainScreens>({kFirst, kSecond});
    reachTitle();
    for (auto& sequence : sequences) {
        std::string name;
        for (const Request& next : sequence) {
            run(next.after);
            request(next.screen);
            name += " " + std::to_string(int(next.screen));
        }
        SCOPED_TRACE("screens asked for:" + name);
        run(4);
        const ScreenId last = sequence.back().screen;
        EXPECT_EQ(the<sig::ScreenEnteredSignal>().GetLastArgument<ScreenId>(), last);
        // The exact list also shows that no overtaken screen has left its scene behind.
        EXPECT_THAT(openScenes(), ElementsAre("scenes/project.json", sceneOf(last)));
        EXPECT_EQ(Scenes::active().name, sceneOf(last));
    }
}

TEST_F(ScreenChangeTest, AScreenGoesEvenThoughItsStateFailsToLeave) {
    struct Stuck : InstallerBase {
        void InstallBindings() override {
            On<sig::ScreenSignal>()
                .ThenCancelOthers()
                .Then([] { throw InvalidOperation("stuck door"); })
                .Then<UnloadActiveSceneStep>();
        }
    };
    startWith<GameWithPlainScreens>({kFirst, kSecond});
    reachTitle();
    request(kFirst);
    run(1);
    root().ChangeState<Stuck>();
    // The exception comes out of Fire to whoever asked, and yet the second screen has to open.
    EXPECT_THROW(request(kSecond), InvalidOperation);
    run(1);
    EXPECT_THAT(openScenes(), ElementsAre("scenes/project.json", sceneOf(kSecond)));
}

TEST_F(ScreenChangeTest, MissingScreenLeadsBackToAWorkingTitle) {
    startWith<GameWithPlainScreens>({kFirst});
    openMenu();
    // Broken only after the game has started with this screen, so it is known but cannot be read,
    // whereas kMissing has no scene at all.
    write("scenes/test-20.json", "{ broken");
    const std::pair<ScreenId, const char*> cases[] = {{kMissing, "no scene for screen 22"}, {kFirst, "test-20.json"}};
    for (auto& [screen, complaint] : cases) {
        expectError(complaint);
        const size_t errorsBefore = errors().size();
        request(screen);
        run(4);
        // Exactly one more: a failed screen must neither stay silent nor complain repeatedly on
        // its way back to the title.
        EXPECT_EQ(errors().size(), errorsBefore + 1);
        EXPECT_THAT(openScenes(), ElementsAre("scenes/project.json", "scenes/title.json"));
        EXPECT_EQ(appState().CurrentAppState(), AppStateId::None) << "the menu is not there yet";
        // The title has to answer a key again, and the second case then starts from the menu like
        // the first.
        tap("keyboard/space");
        run(1);
        EXPECT_EQ(appState().CurrentAppState(), AppStateId::TitleMenu);
    }
}

TEST_F(ScreenChangeTest, GameEndsWhenEvenTheTitleIsGone) {
    startWith({});
    // Removed after the start but before until lets the game run on to its title.
    std::filesystem::remove(contentDir() + "/scenes/title.json");
    expectError("title.json");
    EXPECT_TRUE(until(App::quitRequested));
    EXPECT_EQ(App::shutDown(), 1);
}
