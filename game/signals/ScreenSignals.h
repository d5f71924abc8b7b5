#pragma once

#include "framework/Signal.h"
#include "game/config/GameEnums.h"

// Going from screen to screen.
namespace sig {

struct ScreenSignal : Signal<ScreenId> {};        // asks for a screen
struct ScreenEnteredSignal : Signal<ScreenId> {}; // its scene is loaded and active

struct AppStateChangingSignal : Signal<AppStateId> {}; // fired first, with the new state
struct AppStateChangedSignal : Signal<AppStateId> {};

// For whoever needs them: so far nobody fires these, or nobody listens.
struct GlobalFlagSignal : Signal<bool> {}; // false while the prologue is shown
struct GlobalFlagSignalB : Signal<bool> {};

}
