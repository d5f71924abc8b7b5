/*
 * Tests timers, events and streams without an app. frameOf() advances the clock and runs the
 * phases by hand, so the tests decide how long a frame is. Callbacks are mostly recorded in a list
 * whose order is then compared. Timers live in state shared by the whole process, which is why
 * TimersTest clears them at its end; an event's handlers belong to the event, and a subscription
 * ends its own when it is ended, replaced or destroyed.
 */
#include "engine/time/Timers.h"
#include "engine/core/Errors.h"
#include "engine/core/Phases.h"
#include "engine/time/Stream.h"

#include <gmock/gmock.h>

#include <thread>

using namespace engine;
using testing::ElementsAre;

namespace {

// The phases of this module alone, in the order of a frame.
void frameOf(float seconds) {
    phases::advanceClock(seconds);
    phases::runPostedJobs();
    phases::runTimers();
    phases::runEveryFrame();
}
void runFrames(int count, float seconds = 0.02f) {
    for (int i = 0; i < count; ++i) frameOf(seconds);
}

struct TimersTest : testing::Test {
    std::vector<std::string> log;
    // Makes a callback that logs `text`. It keeps a copy of the text but points to this fixture,
    // so it must not run after the test.
    auto note(std::string text) {
        return [this, text] { log.push_back(text); };
    }
    ~TimersTest() override { phases::clearTimers(); }
};

TEST_F(TimersTest, NothingRunsInsideTheSchedulingCallOrFrame) {
    nextFrame([this] { // runs in the timer phase itself: what it schedules must still wait
        log.push_back("outer");
        nextFrame(note("next")).detach();
        // A wait of zero still means the next frame, not the rest of this one.
        after(0, note("timer")).detach();
    })
        .detach();
    frameOf(0.02f);
    EXPECT_THAT(log, ElementsAre("outer"));
    frameOf(0.02f);
    EXPECT_THAT(log, ElementsAre("outer", "next", "timer"));
}

TEST_F(TimersTest, DueTimersRunByDueTimeThenCreation) {
    after(0.05f, note("late")).detach();
    after(0.03f, note("early")).detach();
    after(0.05f, note("late too")).detach();
    frameOf(0.1f);
    EXPECT_THAT(log, ElementsAre("early", "late", "late too"));
}

TEST_F(TimersTest, AWholeSecondOfFixedFramesIsASecond) {
    after(1, note("second")).detach();
    // 0.02 has no exact float value, so fifty of them may add up to slightly less than 1. The
    // timer must still run in frame 50, neither sooner nor in frame 51.
    runFrames(49);
    EXPECT_TRUE(log.empty());
    frameOf(0.02f);
    EXPECT_THAT(log, ElementsAre("second"));
}

TEST_F(TimersTest, AHitchCountsATenthOfASecond) {
    after(0.15f, note("timer")).detach();
    // A frame of 5 s counts as 0.1 s. After one the clock is short of 0.15, after the second it
    // stands at 0.2 and the timer is due.
    frameOf(5);
    EXPECT_TRUE(log.empty());
    frameOf(5);
    EXPECT_EQ(log.size(), 1u);
}

TEST_F(TimersTest, RepeatingTimerTicksAtMostOncePerFrameAndKeepsItsPace) {
    auto ticking = every(0.05f, note("tick"));
    // Two intervals fit into this frame, but it ticks once. The 50 frames after it last 1 s and
    // bring about 20 ticks, so 21 in all, give or take one at the edges.
    frameOf(0.1f);
    EXPECT_EQ(log.size(), 1u);
    runFrames(50);
    EXPECT_NEAR(double(log.size()), 21, 1);
    ticking.end();
    const size_t before = log.size();
    runFrames(10);
    EXPECT_EQ(log.size(), before);
}

TEST_F(TimersTest, AssigningASubscriptionRestartsTheCountdown) {
    Subscription countdown = after(0.04f, note("first"));
    frameOf(0.02f);
    // The assignment ends the first countdown halfway through, and the second begins from zero.
    countdown = after(0.04f, note("second"));
    runFrames(5);
    EXPECT_THAT(log, ElementsAre("second"));
}

TEST_F(TimersTest, CapturesOutliveACallbackThatEndsItself) {
    auto seen = std::make_shared<std::string>("alive");
    std::weak_ptr<std::string> watch = seen;
    Subscription self;
    // The callback ends its own subscription and then still reads `seen`. Its captures must
    // therefore last until it returns, and be let go soon after, as `watch` shows.
    self = everyFrame([&self, seen = std::move(seen), this] {
        self.end();
        log.push_back(*seen);
    });
    runFrames(3);
    EXPECT_THAT(log, ElementsAre("alive"));
    EXPECT_TRUE(watch.expired());
}

TEST_F(TimersTest, CallbackRemovedByAnotherOfTheSameFrameIsNotCalled) {
    Subscription victim;
    // The killer is added first and so runs first in the frame. The victim is still in line at
    // that moment and has to be passed over.
    auto killer = everyFrame([&] { victim.end(); });
    victim = everyFrame(note("victim"));
    runFrames(2);
    EXPECT_TRUE(log.empty());
}

TEST_F(TimersTest, ClearingRemovesEverythingAndCountsIt) {
    after(1, note("x")).detach();
    nextFrame(note("x")).detach();
    auto frames = everyFrame(note("x"));
    Subscription ended = after(1, note("x"));
    ended.end();
    // The timer, the next-frame callback and the every-frame callback make three; the one ended
    // before is not counted.
    EXPECT_EQ(phases::clearTimers(), 3);
    EXPECT_FALSE(frames.live());
    // 60 frames last 1.2 s, longer than the timers would have waited.
    runFrames(60);
    EXPECT_TRUE(log.empty());
}

TEST_F(TimersTest, PostedJobsOfOtherThreadsRunHereInOrder) {
    std::thread([this] {
        post(note("one"));
        // Posting only queues the job. The thread is joined before the check, so an empty log
        // proves that nothing ran over there.
        post(note("two"));
    }).join();
    EXPECT_TRUE(log.empty());
    frameOf(0.02f);
    EXPECT_THAT(log, ElementsAre("one", "two"));
}

TEST(EventTest, HandlersRemovedMeanwhileAreSkippedAndAddedOnesWait) {
    Event<int> event;
    std::vector<int> seen;
    Subscription second, third;
    // On 1 this handler ends the second, which is skipped, and adds a third, which has to wait. On
    // 2 the third is live, so it is not added again, and it notes 30 + 2 = 32.
    auto first = event.on([&](int) {
        second.end();
        if (!third.live()) third = event.on([&](int n) { seen.push_back(30 + n); });
    });
    second = event.on([&](int n) { seen.push_back(20 + n); });
    event.emit(1);
    event.emit(2);
    EXPECT_THAT(seen, ElementsAre(32));
}

TEST(EventTest, AHandlerThatEndsLetsGoOfWhatItHeldAndTheOthersStay) {
    Event<> event;
    std::vector<int> heard;
    auto held = std::make_shared<int>();
    Bag others;
    others += event.on([&] { heard.push_back(1); });
    // The handler holds a copy of the pointer. The count back at 1 shows that ending destroyed the
    // handler itself and did not merely silence it.
    auto ending = event.on([held] {});
    for (int n : {2, 3}) others += event.on([&heard, n] { heard.push_back(n); });
    ending.end();
    EXPECT_EQ(held.use_count(), 1);
    EXPECT_EQ(event.handlerCount(), 3u);
    event.emit();
    EXPECT_THAT(heard, ElementsAre(1, 2, 3));
}

TEST(EventTest, AnErrorAtTheEndOfASubscriptionIsOnlyLogged) {
    const int before = Log::errorCount();
    {
        // The function given here runs when the subscription is destroyed. An exception leaving a
        // destructor would end the program, so it has to be caught there and logged.
        const Subscription dropped([] { throw InvalidOperation("will not end"); });
    }
    EXPECT_EQ(Log::errorCount(), before + 1);
}

TEST(EventTest, AHandlerMayDestroyItsEvent) {
    auto event = std::make_unique<Event<>>();
    int calls = 0;
    auto first = event->on([&] {
        ++calls;
        // This destroys the event in the middle of its own emit(), which must not touch the event
        // again once the handler returns.
        event.reset();
    });
    event->emit();
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(first.live());
}

struct StreamTest : testing::Test {
    Event<int> source;
    std::vector<int> seen;
    // The stream has no values of its own: subscribing adds a handler to `source`, and ending the
    // subscription takes it away.
    Stream<int> numbers{[this](auto observer) { return source.on([observer](int n) { observer(n); }); }};
    std::function<void(const int&)> keep = [this](int n) { seen.push_back(n); };
};

TEST_F(StreamTest, AChainAddsOneHandlerAndEndingItRemovesThat) {
    auto odd = numbers.where([](int n) { return n % 2; }).map([](int n) { return n * 10; }).distinct().subscribe(keep);
    EXPECT_EQ(source.handlerCount(), 1u);
    // 1 gives 10, 2 is filtered out, the second 1 gives 10 again and is dropped as a repeat, and 3
    // gives 30.
    for (int n : {1, 2, 1, 3}) source.emit(n);
    EXPECT_THAT(seen, ElementsAre(10, 30));
    odd.end();
    EXPECT_EQ(source.handlerCount(), 0u);
}

TEST_F(StreamTest, ThrottlePassesTheFirstOfEachInterval) {
    auto passing = numbers.throttleFirst(0.1f).subscribe(keep);
    // 1 passes at time 0 and opens an interval of 0.1 s. 2 comes at 0.05 and is dropped; 3 comes
    // at 0.12 and passes.
    source.emit(1);
    frameOf(0.05f);
    source.emit(2);
    frameOf(0.07f);
    source.emit(3);
    EXPECT_THAT(seen, ElementsAre(1, 3));
}

TEST_F(StreamTest, SampleGivesTheLatestElementOncePerTick) {
    Event<> tick;
    Stream<Unit> ticks([&](auto observer) { return tick.on([observer] { observer(Unit{}); }); });
    auto sampling = numbers.sample(ticks).subscribe(keep);
    // Nothing has arrived before this tick, so it gives nothing. The second tick gives 2, the
    // later of two elements, and the third finds nothing new.
    tick.emit();
    source.emit(1);
    source.emit(2);
    tick.emit();
    tick.emit();
    EXPECT_THAT(seen, ElementsAre(2));
    sampling.end();
    EXPECT_EQ(source.handlerCount() + tick.handlerCount(), 0u);
}

TEST_F(StreamTest, SwitchMapFollowsTheNewestInnerStreamOnly) {
    Property<int> a(1), b(2), which(0);
    // A property's stream begins with its current value, so following `a` gives 1 and the switch
    // to `b` gives 2. The 10 set on `a` is no longer heard, and setting 20 twice tells it once.
    auto following = which.stream().switchMap([&](int n) { return (n ? b : a).stream(); }).subscribe(keep);
    which.set(1);
    a.set(10);
    b.set(20);
    b.set(20);
    EXPECT_THAT(seen, ElementsAre(1, 2, 20));
    following.end();
    b.set(30);
    EXPECT_EQ(seen.size(), 3u);
}

}
