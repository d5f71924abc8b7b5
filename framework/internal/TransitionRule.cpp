/*
 * Runs a rule's operations as a chain driven by their own callbacks. Run starts the first, and
 * each completion starts the next or, after the last, CompletionOperation. Once a step has failed,
 * completions lead backwards instead, undoing earlier steps if UndoOnFailure is set.
 */
#include "framework/internal/TransitionRule.h"

#include "engine/core/Log.h"
#include "framework/internal/TypeName.h"

void reportMissingArgument(const std::type_info& type, const OneShotOperation& operation, const SignalBase& signal) {
    Log::error(typeName(typeid(operation)) + " takes a " + typeName(type) + ", which " + typeName(typeid(signal)) +
               " does not carry");
}

void TransitionRule::Append(std::unique_ptr<OneShotOperation> operation, TakeArguments takeArguments) {
    // The index is the size before push_back, so the first step gets 0. The callbacks hold this,
    // so a rule must stay at its address.
    operation->Completed = [this, index = uint32_t(steps_.size())](auto&) { operationCompleted(index); };
    operation->Failed = [this](auto&, auto) { operationFailed(); };
    steps_.push_back({std::move(operation), takeArguments});
}

bool TransitionRule::Accepts(const SignalBase& signal) const {
    // Run takes the first step unasked, so a rule without steps must be refused here.
    return !steps_.empty() && (!If || If(signal)) && (!IfArgument || IfArgument(signal));
}

void TransitionRule::Run(const SignalBase& signal) {
    if (Cancel() && !std::exchange(hasStartedOver_, true)) // some do so with every line that is said
        Log::info(typeName(typeid(signal)) + " came again: its rule starts over");
    // All steps take their values now, so one that starts much later still works with this firing.
    for (Step& step : steps_)
        if (step.takeArguments) step.takeArguments(*step.operation, signal);
    // Left set from an earlier run, it would turn completions into undoing.
    failed_ = false;
    steps_.front().operation->Execute();
}

bool TransitionRule::Cancel() {
    bool any = false;
    for (Step& step : steps_) {
        if (!step.operation->IsRunning()) continue;
        any = true;
        step.operation->Cancel();
    }
    return any;
}

void TransitionRule::EndDelayedSteps() {
    for (Step& step : steps_) step.operation->EndDelayedSteps();
}

void TransitionRule::operationCompleted(size_t index) {
    if (failed_) {
        // After a failure, a completion of step 2 undoes step 1; step 0 has none before it.
        if (UndoOnFailure && index > 0) steps_[index - 1].operation->Undo();
    } else if (index + 1 < steps_.size()) {
        steps_[index + 1].operation->Execute();
    } else if (CompletionOperation) {
        CompletionOperation->Execute();
    }
}

void TransitionRule::operationFailed() {
    failed_ = true;
    if (FailureOperation) FailureOperation->Execute();
}
