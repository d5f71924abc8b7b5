#pragma once

#include "engine/time/Event.h"
#include "game/audio/IAudioService.h"

#include <map>
#include <optional>

class AudioService : public IAudioService {
  public:
    explicit AudioService(IAudioEventTracker& tracker); // only to be made after it: its events use it to the end
    ~AudioService() override;

    bool IsLoopPlaying() const override;
    void PlayTitleAmbience(IAudioEventTracker& tracker) override;
    void StopTitleAmbience() override;
    void PlayLoop(IAudioEventTracker& tracker) override;
    void PlayLoopAfterDelay(IAudioEventTracker& tracker, float seconds) override;
    void StopLoop() override;
    void PlayLocationStart(IAudioEventTracker& tracker) override;
    void PlayPagedBookSound(IAudioEventTracker& tracker) override;
    void PlayMixingTransition(IAudioEventTracker& tracker) override;
    void PlayEffect(IAudioEventTracker& tracker, db::SoundEffectId effect) override;
    void PlayMenuMusic(IAudioEventTracker& tracker) override;
    void PlayMusic(IAudioEventTracker& tracker, MusicId music) override;
    void PlayAmbience(IAudioEventTracker& tracker, db::AmbienceId ambience) override;
    void StopMusic() override;
    void StopAll() override;

  private:
    template <class TId> using Events = std::map<TId, AudioEvent>;
    template <class TId, class TEntries>
    void playTrack(IAudioEventTracker& tracker, TId wanted, Events<TId>& known, const TEntries& entries);

    std::optional<AudioEvent> titleAmbience_, loop_, locationStart_, pagedBookSound_, mixingTransition_, menuMusic_;
    Events<db::SoundEffectId> effects_;
    Events<MusicId> music_;
    Events<db::AmbienceId> ambience_;
    AudioEvent* currentMusic_ = nullptr; // music, ambience or menu music
    Ref<GameObject> host_;               // where background sound comes from
    Subscription delay_;
    bool isLoopStopped_ = false;
};
