/*
 * Declares rules in a table, each a signal with conditions and a chain of operations, and checks
 * their order, waiting, cancelling, failures and error messages. The fixture binds three signals
 * and a list of notes in a container. Operations and callbacks write to that list, so most results
 * are texts in the order they happened. Tests that use the table declare their rules, call Refresh
 * and then fire; the last two run operations without it.
 */
#include "engine/test/TestApp.h"
#include "framework/LogOperation.h"
#include "framework/WaitOperation.h"
#include "framework/internal/TransitionRules.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct Started : EventSignal {};
struct Counted : Signal<int> {};
struct Answer : EventSignal {};
// Not bound in SetUp, which the test of missing bindings relies on.
struct Unbound : EventSignal {};

using Notes = std::vector<std::string>;

// The list comes from the container through the constructor, the text from the arguments given to
// Then.
struct Note : Operation<std::string> {
    explicit Note(Notes& notes) : notes(notes) {}
    void OnExecute(std::string text) override { notes.push_back(text); }
    Notes& notes;
};

struct Doomed : Operation<> {
    // A failure ends the chain, so steps declared after this one do not run.
    void OnExecute() override { Fail(); }
};

struct NoteCount : Operation<> {
    explicit NoteCount(Notes& notes) : notes(notes) {}
    void OnExecute() override { notes.push_back(std::to_string(Count)); }
    Notes& notes;
    int Count = -1;
    // Names the field that receives the signal's argument before the operation executes: Counted
    // fired with 7 makes Count 7, and -1 would show that nothing was filled in.
    static constexpr auto kArgs = std::tuple{&NoteCount::Count};
};

// Rules as the test writes them, in a table of their own.
struct RulesTest : TestApp {
    Notes notes;
    std::shared_ptr<Container> container = Container::root();
    std::unique_ptr<TransitionRules> rules;

    void SetUp() override {
        boot();
        container->bindInstance(notes);
        for (auto* binding : {&container->bind<Started>(), &container->bind<Counted>(), &container->bind<Answer>()})
            binding->cached();
        rules = std::make_unique<TransitionRules>(*container, "Tavern");
    }
    void TearDown() override {
        // The rules go while the application and the container still exist.
        rules.reset();
        TestApp::TearDown();
    }
    template <class TSignal, class... A> void fire(A... arguments) { container->resolve<TSignal>().Fire(arguments...); }
};

TEST_F(RulesTest, OperationsRunOneAfterAnotherBehindAllListeners) {
    // Writes "1" and waits 0.1 seconds. ThenFire then runs the rule for Answer to its "2" before
    // this chain goes on to "3".
    rules->On<Started>().Then<Note>("1").Then<WaitOperation>(0.1f).ThenFire<Answer>().Then<Note>("3");
    rules->On<Answer>().Then<Note>("2");
    rules->On<Started>().Then<Note>("second rule");
    rules->Refresh();
    // Added after the rules and still heard before them. The second rule does not wait for the
    // first, so its note comes before "2".
    auto listener = container->resolve<Started>().AddListener([this] { notes.push_back("listener"); });
    fire<Started>();
    EXPECT_THAT(notes, ElementsAre("listener", "1", "second rule"));
    run(0.2f);
    EXPECT_THAT(notes, ElementsAre("listener", "1", "second rule", "2", "3"));
}

TEST_F(RulesTest, ConditionsReadTheSignal) {
    // The later If replaces the earlier one. Joined by "and" the two could not both hold, and
    // joined by "or" the value 1 would write "three" as well.
    rules->On<Counted>().If(lastIs(1)).If(lastIs(3)).Then<Note>("three");
    rules->On<Counted>().WithArgument(4).Then<Note>("four");
    // The value 4 meets the first condition and still writes no "five", so WithArgument is no mere
    // alternative to it.
    rules->On<Counted>().If(lastIsNot(3)).WithArgument(5).Then<Note>("five");
    rules->Refresh();
    for (int n : {1, 3, 4, 5}) fire<Counted>(n);
    EXPECT_THAT(notes, ElementsAre("three", "four", "five"));
}

TEST_F(RulesTest, AFailedOperationEndsTheRun) {
    rules->On<Started>().Then<Note>("before").Then<Doomed>().Then<Note>("after");
    rules->Refresh();
    fire<Started>();
    // Every fire begins again at the first step: "before" comes twice, "after" not at all.
    fire<Started>();
    EXPECT_THAT(notes, ElementsAre("before", "before"));
}

