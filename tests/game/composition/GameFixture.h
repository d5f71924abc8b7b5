/*
 * Starts the complete game in a test and gives access to its services. start() registers the types
 * and boots with a given content folder; startWith() first builds such a folder out of links to
 * the game's content and adds screens of its own. Afterwards the() resolves services from the root
 * installer, and reachTitle() or openMenu() bring the game to a known point.
 */
#pragma once

#include "engine/system/Files.h"
#include "engine/test/Paths.h"
#include "engine/test/TestApp.h"
#include "framework/InstallerRunner.h"
#include "game/achievements/SteamPlatformManager.h"
#include "game/composition/GameTypes.h"
#include "game/composition/MainInstaller.h"
#include "game/input/IAppStateService.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/ScreenSignals.h"

#include <filesystem>

// The whole game with its own content, from its very start.
struct GameFixture : TestApp {
    void SetUp() override { start(buildPath("content")); }

    template <class TInstaller = MainInstaller> void start(const std::string& content) {
        registerGameTypes();
        // Statics outlive a test, so they are cleared before the game is composed.
        SteamPlatformManager::ResetStatics();
        auto compose = [this](Scene&) {
            auto runner = std::make_shared<InstallerRunner<TInstaller>>();
            // Held weakly: the runner alone decides how long the installer lives. When the game is
            // composed again, root_ moves on to the new one.
            root_ = runner->Root().weak_from_this();
            return runner;
        };
        boot(compose, {.content = content});
    }

    // The game's own content in a folder of the test's, which may add files to these folders.
    void linkContent(std::initializer_list<const char*> open) {
        namespace fs = std::filesystem;
        const fs::path game = buildPath("content"), mine = contentDir();
        for (auto& entry : fs::directory_iterator(game)) {
            const fs::path name = entry.path().filename();
            // Folders that are not named are linked as a whole. A named one is created for real
            // and only its files are linked, so a new file lands in the test's folder and not in
            // the game's.
            if (std::ranges::find(open, name.string()) == open.end()) {
                fs::create_symlink(entry.path(), mine / name);
                continue;
            }
            fs::create_directory(mine / name);
            for (auto& file : fs::directory_iterator(entry.path()))
                fs::create_symlink(file.path(), mine / name / file.path().filename());
        }
    }

    // The same with further screens, of empty scenes where no other is named.
    template <class TInstaller = MainInstaller>
    void startWith(const std::vector<ScreenId>& screens, const std::string& scene = R"({ "objects": [] })") {
        linkContent({"config", "scenes"});
        std::string entries = R"({ "screen": 0, "scene": "scenes/title.json" })";
        for (ScreenId screen : screens) {
            const std::string file = "scenes/test-" + std::to_string(int(screen)) + ".json";
            entries += R"(, { "screen": )" + std::to_string(int(screen)) + R"(, "scene": ")" + file + "\" }";
            write(file, scene);
        }
        // This is a link to the game's own file. Removing it first keeps the write from going
        // through the link and changing the original.
        std::filesystem::remove(contentDir() + "/config/scenes.json");
        write("config/scenes.json", "{ \"entries\": [" + entries + "] }");
        start<TInstaller>(contentDir());
    }

    // Valid only after start() and while the runner lives; otherwise lock() gives null.
    InstallerBase& root() { return *root_.lock(); }
    template <class T> T& the() { return root().Resolve<T>(); }
    IAppStateService& appState() { return the<IAppStateService>(); }

    void reachTitle() {
        // A failed ASSERT leaves only this helper; the calling test goes on.
        ASSERT_TRUE(until([this] { return the<sig::ScreenEnteredSignal>().DispatchCount > 0; }));
        run(0.5f);
    }
    void openMenu() {
        reachTitle();
        tap("keyboard/space");
        ASSERT_TRUE(until([this] { return appState().CurrentAppState() == AppStateId::TitleMenu; }));
        run(0.1f);
    }
    void listenToLines() {
        heard_ = the<sig::DialogueLineSignal>().AddListener(
            [this](const EntryRecord& line) { lines.push_back(line.TextKey); });
    }
    std::vector<std::string> lines; // all that was told since

  private:
    std::weak_ptr<InstallerBase> root_;
    Subscription heard_;
};
