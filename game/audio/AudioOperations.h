#pragma once

#include "framework/OneShotOperation.h"
#include "game/audio/IAudioService.h"

class ISaveService;
namespace sig {
struct MusicSignal;
}

// What a rule says about sound, besides the calls of IAudioService.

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

// What sounds where the running game stands.
template <class... T> class SavedSoundOperation : public Operation<T...> {
  public:
    SavedSoundOperation(ISaveService& saves, IAudioService& audio, IAudioEventTracker& tracker)
        : saves_(saves), audio_(audio), tracker_(tracker) {}

  protected:
    ISaveService& saves_;
    IAudioService& audio_;
    IAudioEventTracker& tracker_;
};

class SavedMusicOperation : public SavedSoundOperation<> {
    using SavedSoundOperation::SavedSoundOperation;
    void OnExecute() override;
};

// The ambience of the place where the story is. Away from any place they leave the sound as it is.
class LocationAmbienceOperation : public SavedSoundOperation<> {
    using SavedSoundOperation::SavedSoundOperation;
    void OnExecute() override;
};
class LocationLoopOperation : public SavedSoundOperation<> {
    using SavedSoundOperation::SavedSoundOperation;
    void OnExecute() override;
};

// The story's loop: started in any case, or as the running game had it.
class GameStateLoopOperation : public SavedSoundOperation<bool> {
    using SavedSoundOperation::SavedSoundOperation;
    void OnExecute(bool inAnyCase) override;
};
