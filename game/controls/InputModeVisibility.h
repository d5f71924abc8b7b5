#pragma once

#include "framework/Presenter.h"
#include "game/input/IAppStateService.h"

// Seen only while the player uses a gamepad, or only with keyboard and mouse.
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
        Subscriptions += appState_.InputModeChanged().AddListener([this](InputMode mode) { show(mode); });
        show(appState_.CurrentInputMode());
    }

  private:
    void show(InputMode mode) { View->SetVisibleFor(mode == InputMode::Gamepad); }
    IAppStateService& appState_;
};
