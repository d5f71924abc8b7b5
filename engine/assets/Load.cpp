/*
 * Runs loads and their completion callbacks from one queue, in the order they were added.
 * startLoad only queues the work; finishLoads completes it in a later frame, unless waitFor does
 * so earlier. clearLoads empties the queue and drops whatever is not done.
 */
#include "engine/assets/Load.h"

#include "engine/core/Log.h"
#include "engine/core/Phases.h"
#include "engine/time/Timers.h"

#include <deque>
#include <utility>

namespace engine {

namespace detail {

namespace {
struct Waiting {
    std::shared_ptr<LoadState> state; // to be completed; null for a callback that came after completion
    std::shared_ptr<Job> callback;
    uint64_t addedIn; // handled in a later frame than this
};
std::deque<Waiting>& waiting() {
    static std::deque<Waiting> waiting;
    return waiting;
}
}

std::shared_ptr<LoadState> startLoad(std::function<Object*()> finish) {
    auto state = std::make_shared<LoadState>();
    state->finish = std::move(finish);
    waiting().push_back({state, {}, Time::frame()});
    return state;
}

void waitFor(LoadState& state) { state.complete(); }

void LoadState::complete() {
    if (done || dropped || !finish) return;
    // Taken out before it runs, so a nested wait on the same load cannot start the build twice.
    auto build = std::exchange(finish, nullptr);
    guarded("loading", nullptr, [&] { object = build(); });
    if (object) handle = object->handle();
    done = true;
    for (auto& callback : std::exchange(callbacks, {}))
        if (callback->live) callback->runOnce("completion of a load");
}

Subscription LoadState::add(std::function<void()> callback) {
    if (dropped) return {};
    auto job = std::make_shared<Job>();
    job->call = std::move(callback);
    // A late callback goes through the queue too, so it never runs inside the call that adds it.
    if (done)
        waiting().push_back({nullptr, job, Time::frame()});
    else
        callbacks.push_back(job);
    return Subscription(std::shared_ptr<Link>(std::move(job)));
}

void LoadState::release() {
    if (!onRelease) return;
    // The load still completes and runs its callbacks, but with a null result.
    if (!done)
        finish = [] { return nullptr; };
    else if (object && handle.alive())
        onRelease(object);
}

}

void phases::finishLoads() {
    auto& waiting = detail::waiting();
    // Work queued in frame 7 stops the loop in frame 7 and is handled in frame 8, so callbacks
    // that start new loads cannot keep it going.
    while (!waiting.empty() && waiting.front().addedIn != Time::frame()) {
        detail::Waiting next = std::move(waiting.front());
        waiting.pop_front();
        if (next.state)
            next.state->complete();
        else if (next.callback->live)
            next.callback->runOnce("completion of a load");
    }
}

void phases::clearLoads() {
    for (const detail::Waiting& entry : std::exchange(detail::waiting(), {})) {
        if (!entry.state) continue;
        entry.state->dropped = !entry.state->done;
        entry.state->callbacks.clear(); // they hold the state itself
    }
}

}
