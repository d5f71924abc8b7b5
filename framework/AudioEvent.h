#pragma once

#include "engine/audio/Audio.h"
#include "engine/core/GameObject.h"

#include <map>
#include <string>
#include <vector>

using namespace engine;

using AudioParameters = std::map<std::string, float>;

// Knows all sounds that events have made, so that they can be silenced together.
class IAudioEventTracker {
  public:
    virtual ~IAudioEventTracker() = default;
    virtual void StopAll() = 0;
    virtual void Register(const Sound& sound) = 0;
    virtual void Unregister(const Sound& sound) = 0;
    virtual void PlayOneShot(SoundId id) = 0;
    virtual void PlayOneShotWithParameters(SoundId id, const AudioParameters& parameters) = 0;
};

class AudioEventTracker : public IAudioEventTracker {
  public:
    void StopAll() override;
    void Register(const Sound& sound) override;
    void Unregister(const Sound& sound) override;
    void PlayOneShot(SoundId id) override;
    void PlayOneShotWithParameters(SoundId id, const AudioParameters& parameters) override;
    int Count() const { return int(sounds_.size()); }

  private:
    std::vector<Sound> sounds_;
};

// A sound of the sound bank bound to an object of the scene. A sound that plays outlives its event and frees itself
// at its end.
class AudioEvent {
  public:
    AudioEvent(IAudioEventTracker& tracker, SoundId id, GameObject* owner = nullptr); // throws for an unknown sound

    void Play(); // at the owner
    void PlayAt(Vec3 position);
    void PlayWithParameter(std::string_view name, float value);
    void PlayWithParameters(const AudioParameters& parameters);
    void SetParameter(std::string_view name, float value);
    void SetParameters(const AudioParameters& parameters);
    void Stop(bool fadeOut);
    bool IsPlaying() const; // also while it fades out

  private:
    bool prepare(); // false: a sound in space whose owner is gone, which stays silent
    void start();

    IAudioEventTracker& tracker_;
    SoundId id_;
    Ref<GameObject> owner_;
    Sound sound_;
    AudioParameters parameters_; // set since the last stop, for every play
    bool is3D_;
};
