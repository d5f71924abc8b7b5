#pragma once

#include "framework/AudioEvent.h"
#include "framework/Presenter.h"

// Two moments of a scene that each have a sound of the whole game.
class SignalSoundView : public FrameworkBehaviour {
  public:
    EventSignal PickedUp, Focused;
    void FirePickedUp() { PickedUp.Fire(); }
    void FireFocused() { Focused.Fire(); }

    static constexpr auto kFields = fields<FrameworkBehaviour>();
    static constexpr auto kMethods = std::tuple{method("FirePickedUp", &SignalSoundView::FirePickedUp),
                                                method("FireFocused", &SignalSoundView::FireFocused)};
};

// Quick repetitions overlap: each one is a sound of its own.
class SignalSoundPresenter : public Presenter<SignalSoundView> {
  public:
    explicit SignalSoundPresenter(IAudioEventTracker& tracker) : tracker_(tracker) {}
    void Initialize() override;

  private:
    IAudioEventTracker& tracker_;
};
