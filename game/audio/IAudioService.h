#pragma once

#include "framework/AudioEvent.h"
#include "game/config/GameEnums.h"
#include "game/dialogue_db/StoryEnums.h"

// Background sound, and the sound effects that the story names. Music, ambience and menu music take turns: each ends
// the one before. An event keeps the tracker it was first played with.
class IAudioService {
  public:
    virtual ~IAudioService() = default;

    virtual bool IsLoopPlaying() const = 0; // false as soon as it begins to fade
    virtual void PlayTitleAmbience(IAudioEventTracker& tracker) = 0;
    virtual void StopTitleAmbience() = 0;
    virtual void PlayLoop(IAudioEventTracker& tracker) = 0; // the loop that the story starts and stops
    // The loop begins after so many seconds; 0 only ends its last change.
    virtual void PlayLoopAfterDelay(IAudioEventTracker& tracker, float seconds) = 0;
    virtual void StopLoop() = 0;
    virtual void PlayLocationStart(IAudioEventTracker& tracker) = 0;
    virtual void PlayPagedBookSound(IAudioEventTracker& tracker) = 0;
    virtual void PlayMixingTransition(IAudioEventTracker& tracker) = 0;
    virtual void PlayEffect(IAudioEventTracker& tracker, db::SoundEffectId effect) = 0;
    virtual void PlayMenuMusic(IAudioEventTracker& tracker) = 0;
    virtual void PlayMusic(IAudioEventTracker& tracker, MusicId music) = 0; // what plays already goes on
    virtual void PlayAmbience(IAudioEventTracker& tracker, db::AmbienceId ambience) = 0;
    virtual void StopMusic() = 0;
    virtual void StopAll() = 0; // the music stays the current one: asked for again, it is silent
};