TEST_F(RulesTest, OperationsAndCallbacksTakeTheTriggersArguments) {
    // Both steps get the same 7, one in its field and one as a parameter.
    rules->On<Counted>().Then<NoteCount>().Then([this](int n) { notes.push_back("callback " + std::to_string(n)); });
    // Started carries no int. The callback is run all the same with 0, and an error is logged.
    rules->On<Started>().Then([this](int n) { notes.push_back("none " + std::to_string(n)); });
    rules->Refresh();
    fire<Counted>(7);
    expectError("does not carry");
    fire<Started>();
    EXPECT_THAT(notes, ElementsAre("7", "callback 7", "none 0"));
}

TEST_F(RulesTest, AWaitingRuleThatIsTriggeredAgainStartsOver) {
    rules->On<Started>().Then<Note>("begin").Then<WaitOperation>(0.5f).Then<Note>("end");
    rules->Refresh();
    fire<Started>();
    run(0.3f);
    // Comes 0.3 seconds into the wait of 0.5 and starts a new one, which ends at 0.8 in all.
    // Nothing is written at 0.6, and one "end" at 0.9.
    fire<Started>();
    run(0.3f); // the first wait would be over now
    EXPECT_THAT(notes, ElementsAre("begin", "begin"));
    run(0.3f);
    EXPECT_THAT(notes, ElementsAre("begin", "begin", "end"));
}

TEST_F(RulesTest, ARuleThatTriggersItselfLeavesTheNewRunAlone) {
    // The outer call fails and returns after the new run has begun to wait: neither may touch that run.
    struct Again : Operation<> {
        explicit Again(Started& started) : started(started) {}
        void OnExecute() override {
            // The count is 1 in the outer call and 2 in the nested one, which returns here and so
            // ends the recursion. This works because both runs use the same operation object.
            if (++runs > 1) return;
            started.Fire();
            Fail();
        }
        Started& started;
        int runs = 0;
    };
    rules->On<Started>().Then<Again>().Then<WaitOperation>(0.1f).Then<Note>("end");
    rules->Refresh();
    fire<Started>();
    // Much longer than the wait of 0.1 seconds, so a second "end" would show up as well.
    run(0.5f);
    EXPECT_THAT(notes, ElementsAre("end"));
}

TEST_F(RulesTest, ALeaveRuleCancelsWhatTheOthersRun) {
    rules->On<Started>().Then<WaitOperation>(0.1f).Then<Note>("too late");
    // Cancels the wait of the first rule before its 0.1 seconds are over, but not its own steps,
    // which write "left" after 0.2 seconds.
    rules->On<Answer>().ThenCancelOthers().Then<WaitOperation>(0.2f).Then<Note>("left");
    rules->Refresh();
    fire<Started>();
    fire<Answer>();
    run(0.5f);
    EXPECT_THAT(notes, ElementsAre("left"));
}

TEST_F(RulesTest, SilencedRulesLetTheRunningOperationFinishAndNothingFollow) {
    rules->On<Started>()
        .Then([this] {
            // Called from within the rule that is running. The callback still reaches its own end,
            // but the next step and the next rule are not run.
            rules->Silence();
            notes.push_back("finishes");
        })
        .Then<Note>("follows");
    rules->On<Started>().Then<Note>("next rule");
    rules->Refresh();
    fire<Started>();
    // The silence lasts: another fire writes nothing either.
    fire<Started>();
    EXPECT_THAT(notes, ElementsAre("finishes"));
}

TEST_F(RulesTest, WhatAnOperationLeavesForLaterEndsWithTheState) {
    struct Later : Operation<> {
        explicit Later(Notes& notes) : notes(notes) {}
        void OnExecute() override {
            // Delayed keeps the timer beyond the end of the run. The callback uses this, so the
            // operation has to exist for as long as the timer does.
            Delayed += after(0.1f, [this] { notes.push_back("later"); });
            Fail(); // the run is over, the step behind it is not
        }
        Notes& notes;
    };
    rules->On<Started>().Then<Later>();
    rules->Refresh();
    fire<Started>();
    run(0.2f);
    EXPECT_THAT(notes, ElementsAre("later"));
    fire<Started>();
    // Drops the second timer before its 0.1 seconds are over, so the one note from the first fire
    // is all there is.
    rules->Silence();
    run(0.2f);
    EXPECT_EQ(notes.size(), 1u);
}

