#pragma once

#include "framework/OneShotOperation.h"
#include "game/audio/IAudioService.h"

class ISaveService;
namespace sig {
struct MusicSignal;
}

// What a rule says about sound. Most operations are one call of the audio service.
template <void (IAudioService::*call)(IAudioEventTracker&)> class PlayOperation : public Operation<> {
  public:
    PlayOperation(IAudioEventTracker& tracker, IAudioService& audio) : tracker_(tracker), audio_(audio) {}

  protected:
    void OnExecute() override { (audio_.*call)(tracker_); }

  private:
    IAudioEventTracker& tracker_;
    IAudioService& audio_;
};
template <void (IAudioService::*call)()> class StopOperation : public Operation<> {
  public:
    explicit StopOperation(IAudioService& audio) : audio_(audio) {}

  protected:
    void OnExecute() override { (audio_.*call)(); }

  private:
    IAudioService& audio_;
};

using PlayEventAOperation = PlayOperation<&IAudioService::PlayEventA>;
using PlayEventCOperation = PlayOperation<&IAudioService::PlayEventC>;
using PlayEventEOperation = PlayOperation<&IAudioService::PlayEventE>;
using PlayMenuMusicOperation = PlayOperation<&IAudioService::PlayMenuMusic>;
using StopEventAOperation = StopOperation<&IAudioService::StopEventA>;
using StopEventBOperation = StopOperation<&IAudioService::StopEventB>;
using StopMusicOperation = StopOperation<&IAudioService::StopMusic>;
using StopAllAudioOperation = StopOperation<&IAudioService::StopAll>;

// The running game has this music from now on.
class SetMusicOperation : public Operation<MusicId> {
  public:
    SetMusicOperation(ISaveService& saves, sig::MusicSignal& musicChanged)
        : saves_(saves), musicChanged_(musicChanged) {}

  protected:
    void OnExecute(MusicId music) override;

  private:
    ISaveService& saves_;
    sig::MusicSignal& musicChanged_;
};

class SavedMusicOperation : public Operation<> {
  public:
    SavedMusicOperation(ISaveService& saves, IAudioService& audio, IAudioEventTracker& tracker)
        : saves_(saves), audio_(audio), tracker_(tracker) {}

  protected:
    void OnExecute() override;

  private:
    ISaveService& saves_;
    IAudioService& audio_;
    IAudioEventTracker& tracker_;
};

// The ambience of the place where the story is. Away from any place they leave the sound as it is.
class LocationAmbienceOperation : public Operation<> {
  public:
    LocationAmbienceOperation(ISaveService& saves, IAudioService& audio, IAudioEventTracker& tracker)
        : saves_(saves), audio_(audio), tracker_(tracker) {}

  protected:
    void OnExecute() override;

  private:
    ISaveService& saves_;
    IAudioService& audio_;
    IAudioEventTracker& tracker_;
};
class LocationLoopOperation : public Operation<> {
  public:
    LocationLoopOperation(IAudioEventTracker& tracker, IAudioService& audio, ISaveService& saves)
        : tracker_(tracker), audio_(audio), saves_(saves) {}

  protected:
    void OnExecute() override;

  private:
    IAudioEventTracker& tracker_;
    IAudioService& audio_;
    ISaveService& saves_;
};

// The story's loop: started in any case, or as the running game had it.
class GameStateLoopOperation : public Operation<bool> {
  public:
    GameStateLoopOperation(IAudioService& audio, IAudioEventTracker& tracker, ISaveService& saves)
        : audio_(audio), tracker_(tracker), saves_(saves) {}

  protected:
    void OnExecute(bool inAnyCase) override;

  private:
    IAudioService& audio_;
    IAudioEventTracker& tracker_;
    ISaveService& saves_;
};
