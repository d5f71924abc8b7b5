#pragma once

#include "engine/time/Task.h"
#include "framework/OneShotOperation.h"

// Waits for asynchronous work, which begins in a later frame. Work that has begun cannot be stopped, but a cancelled
// operation no longer hears of it.
class TaskOperation : public Operation<> {
  public:
    using Function = std::function<Task<void>()>;
    explicit TaskOperation(Function function) : function_(std::move(function)) {}

  protected:
    void AwaitCompletion() override;

  private:
    void begin();
    void finish(const Task<void>& task);
    Function function_;
};
