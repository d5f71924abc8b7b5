#pragma once

#include "engine/time/Event.h"

#include <cstdint>
#include <functional>

namespace engine {

struct DateTime {
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;
    auto operator<=>(const DateTime&) const = default;
};

namespace Time {
inline constexpr float fixedStep = 0.02f;
float time(); // game time since start; a hitch counts as 0.1 s at most
float delta();
float fixedTime();
double realTime();
uint64_t frame();
DateTime now(); // local date and time
}

// All of these run in a later frame, never inside the scheduling call.
Subscription after(float seconds, std::function<void()> callback);
Subscription every(float seconds, std::function<void()> callback);
Subscription nextFrame(std::function<void()> callback);
Subscription everyFrame(std::function<void()> callback);
Subscription everyFixedStep(std::function<void()> callback);
void post(std::function<void()> job); // from any thread; runs on the game's thread

}
