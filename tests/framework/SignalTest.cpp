/*
 * Checks what a signal guarantees by itself, without an application. A fire stores its arguments,
 * calls the listeners, then Dispatched, and raises the count last; the tests read this order from
 * a log that the callbacks write. Further tests cover the engine event, lookup of arguments by
 * type, exceptions, listeners that change during a fire, and streams.
 */
#include "framework/streams/SignalStream.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

struct Amount : Signal<int> {};

struct SignalTest : testing::Test {
    std::vector<std::string> log;
    Amount amount;
    auto note(std::string text) {
        // Accepts any arguments, so one helper serves signals and events of every signature. The
        // text is copied because the closure outlives the call.
        return [this, text](auto&&...) { log.push_back(text); };
    }
};

TEST_F(SignalTest, ArgumentsAreStoredThenListenersThenRulesThenTheCount) {
    auto hook = amount.Dispatched.on([this](SignalBase& signal) {
        // Shows a count of 0 on the first fire, since the count is raised only after this hook has
        // run.
        log.push_back("dispatched " + std::to_string(signal.GetLastArgument<int>()) + " after " +
                      std::to_string(signal.DispatchCount));
    });
    auto listening = amount.AddListener([this](int n) {
        // Both numbers are 5: the stored argument is already the new one when listeners are
        // called.
        log.push_back("listener " + std::to_string(n) + " " + std::to_string(amount.GetLastArgument<int>()));
    });
    amount.Fire(5);
    EXPECT_THAT(log, ElementsAre("listener 5 5", "dispatched 5 after 0"));
    EXPECT_EQ(amount.DispatchCount, 1);
}

TEST_F(SignalTest, EngineEventComesFirstOnlyWithOneArgument) {
    Event<int> one;
    // With exactly one argument the engine event is raised before the listeners. With none or two,
    // as below, the listeners come first.
    amount.EngineEvent = &one;
    auto a = one.on(note("event 1"));
    auto b = amount.AddListener(note("listener 1"));
    amount.Fire(1);

    Event<> none;
    EventSignal plain;
    plain.EngineEvent = &none;
    auto c = none.on(note("event 0"));
    auto d = plain.AddListener(note("listener 0"));
    plain.Fire();

    Event<int, bool> two;
    Signal<int, bool> pair;
    pair.EngineEvent = &two;
    auto e = two.on(note("event 2"));
    auto f = pair.AddListener(note("listener 2"));
    pair.Fire(1, true);
    EXPECT_THAT(log, ElementsAre("event 1", "listener 1", "listener 0", "event 0", "listener 2", "event 2"));
}

TEST_F(SignalTest, ArgumentsAreFoundByExactlyTheirDeclaredType) {
    // Before the first fire the stored argument is the default value of its type.
    EXPECT_EQ(amount.GetLastArgument<int>(), 0);
    // An int is not converted to bool; asking for a type that was not declared throws.
    EXPECT_THROW(amount.GetLastArgument<bool>(), InvalidOperation);
    EXPECT_THROW(EventSignal().GetLastArgument<int>(), InvalidOperation);

    Signal<float, float> same;
    same.Fire(1, 2);
    // With two arguments of the same type the last one is found, here 2 and not 1.
    EXPECT_EQ(same.GetLastArgument<float>(), 2);
    EXPECT_TRUE(same.HasRepeatedArgumentTypes());
    EXPECT_FALSE((Signal<std::string, bool>().HasRepeatedArgumentTypes()));
}

TEST_F(SignalTest, AnExceptionReachesWhoeverFiredAndEndsTheFire) {
    auto bad = amount.AddListener([](int) { throw InvalidOperation("no"); });
    auto later = amount.AddListener(note("later"));
    EXPECT_THROW(amount.Fire(3), InvalidOperation);
    // The second listener was not reached and the count stays 0, but the argument had been stored
    // before the exception.
    EXPECT_TRUE(log.empty());
    EXPECT_EQ(amount.DispatchCount, 0);
    EXPECT_EQ(amount.GetLastArgument<int>(), 3);

    bad.end(); // the signal works on afterwards
    amount.Fire(4);
    EXPECT_THAT(log, ElementsAre("later"));
}

TEST_F(SignalTest, ListenersAddedWhileItFiresWaitAndRemovedOnesAreSilentAtOnce) {
    // Declared before the listener that captures them by reference and changes them during the
    // fire.
    Subscription added, removed;
    auto first = amount.AddListener([&](int) {
        removed.end();
        added = amount.AddListener(note("added"));
    });
    removed = amount.AddListener(note("removed"));
    // The first listener ends "removed" before its turn and adds "added" too late for this fire,
    // so neither writes anything.
    amount.Fire(1);
    EXPECT_TRUE(log.empty());
    // Ended here, so that the second fire adds no further listener and only "added" answers.
    first.end();
    amount.Fire(2);
    EXPECT_THAT(log, ElementsAre("added"));
}

TEST_F(SignalTest, StreamsDeliverInsideTheFire) {
    Signal<int, std::string> pair;
    std::vector<std::string> seen;
    // The two arguments arrive as one pair: the filter reads the number, the subscriber keeps the
    // text.
    auto texts = AsObservable(pair).where([](auto& item) { return item.first > 1; }).subscribe([&](auto& item) {
        seen.push_back(item.second);
    });
    // Held back by the filter, since 1 is not greater than 1. The 2 passes, and the 3 comes after
    // the subscription has ended.
    pair.Fire(1, "one");
    pair.Fire(2, "two");
    texts.end();
    pair.Fire(3, "three");
    EXPECT_THAT(seen, ElementsAre("two"));
}

}
