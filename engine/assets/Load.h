#pragma once

#include "engine/core/Object.h"
#include "engine/time/Jobs.h"

#include <functional>
#include <memory>

namespace engine {

namespace detail {
// One loading that is under way or done, shared by its handles. Finished in the completions phase of a later frame,
// in the order started, or at once by `wait`.
struct LoadState {
    std::function<Object*()> finish; // builds the result; null means it failed and has been logged
    std::function<void(Object*)> onRelease;
    std::vector<std::shared_ptr<Job>> callbacks;
    Object::Handle handle;
    Object* object = nullptr;
    bool done = false, dropped = false;
    void complete(); // finish, then each callback once
    Subscription add(std::function<void()> callback);
    void release(); // what is still under way comes to nothing
};
std::shared_ptr<LoadState> startLoad(std::function<Object*()> finish);
void waitFor(LoadState& state);
}

template <class T> class Load {
  public:
    Load() = default;
    explicit Load(std::shared_ptr<detail::LoadState> state) : state_(std::move(state)) {}

    bool done() const { return state_ && state_->done; }
    bool ok() const { return done() && result(); }
    Ref<T> result() const {
        return done() && state_->handle.alive() ? Ref<T>(static_cast<T*>(state_->object)) : Ref<T>();
    }
    Ref<T> wait() {
        if (state_ && !state_->done) detail::waitFor(*state_);
        return result();
    }
    Subscription onDone(std::function<void(Load&)> callback) {
        if (!state_) throw InvalidOperation("onDone of a load that was never started");
        return state_->add([self = *this, callback = std::move(callback)]() mutable { callback(self); });
    }
    void release() {
        if (auto state = std::move(state_)) state->release();
    }

  private:
    std::shared_ptr<detail::LoadState> state_;
};

// Completes without a result, in a later frame.
template <> class Load<void> {
  public:
    Load() = default;
    explicit Load(std::shared_ptr<detail::LoadState> state) : state_(std::move(state)) {}
    bool done() const { return state_ && state_->done; }
    Subscription onDone(std::function<void(Load&)> callback) {
        if (!state_) throw InvalidOperation("onDone of a load that was never started");
        return state_->add([self = *this, callback = std::move(callback)]() mutable { callback(self); });
    }

  private:
    std::shared_ptr<detail::LoadState> state_;
};

}
