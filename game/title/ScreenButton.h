#pragma once

#include "engine/ui/Graphic.h"
#include "framework/ButtonSignal.h"
#include "framework/Presenter.h"
#include "game/signals/ScreenSignals.h"

class ScreenButtonView : public FrameworkBehaviour {
  public:
    ButtonSignal Clicked;
    void SetInteractable(bool interactable) { group_->interactable = interactable; }

  private:
    Ref<CanvasGroup> group_;

  public:
    static constexpr auto kFields = fields<FrameworkBehaviour, &ScreenButtonView::Clicked, &ScreenButtonView::group_>();
};

// Shows the story's last picture again, from the title. It rests while anything lies on top of the menu.
class ScreenButtonPresenter : public Presenter<ScreenButtonView> {
  public:
    ScreenButtonPresenter(sig::ScreenSignal& screens, sig::AppStateChangedSignal& state)
        : screens_(screens), state_(state) {}
    void Initialize() override {
        Subscriptions += View->Clicked.AddListener([this] { screens_.Fire(ScreenId::Outcome); });
        Subscriptions +=
            state_.AddListener([this](AppStateId state) { View->SetInteractable(state == AppStateId::TitleMenu); });
    }

  private:
    sig::ScreenSignal& screens_;
    sig::AppStateChangedSignal& state_;
};
