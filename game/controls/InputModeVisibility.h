#pragma once

#include "framework/Presenter.h"
#include "game/input/IAppStateService.h"

// Seen only together with the prompts for gamepad and keys, or only in their place, while the mouse is in use.
class InputModeVisibilityView : public FrameworkBehaviour {
  public:
    bool ShowForGamepad = false;
    void SetVisibleFor(bool gamepad) { object().setActive(gamepad == ShowForGamepad); }

    static constexpr auto kFields = fields<FrameworkBehaviour, &InputModeVisibilityView::ShowForGamepad>();
};

class InputModeVisibilityPresenter : public Presenter<InputModeVisibilityView> {
  public:
    explicit InputModeVisibilityPresenter(IAppStateService& appState) : appState_(appState) {}
    void Initialize() override {
        Subscriptions += appState_.PromptsChanged().AddListener([this] { show(); });
        show();
    }

  private:
    void show() { View->SetVisibleFor(appState_.CurrentPrompts() != nullptr); }
    IAppStateService& appState_;
};
