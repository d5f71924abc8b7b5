#pragma once

#include "engine/time/Event.h"

using namespace engine;

// The player wants to go back. Screens that lie on top of each other all listen, but one press closes one screen:
// once a listener has used it, the remaining ones do not hear of it.
class BackRequest {
  public:
    [[nodiscard]] Subscription AddListener(std::function<void()> listener) {
        return listeners_.on([this, listener = std::move(listener)] {
            if (!isUsed_) listener();
        });
    }
    void Fire() {
        isUsed_ = false;
        listeners_.emitUnguarded();
    }
    void MarkUsed() { isUsed_ = true; }

  private:
    Event<> listeners_;
    bool isUsed_ = false;
};
