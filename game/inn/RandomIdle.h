#pragma once

#include "engine/anim/Animator.h"
#include "framework/AudioEvent.h"
#include "framework/Presenter.h"
#include "game/signals/InnSignals.h"

// Lets somebody move a little now and then: sets one of their animator's triggers. The last trigger in its list is none
// of these.
class RandomIdle : public Component {
  protected:
    void update() override;

  private:
    void move();
    float minInterval_ = 5, maxInterval_ = 15; // seconds
    Ref<Animator> animator_;
    float elapsed_ = 0;

  public:
    static constexpr auto kFields =
        fields<&RandomIdle::minInterval_, &RandomIdle::maxInterval_, &RandomIdle::animator_>();
};

// What the clips of something in the room begin and end beside its movements.
class FmodEventEmitter : public FrameworkBehaviour {
  public:
    EventSignal Clicked;

    void CreateSounds(IAudioEventTracker& tracker);
    void PlaySound(int index); // of the list; beyond it there is silence
    void StopSound(int index); // fades out
    void RequestClick() { Clicked.Fire(); }
    void RequestIdleStop(); // it moves no more by itself

  protected:
    void onDisable() override; // what is gone is not heard

  private:
    std::vector<SoundId> sounds_;
    std::vector<AudioEvent> events_;

  public:
    static constexpr auto kFields = fields<FrameworkBehaviour, &FmodEventEmitter::sounds_>();
    static constexpr auto kMethods =
        std::tuple{method("PlaySound", &FmodEventEmitter::PlaySound), method("StopSound", &FmodEventEmitter::StopSound),
                   method("RequestClick", &FmodEventEmitter::RequestClick),
                   method("RequestIdleStop", &FmodEventEmitter::RequestIdleStop)};
};

class RandomIdleAnimator : public Presenter<FmodEventEmitter> {
  public:
    RandomIdleAnimator(IAudioEventTracker& tracker, sig::ActedSignal& acted) : tracker_(tracker), acted_(acted) {}
    void Initialize() override {
        View->CreateSounds(tracker_);
        Subscriptions += View->Clicked.AddListener([this] { acted_.Fire(); });
    }

  private:
    IAudioEventTracker& tracker_;
    sig::ActedSignal& acted_;
};
