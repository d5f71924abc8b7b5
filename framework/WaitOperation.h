#pragma once

#include "engine/time/Timers.h"
#include "framework/OneShotOperation.h"

class WaitOperation : public Operation<float> {
  protected:
    void AwaitCompletion(float seconds) override {
        Delayed += after(seconds, [this] { Complete(); });
    }
};
