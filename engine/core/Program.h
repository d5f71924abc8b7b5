#pragma once

#include "engine/core/App.h"

namespace engine {

// The program's command line: a window to play in, or a run without one that is over as fast as it can be.
// Gives the exit code: 1 when a run without a window logged an error, 2 when the options make no sense.
// `usage` is what --help says before the options.
int runProgram(int argc, const char* const* argv, Compose compose, AppConfig config = {},
               const char* usage = "quoddle [options]\n");

}
