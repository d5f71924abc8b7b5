/*
 * Measures whole frames of the title and of a full inn, each with and without a window, and the
 * start of the game up to the title. openTitle() starts the real game and steps it until the title
 * is active; openFullInn() goes on from there with a new game and five guests. Both leave the app
 * running, so each benchmark shuts it down itself.
 */
#include "engine/core/App.h"
#include "engine/system/Screen.h"
#include "engine/test/Paths.h"
#include "framework/InstallerRunner.h"
#include "game/achievements/SteamPlatformManager.h"
#include "game/composition/GameTypes.h"
#include "game/composition/MainInstaller.h"
#include "game/inn/CharacterView.h"
#include "game/persistence/ISaveService.h"
#include "game/persistence/records/GameStateRecord.h"
#include "game/signals/ScreenSignals.h"
#include "game/things/IArticyCollectionService.h"

#include <benchmark/benchmark.h>

#include <cstdlib>
#include <filesystem>

namespace {

// Belongs to the runner that the app was given, so it is of use only between openTitle() and the
// shutdown. Each start sets it anew.
InstallerBase* root = nullptr;

void openTitle(bool window = false) {
    registerGameTypes();
    SteamPlatformManager::ResetStatics();
    const auto data = std::filesystem::temp_directory_path() / "quoddle-bench-title";
    App::start({.content = buildPath("content"), .dataDir = data, .window = window, .sound = false, .seed = 1},
               [](Scene&) {
                   auto runner = std::make_shared<InstallerRunner<MainInstaller>>();
                   root = &runner->Root();
                   return runner;
               });
    // Otherwise each frame would wait for the display, and the time would show its refresh rate
    // and not the work. The window exists only once the app has started.
    if (window) Window::setVSync(false);
    while (Scenes::active().name != "scenes/title.json") App::step(1.0f / 60);
}

// One frame of the title, without drawing it.
void titleFrame(benchmark::State& state) {
    openTitle();
    // Five seconds pass first, so that the opening of the title is not measured with it.
    for (int i = 0; i < 300; ++i) App::step(1.0f / 60);
    for (auto _ : state) App::step(1.0f / 60);
    App::shutDown();
}
BENCHMARK(titleFrame)->Unit(benchmark::kMicrosecond);

// With drawing, in a window of 1920 x 1080.
void titleFrameInWindow(benchmark::State& state) {
    // Neither X11 nor Wayland is there, as on a build server, so the benchmark is skipped and not
    // failed by a window that cannot open.
    if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY")) return state.SkipWithError("there is no display");
    openTitle(true);
    for (int i = 0; i < 60; ++i) App::step(1.0f / 60);
    for (auto _ : state) App::step(1.0f / 60);
    App::shutDown();
}
BENCHMARK(titleFrameInWindow)->Unit(benchmark::kMillisecond)->UseRealTime();

// Every seat taken, a glass before each guest.
void openFullInn(bool window = false) {
    openTitle(window);
    root->Resolve<ISaveService>().NewGame();
    root->Resolve<IArticyCollectionService>().UseFirstStartObject();
    // The guests are written into the save before the inn is asked for, so that it finds them when
    // it opens.
    auto& guests = root->Resolve<ISaveService>().GameState().Visitors;
    for (const char* id : {"Ottoline", "Bram", "Marrow", "Pilwick", "Maud"}) {
        VisitorEntry& guest = guests.emplace_back();
        guest.CharacterId = id;
        // The new entry is already counted, hence the 1 taken off: Ottoline gets seat 0 and Maud
        // seat 4.
        guest.SeatIndex = int(guests.size()) - 1;
        guest.ServedDrinkKey = "SecondBestBlanket";
    }
    root->Resolve<sig::ScreenSignal>().Fire(ScreenId::Inn);
    while (findObjects<CharacterView>().size() < 5) App::step(1.0f / 60);
    // All five guests have their views by now; five more seconds let them settle.
    for (int i = 0; i < 300; ++i) App::step(1.0f / 60);
}

void innFrame(benchmark::State& state) {
    openFullInn();
    for (auto _ : state) App::step(1.0f / 60);
    App::shutDown();
}
BENCHMARK(innFrame)->Unit(benchmark::kMicrosecond);

void innFrameInWindow(benchmark::State& state) {
    if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY")) return state.SkipWithError("there is no display");
    openFullInn(true);
    for (auto _ : state) App::step(1.0f / 60);
    App::shutDown();
}
BENCHMARK(innFrameInWindow)->Unit(benchmark::kMillisecond)->UseRealTime();

// From nothing to the title, its two seconds of waiting included: without a window they pass at once.
void titleStart(benchmark::State& state) {
    // Shutting down is measured too, and it lets the next round start from nothing again.
    for (auto _ : state) {
        openTitle();
        App::shutDown();
    }
}
BENCHMARK(titleStart)->Unit(benchmark::kMillisecond);

}
