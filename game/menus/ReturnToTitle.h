#pragma once

#include "engine/core/App.h"
#include "game/audio/IAudioService.h"

// Leaves whatever is being played: the game begins again at its title.
inline void ReturnToTitle(IAudioService& audio) {
    audio.StopAll();
    App::restart();
}
