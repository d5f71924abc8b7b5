#pragma once

#include "engine/time/Timers.h"

#include <utility>

// Presses in a row were meant for what stood there before: only one after a moment of rest counts.
class PressOfItsOwn {
  public:
    void Begin() { last_ = engine::Time::time(); } // what can be pressed appears
    bool Counts() {
        constexpr float kRest = 0.35f; // seconds
        return engine::Time::time() - std::exchange(last_, engine::Time::time()) >= kRest;
    }

  private:
    float last_ = 0;
};
