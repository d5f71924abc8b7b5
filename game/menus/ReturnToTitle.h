#pragma once

#include "engine/core/App.h"
#include "engine/time/Timers.h"
#include "game/audio/IAudioService.h"
#include "game/signals/FaderSignals.h"

// Leaves whatever is being played: it goes dark, and the game begins again at its title.
inline void ReturnToTitle(IAudioService& audio, sig::BlankCoverRequested& cover) {
    audio.StopAll();
    cover.Fire();
    after(0.2f, App::restart).detach();
}