TEST_F(RulesTest, AsynchronousWorkIsWaitedForAndItsErrorEndsTheRun) {
    bool fails = false;
    rules->On<Started>()
        .Then([&] {
            // The flag is copied into the worker's closure, so the worker does not read a variable
            // that the test changes meanwhile. The chain goes on only when the returned work has
            // finished.
            return runOnWorker([fails] {
                if (fails) throw FormatError("spilled");
            });
        })
        .Then<Note>("done");
    rules->Refresh();
    fire<Started>();
    EXPECT_TRUE(notes.empty());
    EXPECT_TRUE(until([&] { return !notes.empty(); }));
    fails = true;
    expectError("spilled");
    fire<Started>();
    EXPECT_TRUE(until([&] { return !errors().empty(); }));
    // Gives a run that wrongly went on the time to write a second "done".
    frames(2);
    EXPECT_THAT(notes, ElementsAre("done"));
}

TEST_F(RulesTest, AnExceptionLeavesTheSignalAndTheNextFireStartsOver) {
    bool broken = true;
    rules->On<Started>()
        .Then([&] {
            if (broken) throw InvalidOperation("cellar locked");
        })
        .Then<Note>("in");
    rules->Refresh();
    // An exception thrown directly in a callback comes out of the fire, unlike the error of a
    // worker above, which is logged.
    EXPECT_THROW(fire<Started>(), InvalidOperation);
    broken = false;
    // The broken run does not block the rule; it starts again with its first step.
    fire<Started>();
    EXPECT_THAT(notes, ElementsAre("in"));
}

TEST_F(RulesTest, AMissingBindingNamesInstallerRuleAndType) {
    // Returns the text of the exception, or an empty one when nothing was thrown, which then fails
    // the comparison.
    auto message = [](auto&& declare) -> std::string {
        try {
            declare();
        } catch (const InvalidOperation& error) {
            return error.what();
        }
        return "";
    };
    // Rules are counted from 1, and the failed declaration counts too: the next one is rule 2.
    EXPECT_THAT(message([&] { rules->On<Unbound>(); }), AllOf(HasSubstr("Tavern, rule 1"), HasSubstr("Unbound")));
    rules->On<Started>();
    // The operation's own needs are checked while the rule is being declared, here a log service
    // that is not bound.
    EXPECT_THAT(message([&] { rules->Then<LogOperation>("x"); }),
                AllOf(HasSubstr("Tavern, rule 2"), HasSubstr("Started"), HasSubstr("ILogService")));
    // The signal to be fired is looked up only when the step runs, so the error appears on firing
    // and not here.
    rules->ThenFire<Unbound>();
    rules->Refresh();
    EXPECT_THAT(message([&] { fire<Started>(); }), AllOf(HasSubstr("Tavern, rule 2"), HasSubstr("Unbound")));
}

TEST_F(RulesTest, OperationsReportOncePerRunAndFailureBeforeCompletion) {
    WaitOperation wait;
    // Passes the duration that a rule would otherwise hand over.
    wait.Init(0.1f);
    wait.Completed = [this](auto&) { notes.push_back("completed"); };
    wait.Failed = [this](auto&, auto) { notes.push_back("failed"); };
    wait.Execute();
    EXPECT_TRUE(wait.IsRunning());
    // Counts as a failure and reports "failed" before "completed". The time that follows shows
    // that the cancelled timer adds nothing.
    wait.Cancel();
    run(0.5f);
    EXPECT_THAT(notes, ElementsAre("failed", "completed"));

    notes.clear();
    wait.Execute();
    run(0.5f);
    // The operation has already completed by itself, so this reports nothing. The same goes for
    // Fail() below, after the failure has been told once.
    wait.Complete();
    wait.Cancel(); // after its normal end: a failure, but no second completion
    wait.Fail();
    EXPECT_THAT(notes, ElementsAre("completed", "failed"));
}

TEST_F(RulesTest, AFailedRunCanUndoTheStepsBeforeIt) {
    struct Undone : Operation<std::string> {
        explicit Undone(Notes& notes) : notes(notes) {}
        // Remembers its text, so that Undo can tell which step it belongs to.
        void OnExecute(std::string text) override { name = text; }
        void Undo() override {
            notes.push_back("undo " + name);
            Reset();
            Complete();
        }
        Notes& notes;
        std::string name;
    };
    TransitionRule rule;
    for (const char* name : {"a", "b"}) {
        // Made by the container, which supplies the list of notes.
        auto step = container->make<Undone>();
        step->Init(name);
        rule.Append(std::move(step));
    }
    rule.Append(std::make_unique<Doomed>());
    // When Doomed fails as the third step, the two before it are undone from last to first: b,
    // then a.
    rule.UndoOnFailure = true;
    rule.Run(container->resolve<Started>());
    EXPECT_THAT(notes, ElementsAre("undo b", "undo a"));
}

}
