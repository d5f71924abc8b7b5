#pragma once

#include "framework/Signal.h"
#include "game/config/GameEnums.h"

// What the running story tells every screen.
namespace sig {

struct MusicSignal : Signal<MusicId> {};
struct EveningEndedSignal : EventSignal {}; // with the third step of the evening

}
