#pragma once

#include "engine/time/Timers.h"

#include <utility>

// Lets the first press of a double click through. The second would undo it, or ask again for what is on its way.
class DoubleClickFilter {
  public:
    bool Counts() {
        constexpr float kDoubleClick = 0.35f; // seconds
        const float now = engine::Time::time();
        return now - std::exchange(last_, now) >= kDoubleClick;
    }

  private:
    float last_ = 0;
};
