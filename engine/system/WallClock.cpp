/*
 * Reads the steady clock in seconds, useful for differences but not dates, unless `hold` has set a
 * value.
 */
#include "engine/system/WallClock.h"

#include <chrono>

namespace engine::WallClock {

static std::optional<double> held;

double now() {
    return held ? *held : std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}
void hold(std::optional<double> seconds) { held = seconds; }

}
