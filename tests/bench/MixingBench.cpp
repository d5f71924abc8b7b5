/*
 * Measures a frame of the mixing table while a bottle pours. The real game is started without a
 * window and led by signals from the title to the mixing scene, and then a pointer is fed in that
 * picks up the honey and holds it where it pours. Only then does the measuring begin.
 */
#include "engine/core/App.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/test/Paths.h"
#include "framework/InstallerRunner.h"
#include "game/achievements/SteamPlatformManager.h"
#include "game/composition/GameTypes.h"
#include "game/composition/MainInstaller.h"
#include "game/mixing/IDrinkMixingService.h"
#include "game/persistence/ISaveService.h"
#include "game/signals/ScreenSignals.h"
#include "game/things/IArticyCollectionService.h"

#include <benchmark/benchmark.h>

#include <filesystem>

namespace {

constexpr float kFrame = 1.0f / 60;

// Takes a place in the world, as the input expects one on the screen. The frames let the game
// notice the pointer before the next step.
void point(Vec2 world) {
    Input::feedPointer(Camera::main()->worldToScreen(world).xy());
    for (int i = 0; i < 3; ++i) App::step(kFrame);
}

// One frame of the mixing table while a bottle pours, without drawing it.
void pouringFrame(benchmark::State& state) {
    registerGameTypes();
    SteamPlatformManager::ResetStatics();
    const auto data = std::filesystem::temp_directory_path() / "quoddle-bench-mixing";
    std::shared_ptr<InstallerRunner<MainInstaller>> runner;
    App::start({.content = buildPath("content"), .dataDir = data, .window = false, .sound = false, .seed = 1},
               [&](Scene&) { return runner = std::make_shared<InstallerRunner<MainInstaller>>(); });
    // Waits for the scene to become active and then two seconds more for it to settle.
    const auto reach = [](const char* scene) {
        while (Scenes::active().name != scene) App::step(kFrame);
        for (int i = 0; i < 120; ++i) App::step(kFrame);
    };
    reach("scenes/title.json");
    MainInstaller& root = runner->Root();
    root.Resolve<ISaveService>().NewGame();
    root.Resolve<IArticyCollectionService>().UseFirstStartObject();
    root.Resolve<sig::ScreenSignal>().Fire(ScreenId::DrinkMixing);
    reach("scenes/mixing.json");

    // Comes from the current state and not from the root, so it is fetched after the mixing scene
    // is reached.
    auto& mix = root.CurrentState()->Resolve<IDrinkMixingService>();
    point(findByName("Honey")->transform().position().xy());
    // The button is not let go again, so the bottle follows the pointer and pours through all the
    // frames measured.
    Input::feedButton("mouse/left", true);
    App::step(kFrame);
    point({1.14f, 1.9f});
    // Allows ten seconds of frames for the first fifth; a drink that stays emptier means the
    // bottle was missed.
    for (int i = 0; i < 600 && mix.Fill() < 0.2f; ++i) App::step(kFrame);
    if (mix.Fill() < 0.2f) state.SkipWithError("nothing is poured");
    for (auto _ : state) {
        App::step(kFrame);
        // Emptied before it is full, so that there is room to pour in each frame.
        if (mix.Fill() > 0.9f) mix.ResetMix();
    }
    runner.reset();
    App::shutDown();
}
BENCHMARK(pouringFrame)->Unit(benchmark::kMicrosecond);

}
