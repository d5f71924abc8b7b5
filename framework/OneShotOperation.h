#pragma once

#include "engine/core/Errors.h"
#include "engine/time/Event.h"

#include <concepts>
#include <exception>
#include <functional>
#include <tuple>
#include <utility>

using namespace engine;

// One step of a rule. `Complete` lets the rule go on, `Fail` ends its run; either may come later. The same object
// serves every run of its rule.
class OneShotOperation {
  public:
    virtual ~OneShotOperation() = default;

    void Execute();
    virtual void Undo() { Reset(); } // after a later operation has failed
    void Complete();
    void Fail(std::exception_ptr error = nullptr);   // reports the failure, then the completion
    void Cancel(std::exception_ptr error = nullptr); // also when it has completed
    Subscription CancelAfter(float seconds, std::exception_ptr error = nullptr);
    void Reset() { isStarted_ = isCompleted_ = isFailed_ = false; }
    void EndDelayedSteps() { Delayed.clear(); }

    bool IsStarted() const { return isStarted_; }
    bool IsCompleted() const { return isCompleted_; }
    bool IsFailed() const { return isFailed_; }
    bool IsRunning() const { return isStarted_ && !isCompleted_; }

    std::function<void(OneShotOperation&)> Completed;
    std::function<void(OneShotOperation&, std::exception_ptr)> Failed;

    // Members that receive the trigger's last argument of their type before each run:
    //   static constexpr auto kArgs = std::tuple{&ScreenIdStamp::ScreenId};
    // A class that extends another's list writes std::tuple_cat(Base::kArgs, std::tuple{…}).
    static constexpr std::tuple<> kArgs{};

  protected:
    virtual void OnCancelled() {}

    // Execute does the work, then waits unless the work has reported already. Work may set off its own rule again: what
    // it does afterwards belongs to a run that is over, and must not touch the new one.
    virtual void Work() = 0;
    virtual void Wait() = 0;

    // Timers and other things that outlast Execute. They end when the operation is cancelled or its state is left.
    Bag Delayed;

  private:
    struct WithinWork;
    bool isOutdated() const { return working_ && working_ != execution_; }

    int execution_ = 0;
    int working_ = 0; // the execution whose work is on the call stack
    bool isStarted_ = false, isCompleted_ = false, isFailed_ = false;
};

// Base of nearly all operations; the arguments are those written in the rule:
//   struct WaitOperation : Operation<float> { … };        On<BoardRequested>().Then<WaitOperation>(0.2f)
// A synchronous one overrides OnExecute, one that takes time AwaitCompletion.
template <class... T> class Operation : public OneShotOperation {
  public:
    template <class... Given> void Init(Given&&... given) {
        static_assert(sizeof...(Given) == sizeof...(T), "the operation takes another number of arguments");
        arguments_ = std::tuple<T...>{T{std::forward<Given>(given)}...};
    }

  protected:
    virtual void OnExecute(T...) {}
    virtual void AwaitCompletion(T...) { Complete(); }

  private:
    void Work() final {
        std::apply([this](const T&... argument) { OnExecute(argument...); }, arguments_);
    }
    void Wait() final {
        std::apply([this](const T&... argument) { AwaitCompletion(argument...); }, arguments_);
    }

    std::tuple<T...> arguments_;
};
