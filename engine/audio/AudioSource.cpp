#include "engine/audio/AudioSource.h"

#include "engine/core/Phases.h"
#include "engine/core/Types.h"

#include <utility>

namespace engine {

void AudioSource::lateUpdate() {
    const bool begins = std::exchange(due_, false) && !sound.empty();
    if (begins) {
        playing_.stop(true);
        playing_ = Audio::create(sound);
        playing_.attach(transform());
    }
    playing_.setVolume(volume);
    playing_.setPitch(pitch);
    if (!begins) return;
    playing_.start();
    playing_.release(); // once it is over
}

void phases::registerAudioTypes() { registerTypes<AudioSource>(); }

}
