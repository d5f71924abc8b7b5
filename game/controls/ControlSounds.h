#pragma once

#include "engine/ui/Controls.h"
#include "framework/AudioEvent.h"
#include "framework/Presenter.h"
#include "game/input/IAppStateService.h"

#include <optional>

// Beside an option selector. The mouse presses its arrows, which sound by themselves; a gamepad does not.
class SelectorSoundView : public FrameworkBehaviour {
  public:
    EventSignal Changed;
    static constexpr auto kFields = fields<FrameworkBehaviour>();

  protected:
    void awake() override;

  private:
    Subscription change_;
};

class SelectorSoundPresenter : public Presenter<SelectorSoundView> {
  public:
    SelectorSoundPresenter(IAudioEventTracker& tracker, IAppStateService& appState)
        : tracker_(tracker), appState_(appState) {}
    void Initialize() override;

  private:
    IAudioEventTracker& tracker_;
    IAppStateService& appState_;
    std::optional<AudioEvent> click_;
};

// Beside a slider.
class SliderSoundView : public FrameworkBehaviour, public SelectHandler {
  public:
    EventSignal Selected, ValueChanged;
    bool GamepadOnly = false; // the mouse moves it without a click

    void onSelect(const PointerEvent*) override { Selected.Fire(); }
    static constexpr auto kFields = fields<FrameworkBehaviour, &SliderSoundView::GamepadOnly>();

  protected:
    void awake() override;

  private:
    Subscription change_;
};

class SliderSoundPresenter : public Presenter<SliderSoundView> {
  public:
    SliderSoundPresenter(IAudioEventTracker& tracker, IAppStateService& appState)
        : tracker_(tracker), appState_(appState) {}
    void Initialize() override;

  private:
    IAudioEventTracker& tracker_;
    IAppStateService& appState_;
    std::optional<AudioEvent> focus_, click_;
};
