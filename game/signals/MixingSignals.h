#pragma once

#include "framework/Signal.h"

// The mixing table; each visit has signals of its own, except the order's, which belong to the whole game.
namespace sig {

struct OrderAdvanceSignal : EventSignal {};        // turns the order cards
struct BlockActionButtonSignal : EventSignal {};   // something is carried
struct UnblockActionButtonSignal : EventSignal {}; // it was put down
struct PropOpenedSignal : EventSignal {};
struct PropResetSignal : EventSignal {};

}
