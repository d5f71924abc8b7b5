#include "engine/core/App.h"

#include "engine/assets/Asset.h"
#include "engine/assets/Project.h"
#include "engine/audio/Audio.h"
#include "engine/core/Lifecycle.h"
#include "engine/core/Log.h"
#include "engine/core/Phases.h"
#include "engine/core/Random.h"
#include "engine/core/SceneFile.h"
#include "engine/core/Types.h"
#include "engine/input/InputEvents.h"
#include "engine/system/Files.h"
#include "engine/system/Screen.h"

#include <chrono>
#include <random>
#include <thread>

namespace engine {

namespace {

using Clock = std::chrono::steady_clock;

struct Run {
    AppConfig config;
    Compose compose;
    std::shared_ptr<GameRoot> root;
    std::vector<std::shared_ptr<void>> kept;
    bool running = false, quitting = false, restarting = false;
    int exitCode = 0;
    Clock::time_point started = Clock::now();
};

Run& current() {
    static Run* run = new Run; // objects that end late may still ask
    return *run;
}

void registerEngineTypes() {
    static bool done = false;
    if (std::exchange(done, true)) return;
    TypeInfo object{.name = "GameObject", .type = typeid(GameObject)};
    object.methods.push_back(detail::describe(method("setActive", &GameObject::setActive)));
    addType(std::move(object));
    phases::registerInputTypes();
    phases::registerAudioTypes();
    phases::registerRenderTypes();
    phases::registerAnimTypes();
    phases::registerUiTypes();
    phases::registerTextTypes();
    phases::registerDialogueTypes();
}

void begin() {
    Run& run = current();
    const std::string path =
        run.config.projectScene.empty() ? Project::current().projectScene : run.config.projectScene;
    Scene* project = path.empty() ? nullptr : SceneFile::load(path);
    if (!project) project = &Lifecycle::addScene(path);
    if (run.compose) run.root = run.compose(*project);
}

void releaseKept() {
    while (!current().kept.empty()) std::exchange(current().kept, {}).clear();
}

// Ends the game's state while every service it may call still lives.
void tearDown(bool persistentToo) {
    Run& run = current();
    if (run.root) detail::guarded("stop", nullptr, [&] { run.root->stop(); });
    phases::clearLoads();
    Lifecycle::destroyAllScenes(persistentToo);
    phases::clearUi();
    phases::clearSound();
    run.root.reset();
    releaseKept();

    const int timers = phases::clearTimers(), tweens = phases::clearTweens(), handlers = phases::clearInput();
    if (timers + tweens + handlers)
        Log::warning("left behind: " + std::to_string(timers) + " timers, " + std::to_string(tweens) + " tweens, " +
                     std::to_string(handlers) + " input handlers");
}

}

namespace App {

void start(const AppConfig& config, Compose compose) {
    if (current().running) throw InvalidOperation("the program is running already");
    Run& run = current() = Run{.config = config, .compose = std::move(compose)};
    registerEngineTypes();
    phases::resetClock();
    Random::seed(config.seed ? config.seed : std::random_device{}());
    Files::setDataDir(config.dataDir);
    Assets::setRoot(config.content);
    Project::reload();
    if (!Files::claimDataDir()) throw AlreadyOpen(Project::current().alreadyOpen);
    Files::removeUnfinished();
    if (config.window) {
        detail::openWindow(Project::current().title, run.config.size);
        detail::setWindowIcon(Project::current().icon);
    } else {
        detail::openHeadless(run.config.size);
    }
    detail::openAudio(config.sound);
    run.running = true;
    begin();
}

void step(float seconds) {
    using namespace phases;
    advanceClock(seconds);
    runPostedJobs();
    finishLoads();
    startComponents();
    dispatchInput();
    dispatchPointer();
    startComponents();
    runFixedSteps();
    runTimers();
    runEveryFrame();
    updateComponents();
    resumeRoutines();
    stepTweens();
    stepAnimators();
    lateUpdateComponents();
    updateSound();
    updateLayout();
    draw();
    destroyAndUnload();
    releaseKept();
    if (!std::exchange(current().restarting, false) || current().quitting) return;
    tearDown(false);
    begin();
}

void loop(const std::function<void(float)>& beforeFrame) {
    constexpr auto shortestFrame = std::chrono::microseconds(1'000'000 / 250); // where nothing else holds the pace
    step(0);
    auto last = Clock::now();
    // The player has waited already: what shall be seen after a while is seen after that while.
    phases::letPass(std::chrono::duration<float>(last - current().started).count());
    while (!quitRequested()) {
        const auto now = Clock::now();
        const float seconds = std::chrono::duration<float>(now - last).count();
        last = now;
        if (beforeFrame) beforeFrame(seconds);
        step(seconds);
        std::this_thread::sleep_until(now + shortestFrame);
    }
}

int shutDown() {
    if (!current().running) return 0;
    tearDown(true);
    detail::closeDevices();
    detail::closeAudio();
    detail::closeWindow();
    Files::releaseDataDir();
    current().running = false;
    return current().exitCode;
}

void quit(int code) {
    if (std::exchange(current().quitting, true)) return;
    current().exitCode = code;
    quitting().emit();
}

bool quitRequested() { return current().quitting; }
void restart() { current().restarting = true; }
void keepUntilFrameEnd(std::shared_ptr<void> kept) { current().kept.push_back(std::move(kept)); }
bool headless() { return !current().config.window; }

const std::string& version() {
    static const std::string version = QUODDLE_VERSION;
    return version;
}

Event<>& quitting() {
    static Event<> event;
    return event;
}

}

}
