#pragma once

#include "engine/time/Timers.h"

using namespace engine;

// Counts down ten seconds of real time. New ones have run out.
class RealtimeStopwatch {
  public:
    static constexpr double kSpanSeconds = 10;

    void Restart() { end_ = Time::realTime() + kSpanSeconds; }
    void Expire() { end_ = 0; }
    double Remaining() const { return end_ - Time::realTime(); }
    bool IsElapsed() const { return Remaining() <= 0; }

  private:
    double end_ = 0;
};
