#pragma once

#include "framework/ButtonSignal.h"
#include "framework/Presenter.h"
#include "game/signals/MenuSignals.h"

class SignalButtonView : public FrameworkBehaviour {
  public:
    ButtonSignal Clicked;
    static constexpr auto kFields = fields<FrameworkBehaviour, &SignalButtonView::Clicked>();
};

// The button that opens the game menu from a screen.
class SignalButtonPresenter : public Presenter<SignalButtonView> {
  public:
    explicit SignalButtonPresenter(sig::OpenMenuRequested& target) : target_(target) {}
    void Initialize() override {
        Subscriptions += View->Clicked.AddListener([this] { target_.Fire(); });
    }

  private:
    sig::OpenMenuRequested& target_;
};
