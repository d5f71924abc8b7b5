#pragma once

#include "engine/ui/Selectable.h"
#include "framework/Presenter.h"
#include "game/signals/MenuSignals.h"

class SignalButtonView : public FrameworkBehaviour {
  public:
    EventSignal Clicked;
    void Bind(); // may be repeated

  private:
    Ref<Button> button_;
    Subscription click_;

  public:
    static constexpr auto kFields = fields<FrameworkBehaviour, &SignalButtonView::button_>();
};

// The button that opens the game menu from a screen.
class SignalButtonPresenter : public Presenter<SignalButtonView> {
  public:
    explicit SignalButtonPresenter(sig::OpenMenuRequested& target) : target_(target) {}
    void Initialize() override {
        View->Bind();
        Subscriptions += View->Clicked.AddListener([this] { target_.Fire(); });
    }

  private:
    sig::OpenMenuRequested& target_;
};
