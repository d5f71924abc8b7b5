/*
 * Drives the application loop in two ways: frame by frame through App::step and frames(), and as a
 * whole program through runProgram with command-line arguments. Most tests write what happens as
 * strings into the fixture's one list and compare that list whole, so order and repetition count
 * as much as presence. The root made by compose() reports its own life into the same list. Program
 * tests set scene before calling runWith, then judge by the exit code and by what the callbacks
 * saw.
 */
#include "engine/anim/Tweens.h"
#include "engine/core/Program.h"
#include "engine/core/Types.h"
#include "engine/system/Screen.h"
#include "engine/test/TestApp.h"
#include "engine/time/Timers.h"

#include "engine/core/Transform.h"

#include <filesystem>

namespace engine {
namespace {

using Calls = std::vector<std::string>;

struct Root : GameRoot {
    // In the body a bare tell would be the parameter, which has just been moved from; this->
    // reaches the member.
    explicit Root(std::function<void(std::string)> tell) : tell(std::move(tell)) { this->tell("made"); }
    ~Root() override { tell("released"); }
    void stop() override { tell("stopped"); }
    std::function<void(std::string)> tell;
};

struct AppTest : TestApp {
    Calls calls;
    void note(std::string what) { calls.push_back(std::move(what)); }
    // Empties the list as it hands it over, so an expectation covers only what happened since the
    // last take.
    Calls takeCalls() { return std::exchange(calls, {}); }
    Compose compose() {
        // The callback and the roots it makes keep a pointer to the fixture, so they must not
        // outlive it.
        return [this](Scene&) { return std::make_shared<Root>([this](std::string what) { note(std::move(what)); }); };
    }
};

struct Speaking : Component {
    std::function<void(std::string)> tell;
    void start() override { tell("start"); }
    void fixedUpdate() override { tell("fixedUpdate"); }
    void update() override { tell("update"); }
    void lateUpdate() override { tell("lateUpdate"); }
};

TEST_F(AppTest, AFrameKeepsItsOrder) {
    boot();
    auto tell = [this](std::string what) { note(std::move(what)); };
    GameObject& object = GameObject::create("Object");
    Bag bag;
    // Registration order differs from the order expected below, so a match shows that the phase of
    // the frame decides.
    bag += everyFrame([=] { tell("everyFrame"); });
    bag += after(0, [=] { tell("timer"); });
    bag += nextFrame([=] { tell("nextFrame"); });
    bag += everyFixedStep([=] { tell("everyFixedStep"); });
    Tweens::value(object, 0, 1, 0).onDone([=] { tell("tween"); });
    post([=] { tell("posted"); });
    object.add<Speaking>().tell = tell;
    App::step(0.02f);
    EXPECT_EQ(takeCalls(), (Calls{"posted", "start", "fixedUpdate", "everyFixedStep", "nextFrame", "timer",
                                  "everyFrame", "update", "tween", "lateUpdate"}));
    // The one-shot calls are spent by now, and 0.01 seconds more do not earn another fixed step.
    App::step(0.01f);
    EXPECT_EQ(takeCalls(), (Calls{"everyFrame", "update", "lateUpdate"}));
    // Catching up is bounded: if 0.02 seconds earn one fixed step, five seconds would earn about
    // 250, yet only five run.
    App::step(5);
    EXPECT_EQ(std::ranges::count(takeCalls(), "fixedUpdate"), 5);
}

TEST_F(AppTest, ARestartEndsOneGameAndBeginsTheNext) {
    struct Farewell : Component {
        std::function<void(std::string)> tell;
        void onDestroy() override { tell("onDestroy"); }
    };
    boot(compose());
    GameObject::create("Guest").add<Farewell>().tell = [this](std::string what) { note(std::move(what)); };
    Cursor::setLocked(true);
    App::restart();
    frames();
    EXPECT_FALSE(Cursor::locked());
    // The old root is told to stop before the objects end and is released after them, so an
    // onDestroy can still rely on it. The next root is made last.
    EXPECT_EQ(takeCalls(), (Calls{"made", "stopped", "onDestroy", "released", "made"}));
    EXPECT_EQ(findByName("Guest"), nullptr);
}

TEST_F(AppTest, QuittingTellsOnceAndGivesTheCode) {
    boot(compose());
    auto subscription = App::quitting().on([this] { note("save"); });
    // The first code wins: the second call neither replaces 3 with 4 nor adds another "save".
    App::quit(3);
    App::quit(4);
    EXPECT_EQ(App::shutDown(), 3);
    EXPECT_EQ(takeCalls(), (Calls{"made", "save", "stopped", "released"}));
}

TEST_F(AppTest, WhatIsKeptLivesToTheEndOfTheFrame) {
    boot();
    auto state = std::make_shared<int>(1);
    std::weak_ptr<int> watched = state;
    bool livedOn = false;
    after(0, [&] {
        // The move gives away the test's own share, so the weak pointer shows when the frame lets
        // go of the value.
        App::keepUntilFrameEnd(std::move(state));
        after(0, [] {}).detach();
        livedOn = !watched.expired();
    }).detach();
    frames();
    EXPECT_TRUE(livedOn);
    EXPECT_TRUE(watched.expired());
}

struct ProgramTest : AppTest {
    int runWith(std::vector<std::string> arguments) {
        // argv borrows its characters from arguments, which must stay unchanged until runProgram
        // returns. The first entry takes the place of the program name.
        std::vector<const char*> argv{"quoddle"};
        for (auto& argument : arguments) argv.push_back(argument.c_str());
        return runProgram(int(argv.size()), argv.data(), scene, {.content = contentDir()});
    }
    Compose scene;
};

TEST_F(ProgramTest, SecondsOfGameTimePassWithoutAWindow) {
    float reached = 0;
    Subscription watch;
    scene = [&](Scene&) {
        // The start is captured while the scene is composed, so reached holds only the time played
        // since then. The subscription is kept outside the callback to outlast it.
        watch = everyFrame([&, start = Time::time()] { reached = Time::time() - start; });
        return nullptr;
    };
    EXPECT_EQ(runWith({"--headless", "--seconds", "2.5", "--data", dataDir()}), 0);
    EXPECT_NEAR(reached, 2.5f, 0.001f);
}

TEST_F(ProgramTest, ALoggedErrorShowsInTheExitCode) {
    expectError("event handler: no beer");
    scene = [](Scene&) {
        Event<> event;
        // The event catches the exception and logs it with the prefix expected above; the run
        // continues and ends with 1.
        event.on([] { throw InvalidOperation("no beer"); }).detach();
        event.emit();
        return nullptr;
    };
    EXPECT_EQ(runWith({"--headless", "--seconds", "0.1", "--data", dataDir()}), 1);
}

TEST_F(ProgramTest, AGameThatCannotBeginLeavesNothingRunning) {
    // The return type is spelled out because a body that only throws would be deduced as void.
    scene = [](Scene&) -> std::shared_ptr<GameRoot> { throw InvalidOperation("no beer"); };
    EXPECT_EQ(runWith({"--headless", "--seconds", "0.1", "--data", dataDir()}), 1);
    // An empty scene callback is allowed, and its 0 shows that neither the failed start nor its
    // error carries over.
    scene = {};
    EXPECT_EQ(runWith({"--headless", "--seconds", "0.1", "--data", dataDir()}), 0);
}

TEST_F(ProgramTest, OptionsThatMakeNoSenseAreRefused) {
    // Refusal has its own code, 2, apart from 1 for a run with errors. "nan" needs separate care
    // because comparing it with a limit is false either way.
    const std::vector<std::vector<std::string>> cases{{"--fast"},
                                                      {"--headless"},
                                                      {"--headless", "--seconds"},
                                                      {"--headless", "--seconds", "ten"},
                                                      {"--headless", "--seconds", "-1"},
                                                      {"--headless", "--seconds", "nan"},
                                                      {"--size", "1280"},
                                                      {"--size", "0x0"},
                                                      {"--headless", "--play", "/nowhere/inputs.txt"}};
    for (auto& arguments : cases) EXPECT_EQ(runWith(arguments), 2) << arguments.back();
}

TEST_F(ProgramTest, WrittenInputsArePlayed) {
    // Text to type keeps its inner double space and loses the one at the end.
    write("inputs.txt", "# a short visit\n0.1 tap keyboard/space\n0.3 type Good  evening \n0.5 picture " +
                            contentDir() + "/end.png\n");
    Bag bag;
    scene = [&](Scene&) {
        bag += Input::anyButton().on([this](Control& control) { note(control.path()); });
        bag += everyFrame([this] {
            if (!Input::typedText().empty()) note(Input::typedText());
        });
        return nullptr;
    };
    EXPECT_EQ(runWith({"--headless", "--play", contentDir() + "/inputs.txt", "--data", dataDir()}), 0);
    EXPECT_EQ(takeCalls(), (Calls{"keyboard/space", "Good  evening"}));
    EXPECT_TRUE(std::filesystem::exists(contentDir() + "/end.png"));

    // In turn: an unreadable time, an unknown action, a time that is no number, a missing
    // coordinate, an unreadable coordinate and an unknown device.
    for (const char* wrong : {"soon tap keyboard/space", "1 dance", "nan tap keyboard/space", "1 point 5",
                              "1 point five six", "1 plug Toaster"}) {
        write("inputs.txt", wrong);
        EXPECT_NE(runWith({"--headless", "--play", contentDir() + "/inputs.txt", "--data", dataDir()}), 0) << wrong;
    }
}

}
}
