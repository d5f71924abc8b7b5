#pragma once

#include "engine/time/Await.h"

#include <cstdint>
#include <exception>
#include <memory>
#include <vector>

namespace engine {

class Component;

namespace detail {
struct RoutineRun;
}

// A coroutine that belongs to a component:
//   Routine Door::open(float seconds) { …; co_await frame(); }        routines().start(open(0.5f));
// Parameters are copied into it: pass values or Refs, and never use a capturing lambda as a coroutine.
class [[nodiscard]] Routine {
  public:
    struct promise_type;
    Routine(Routine&& other) noexcept : handle_(std::exchange(other.handle_, nullptr)) {}
    Routine& operator=(Routine&&) = delete;
    ~Routine();

    struct Inner; // waits for a routine that runs as a part of another
    Inner operator co_await() &&;

  private:
    friend class Routines;
    explicit Routine(std::coroutine_handle<promise_type> handle) : handle_(handle) {}
    std::coroutine_handle<promise_type> handle_;
};

struct Routine::promise_type {
    struct Finish {
        bool await_ready() noexcept { return false; }
        std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> coroutine) noexcept {
            auto outer = coroutine.promise().outer;
            return outer ? outer : std::noop_coroutine();
        }
        void await_resume() noexcept {}
    };
    Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    Finish final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }
    std::function<void()> resumer();

    detail::RoutineRun* run = nullptr; // shared by a routine and those it waits for
    std::coroutine_handle<> outer;
    std::exception_ptr error;
};

struct Routine::Inner {
    std::coroutine_handle<promise_type> inner;
    bool await_ready() const { return false; }
    std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> outer) {
        inner.promise().run = outer.promise().run;
        inner.promise().outer = outer;
        return inner;
    }
    void await_resume() const {
        if (inner.promise().error) std::rethrow_exception(inner.promise().error);
    }
};

using RoutineId = uint64_t;

// The routines of one component; they end with it, and when it is deactivated.
class Routines {
  public:
    explicit Routines(Component& owner) : owner_(owner) {}
    ~Routines() { stopAll(); }
    RoutineId start(Routine routine); // runs to its first co_await; 0 when it was not started
    void stop(RoutineId id);
    void stopAll();
    int count() const;

  private:
    Component& owner_;
    std::vector<std::shared_ptr<detail::RoutineRun>> runs_;
};

}
