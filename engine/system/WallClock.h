#pragma once

#include <optional>

namespace engine::WallClock {

// Seconds as they pass outside of the game, which a run without a window outpaces.
double now();
void hold(std::optional<double> seconds); // tests let it stand there, and go on without a value

}
