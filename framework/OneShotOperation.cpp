#include "framework/OneShotOperation.h"

#include "engine/time/Timers.h"

struct OneShotOperation::WithinWork {
    OneShotOperation& operation;
    const int outer;
    WithinWork(OneShotOperation& operation, int execution)
        : operation(operation), outer(std::exchange(operation.working_, execution)) {}
    ~WithinWork() { operation.working_ = outer; }
};

void OneShotOperation::Execute() {
    Reset();
    isStarted_ = true;
    const int mine = ++execution_;
    const WithinWork within(*this, mine);
    Work();
    if (mine == execution_ && !isCompleted_ && !isFailed_) Wait();
}

void OneShotOperation::Complete() {
    if (isCompleted_ || isOutdated()) return;
    isCompleted_ = true;
    if (Completed) Completed(*this);
}

void OneShotOperation::Fail(std::exception_ptr error) {
    if (isFailed_ || isOutdated()) return;
    isFailed_ = true;
    if (Failed) Failed(*this, error);
    Complete();
}

void OneShotOperation::Cancel(std::exception_ptr error) {
    if (!isFailed_) {
        isFailed_ = true;
        if (Failed) Failed(*this, error);
        if (!std::exchange(isCompleted_, true) && Completed) Completed(*this);
    }
    Delayed.clear();
    OnCancelled();
}

Subscription OneShotOperation::CancelAfter(float seconds, std::exception_ptr error) {
    return after(seconds, [this, error] { Cancel(error); });
}
