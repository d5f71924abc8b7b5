#include "game/audio/SignalSound.h"

#include "game/config/SoundBank.h"

void SignalSoundPresenter::Initialize() {
    const SoundBank& sounds = SoundBank::instance();
    auto play = [this](SoundId sound) { return [this, sound] { AudioEvent(tracker_, sound).Play(); }; };
    Subscriptions += View->PickedUp.AddListener(play(sounds.PickUpEvent));
    Subscriptions += View->Focused.AddListener(play(sounds.UiFocus));
}
