/*
 * Tests tasks that fetch results from worker threads or wait for frames and time. No app is
 * started: pass() runs the few phases that tasks depend on, and result() has to get along without
 * even those. Errors thrown on a worker must come out where the result is asked for.
 */
#include "engine/time/Task.h"
#include "engine/core/Phases.h"
#include "engine/time/Timers.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

void pass(int frames) {
    for (int i = 0; i < frames; ++i) {
        phases::advanceClock(0.02f);
        phases::runPostedJobs();
        phases::resumeRoutines();
    }
}

Task<int> twice(int number) {
    const int doubled = co_await runOnWorker([number] { return number * 2; });
    co_return doubled;
}

Task<std::string> failing() {
    co_await runOnWorker([] { throw FormatError("bad page"); });
    co_return "unreachable";
}

TEST(TaskTest, ResultCanBeHadWithoutAnyFrame) {
    // The inner result arrives through a posted job, which waiting must serve.
    EXPECT_EQ(twice(21).result(), 42);
    EXPECT_EQ(runOnWorker([] { return std::make_unique<int>(7); }).result() != nullptr, true);
}

TEST(TaskTest, AnErrorReachesWhoeverAsks) {
    auto task = failing();
    EXPECT_THROW(task.result(), FormatError);
    EXPECT_TRUE(task.error());
}

TEST(TaskTest, AWaitInsideAPostedJobSeesJobsBehindIt) {
    int got = 0;
    Task<int> task = runOnWorker([] { return 5; });
    // The worker's result may be queued as a job behind this one, so waiting here must run later
    // jobs from within a running one.
    post([&] { got = task.result(); });
    pass(1);
    EXPECT_EQ(got, 5);
}

TEST(TaskTest, GoesOnOnTheGameThreadInALaterFrame) {
    bool finished = false;
    auto work = [](bool* finished) -> Task<void> {
        co_await frame();
        co_await seconds(0.04f);
        *finished = true;
    };
    auto task = work(&finished);
    // The first frame ends the wait for a frame and begins the 0.04 s, which take two more frames
    // of 0.02 s. So the task is unfinished after two frames and done within four.
    pass(2);
    EXPECT_FALSE(task.done());
    pass(2);
    EXPECT_TRUE(task.done());
    EXPECT_TRUE(finished);
}

TEST(TaskTest, ANewStartDropsWhatStillWaits) {
    auto kept = std::make_shared<int>(1);
    // The unnamed parameter lives in the coroutine's frame. The count of 2 shows that the frame
    // exists, and its fall to 1 that clearing has destroyed it.
    auto work = [](std::shared_ptr<int>) -> Task<void> { co_await seconds(100); };
    auto task = work(kept);
    EXPECT_EQ(kept.use_count(), 2);
    phases::clearTimers();
    EXPECT_EQ(kept.use_count(), 1);
    EXPECT_THROW(task.result(), InvalidOperation);
}

}
