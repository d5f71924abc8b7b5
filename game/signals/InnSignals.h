#pragma once

#include "framework/Signal.h"

// The inn's room; each visit has signals of its own.
namespace sig {

struct FramingSignal : Signal<bool> {}; // false: the camera frames nobody in particular

}
