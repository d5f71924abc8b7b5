/*
 * Runs coroutines on an actor's component and compares the notes they leave. The routines wait for
 * frames, seconds or each other, and the tests drive them with frames() and run(). `notes` belongs
 * to the fixture and is handed on as a pointer, so it outlives what a routine's locals write when
 * they are destroyed.
 */
#include "engine/time/Routines.h"
#include "engine/core/Scene.h"
#include "engine/test/TestApp.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

struct Actor : Component {};
using Notes = std::vector<std::string>;

struct RoutinesTest : TestApp {
    Notes notes;
    Actor* actor = nullptr;
    void SetUp() override {
        boot();
        actor = &GameObject::create("Actor").add<Actor>();
    }
};

// Shows that a routine's locals are destroyed, also when it is stopped halfway.
struct OnEnd {
    Notes* notes;
    ~OnEnd() { notes->push_back("locals gone"); }
};

Routine step(Notes* notes, std::string name) {
    co_await frame();
    notes->push_back(name);
}
Routine walk(Notes* notes) {
    const OnEnd end{notes};
    notes->push_back("begin");
    co_await step(notes, "left");
    co_await step(notes, "right");
    co_await seconds(0.1f);
    notes->push_back("there");
}
Routine stumble() {
    co_await frame();
    throw InvalidOperation("stumbled");
}
Routine tryToWalk(Notes* notes) {
    try {
        co_await stumble();
    } catch (const InvalidOperation&) {
        notes->push_back("caught");
    }
    // Nothing catches the second error, so it leaves the outermost routine and ends up in the log.
    co_await stumble();
}

TEST_F(RoutinesTest, RunsToItsFirstWaitAtOnceAndThenFrameByFrame) {
    actor->routines().start(walk(&notes));
    EXPECT_THAT(notes, ElementsAre("begin"));
    frames();
    frames();
    EXPECT_THAT(notes, ElementsAre("begin", "left", "right"));
    run(0.2f);
    EXPECT_THAT(notes, ElementsAre("begin", "left", "right", "there", "locals gone"));
    EXPECT_EQ(actor->routines().count(), 0);
}

TEST_F(RoutinesTest, EndsWithItsComponentOnDeactivationAndWhenStopped) {
    // One frame brings "left" and leaves the walk waiting inside its second step, so each way must
    // end the inner routine along with the outer one. Activating the object again must not revive
    // it. Destroying the object comes last, since `actor` can't be used afterwards.
    for (int way = 0; way < 3; ++way) {
        notes.clear();
        const RoutineId id = actor->routines().start(walk(&notes));
        frames();
        if (way == 0) actor->routines().stop(id);
        if (way == 1) actor->object().setActive(false);
        if (way == 2) destroy(actor->object());
        if (way == 1) actor->object().setActive(true);
        frames(20);
        EXPECT_THAT(notes, ElementsAre("begin", "left", "locals gone")) << way;
    }
}

TEST_F(RoutinesTest, AnErrorReachesTheRoutineThatWaitsOrTheLog) {
    expectError("stumbled");
    actor->routines().start(tryToWalk(&notes));
    frames(5);
    EXPECT_THAT(notes, ElementsAre("caught"));
    EXPECT_EQ(errors().size(), 1u);
}

Routine stopItself(Actor* actor, Notes* notes) {
    const OnEnd end{notes};
    co_await frame();
    // The routine that calls this is still running. It gets as far as its next wait and no
    // further, and its locals are destroyed once.
    actor->routines().stopAll();
    co_await frame();
    notes->push_back("never");
}

TEST_F(RoutinesTest, MayStopItself) {
    actor->routines().start(stopItself(actor, &notes));
    frames(5);
    EXPECT_THAT(notes, ElementsAre("locals gone"));
}

}
