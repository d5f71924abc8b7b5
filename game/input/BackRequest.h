#pragma once

#include "engine/time/Event.h"

// The player wants to go back. Screens that lie on top of each other all listen, but one press closes one screen:
// once a listener has used it, the remaining ones do not hear of it.
class BackRequest {
  public:
    [[nodiscard]] engine::Subscription AddListener(std::function<void()> listener) {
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
    engine::Event<> listeners_;
    bool isUsed_ = false;
};
