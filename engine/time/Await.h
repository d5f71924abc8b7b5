#pragma once

#include "engine/time/Event.h"

#include <coroutine>

namespace engine {

namespace detail {

// How a coroutine is taken up again. Its promise may want to know (a routine counts as running meanwhile).
template <class P> std::function<void()> resumer(std::coroutine_handle<P> coroutine) {
    if constexpr (requires { coroutine.promise().resumer(); })
        return coroutine.promise().resumer();
    else
        return [coroutine] { coroutine.resume(); };
}

// Every wait is a subscription that lies in the waiting coroutine, so a coroutine that is dropped is not resumed.
// `start` takes the function to call when the wait is over.
template <class Start> struct Wait {
    Start start;
    Subscription subscription = {};
    bool await_ready() const { return false; }
    template <class P> void await_suspend(std::coroutine_handle<P> coroutine) {
        subscription = start(resumer(coroutine));
    }
    void await_resume() const {}
};

using Waiting = Wait<std::function<Subscription(std::function<void()>)>>;

}

// To be awaited in routines and tasks; so is another Routine or Task.
detail::Waiting frame();                // phase of the routines, next frame
detail::Waiting seconds(float seconds); // game time
detail::Waiting fixedStep();

}
