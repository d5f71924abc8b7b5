#pragma once

#include "engine/core/Errors.h"
#include "engine/time/Await.h"
#include "engine/time/Timers.h"

#include <atomic>
#include <exception>
#include <functional>
#include <memory>
#include <optional>

namespace engine {

namespace detail {

template <class T> struct TaskValue {
    std::optional<T> value;
    void return_value(T result) { value.emplace(std::move(result)); }
    T take() {
        if constexpr (std::is_copy_constructible_v<T>)
            return *value;
        else
            return std::move(*value);
    }
};
template <> struct TaskValue<void> {
    void return_void() {}
    void take() {}
};

// What a task's handles, its waiters and the work itself share. It changes on the game's thread only.
struct TaskProgress {
    std::atomic<bool> done = false;
    std::exception_ptr error;
    Event<> finished;
    void finish();
    void dropIfUnfinished();
    void wait(); // on the game's thread other work that was posted goes on meanwhile
};
template <class T> struct TaskState : TaskProgress, TaskValue<T> {
    T result() {
        wait();
        if (error) std::rethrow_exception(error);
        return this->take();
    }
};

template <class T> struct TaskWait {
    std::shared_ptr<TaskState<T>> state;
    Subscription subscription = {};
    bool await_ready() const { return state->done; }
    template <class P> void await_suspend(std::coroutine_handle<P> coroutine) {
        subscription = state->finished.on(resumer(coroutine));
    }
    T await_resume() const { return state->result(); }
};

// Coroutines that nobody resumes any more are destroyed when the game starts anew.
struct TaskFrame {
    explicit TaskFrame(std::coroutine_handle<> coroutine);
    ~TaskFrame();
    std::coroutine_handle<> coroutine;
};

template <class T> struct TaskResult {
    std::shared_ptr<TaskState<T>> state = std::make_shared<TaskState<T>>();
    void return_value(T value) { state->return_value(std::move(value)); }
};
template <> struct TaskResult<void> {
    std::shared_ptr<TaskState<void>> state = std::make_shared<TaskState<void>>();
    void return_void() {}
};
template <class T> struct TaskPromise;
void runOnWorker(std::function<void()> work);
void runInOrder(std::function<void()> work);

}

// Eager asynchronous work, also a coroutine's return type: it runs on the calling thread up to the first unfinished
// wait and goes on on the game's thread. Nothing ends it early; `co_await` is not possible in a catch block.
template <class T> class [[nodiscard]] Task {
  public:
    using promise_type = detail::TaskPromise<T>;
    explicit Task(std::shared_ptr<detail::TaskState<T>> state) : state_(std::move(state)) {}

    bool done() const { return state_->done; }
    std::exception_ptr error() const { return done() ? state_->error : nullptr; } // null when it went well
    T result() const { return state_->result(); }                                 // waits; throws the task's error
    Subscription onDone(std::function<void()> callback) const { // in a later frame when it is done already
        return done() ? nextFrame(std::move(callback)) : state_->finished.on(std::move(callback));
    }
    detail::TaskWait<T> operator co_await() const { return {state_}; }

  private:
    std::shared_ptr<detail::TaskState<T>> state_;
};

namespace detail {
template <class T> struct TaskPromise : TaskResult<T> {
    TaskFrame frame{std::coroutine_handle<TaskPromise>::from_promise(*this)};
    ~TaskPromise() { this->state->dropIfUnfinished(); }
    Task<T> get_return_object() { return Task<T>(this->state); }
    std::suspend_never initial_suspend() noexcept { return {}; }
    std::suspend_never final_suspend() noexcept {
        this->state->finish();
        return {};
    }
    void unhandled_exception() { this->state->error = std::current_exception(); }
};
}

// Runs `work` beside the game. It may only compute: whatever it touches must be its own.
template <class F>
auto runOnWorker(F work, void (*run)(std::function<void()>) = detail::runOnWorker) -> Task<std::invoke_result_t<F>> {
    using T = std::invoke_result_t<F>;
    auto state = std::make_shared<detail::TaskState<T>>();
    run([state, work = std::make_shared<F>(std::move(work))]() mutable {
        try {
            if constexpr (std::is_void_v<T>)
                (*work)();
            else
                state->return_value((*work)());
        } catch (...) {
            state->error = std::current_exception();
        }
        work.reset();
        post([state = std::move(state)] { state->finish(); }); // its waiters' captures must not end on this thread
    });
    return Task<T>(state);
}

// The same for work that must not overtake: each piece begins when the one before has ended, whatever else is going on.
template <class F> auto runInOrder(F work) { return runOnWorker(std::move(work), detail::runInOrder); }

}
