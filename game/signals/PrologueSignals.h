#pragma once

#include "framework/Signal.h"

// What is told before a new story.
namespace sig {

struct TextPopupShowRequested : Signal<int> {}; // the text of this number
struct TextPopupHideRequested : EventSignal {};

}
