#include "engine/core/Types.h"
#include "game/audio/SignalSound.h"
#include "game/audio/SoundEmitter.h"
#include "game/audio/SoundView.h"
#include "game/audio/StateSoundBehaviour.h"

void registerAudioTypes() {
    registerTypes<SoundEmitterView, ToggleSoundEmitterView, SignalSoundView, SoundView, SoundListPlayer,
                  StateSoundBehaviour>();
}
