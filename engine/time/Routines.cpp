/*
 * Runs coroutines on behalf of a component until they end or are stopped. A RoutineRun owns the
 * outermost frame, and the routines it waits for live and go with that frame. frame(), seconds()
 * and fixedStep() put a resumer into the job lists, which later call RoutineRun::resume with the
 * coroutine that was waiting.
 */
#include "engine/time/Routines.h"

#include "engine/core/GameObject.h"
#include "engine/time/Jobs.h"

#include <algorithm>
#include <utility>

namespace engine {

namespace detail {

struct RoutineRun : std::enable_shared_from_this<RoutineRun> {
    using Handle = std::coroutine_handle<Routine::promise_type>;
    RoutineRun(RoutineId id, Handle outermost, const Component& owner) : id(id), outermost(outermost), owner(owner) {
        outermost.promise().run = this;
    }
    ~RoutineRun() { drop(); }

    const RoutineId id;
    Handle outermost; // null once it has ended
    const Component& owner;
    bool running = false, stopped = false;

    void resume(Handle innermost) {
        auto self = shared_from_this(); // the routine may stop itself
        running = true;
        innermost.resume();
        running = false;
        // An inner routine's error is rethrown in the routine that waits for it; only what the
        // outermost leaves uncaught arrives here.
        if (outermost.done() && outermost.promise().error)
            guarded("routine", &owner, [&] { std::rethrow_exception(outermost.promise().error); });
        if (outermost.done() || stopped) drop();
    }
    // A routine that stops itself goes on to its next wait: its frame cannot go while it runs.
    void stop() {
        stopped = true;
        if (!running) drop();
    }
    void drop() {
        // The handle is cleared before destroy(): destructors in the frame may call stop again and
        // must find nothing left to destroy.
        if (auto ended = std::exchange(outermost, nullptr)) ended.destroy();
    }
};

}

Routine::~Routine() {
    if (handle_) handle_.destroy();
}

Routine::Inner Routine::operator co_await() && { return {handle_}; }

std::function<void()> Routine::promise_type::resumer() {
    // Resumes the very coroutine that waits, perhaps an inner one, while `run` watches the
    // outermost.
    return [this] { run->resume(std::coroutine_handle<promise_type>::from_promise(*this)); };
}

RoutineId Routines::start(Routine routine) {
    if (!owner_.object().activeInHierarchy()) {
        Log::error("a routine cannot start on an inactive object", &owner_);
        return 0;
    }
    static RoutineId lastId = 0;
    // Taking the handle out leaves the Routine's destructor nothing to destroy. Ids begin at 1, so
    // 0 can mean "not started".
    auto run = std::make_shared<detail::RoutineRun>(++lastId, std::exchange(routine.handle_, nullptr), owner_);
    // Ended runs stay listed until the next start, which is why count() looks at their handles.
    std::erase_if(runs_, [](auto& ended) { return !ended->outermost; });
    runs_.push_back(run);
    run->resume(run->outermost);
    return run->id;
}

void Routines::stop(RoutineId id) {
    auto found = std::find_if(runs_.begin(), runs_.end(), [&](auto& run) { return run->id == id; });
    if (found == runs_.end()) return;
    // The copy keeps the run alive past the erase. Erasing comes first, as destructors in the
    // frame may change runs_.
    auto run = *found;
    runs_.erase(found);
    run->stop();
}

void Routines::stopAll() {
    for (auto& run : std::exchange(runs_, {})) run->stop();
}

int Routines::count() const {
    return int(std::count_if(runs_.begin(), runs_.end(), [](auto& run) { return run->outermost != nullptr; }));
}

detail::Waiting frame() {
    return {[](auto resume) { return detail::resumeAt(detail::Resume::Frame, std::move(resume)); }};
}
detail::Waiting seconds(float seconds) {
    return {[seconds](auto resume) { return detail::resumeAfter(seconds, std::move(resume)); }};
}
detail::Waiting fixedStep() {
    return {[](auto resume) { return detail::resumeAt(detail::Resume::FixedStep, std::move(resume)); }};
}

}
