#pragma once

#include "engine/audio/Audio.h"

namespace engine {

// Plays a sound from its object's place for as long as it is active.
class AudioSource : public Component {
  public:
    SoundId sound;
    float volume = 1, pitch = 1; // of the sound as it is; they may change while it plays

    static constexpr auto kFields = fields<&AudioSource::sound, &AudioSource::volume, &AudioSource::pitch>();

  protected:
    void onEnable() override { due_ = true; }
    void lateUpdate() override;
    void onDisable() override { playing_.stop(true); }

  private:
    Sound playing_;
    bool due_ = false; // not begun at once: whoever made the object may still change or mute it
};

}
