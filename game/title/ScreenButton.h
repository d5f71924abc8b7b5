#pragma once

#include "engine/ui/Graphic.h"
#include "framework/ButtonSignal.h"
#include "framework/Presenter.h"
#include "framework/SharedValue.h"
#include "game/evening/OutcomeFlags.h"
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

// Shows the story's last picture again, from the title. It is there only after an ending, and rests while anything lies
// on top of the menu.
class ScreenButtonPresenter : public Presenter<ScreenButtonView> {
  public:
    ScreenButtonPresenter(sig::ScreenSignal& screens, sig::AppStateChangedSignal& state,
                          SharedValue<OutcomeFlags>& ending)
        : screens_(screens), state_(state), ending_(ending) {}
    void Initialize() override {
        if (!ending_->Ready) return View->Hide();
        Subscriptions += View->Clicked.AddListener([this] {
            ending_.Value()->ShownAgain = true;
            screens_.Fire(ending_.Value()->HasPicture() ? ScreenId::Outcome : ScreenId::TimedScreen);
        });
        Subscriptions +=
            state_.AddListener([this](AppStateId state) { View->SetInteractable(state == AppStateId::TitleMenu); });
    }

  private:
    sig::ScreenSignal& screens_;
    sig::AppStateChangedSignal& state_;
    SharedValue<OutcomeFlags>& ending_;
};
