#pragma once

#include "engine/time/Timers.h"

#include <utility>

// Presses in a row were meant for what stood there before. Only one counts that comes after a moment of rest, and when
// there was time to see what it means.
class PressOfItsOwn {
  public:
    void Begin() { begun_ = last_ = engine::Time::time(); } // what can be pressed is on its way
    bool Counts() {
        constexpr float kSight = 0.8f, kRest = 0.35f; // seconds
        const float now = engine::Time::time();
        return now - std::exchange(last_, now) >= kRest && now - begun_ >= kSight;
    }

  private:
    float begun_ = 0, last_ = 0;
};
