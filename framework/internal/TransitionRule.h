#pragma once

#include "framework/internal/SignalArgument.h"

#include <memory>
#include <vector>

// What happens when a signal fires: its operations, one after another.
class TransitionRule {
  public:
    using Condition = std::function<bool(const SignalBase&)>;

    Condition If, IfArgument;
    bool UndoOnFailure = false;                                              // the steps before the failed one
    std::unique_ptr<OneShotOperation> CompletionOperation, FailureOperation; // when a run has ended

    void Append(std::unique_ptr<OneShotOperation> operation, TakeArguments takeArguments = nullptr);
    bool Accepts(const SignalBase& signal) const;
    void Run(const SignalBase& signal); // from the first operation; what still runs is cancelled
    bool Cancel();                      // whether anything was running
    void EndDelayedSteps();

  private:
    struct Step {
        std::unique_ptr<OneShotOperation> operation;
        TakeArguments takeArguments;
    };
    void operationCompleted(size_t index);
    void operationFailed();

    std::vector<Step> steps_;
    bool failed_ = false, hasStartedOver_ = false;
};
