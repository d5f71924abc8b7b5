#pragma once

#include "engine/input/Input.h"
#include "game/input/DevicePrompts.h"
#include "game/input/IAppStateService.h"
#include "game/signals/MenuSignals.h"
#include "game/signals/ScreenSignals.h"

class GameInputActions;
class ISaveService;

bool IsMouseMoving(); // far enough to be meant
bool IsMouseHeld();   // its left button

class InputDeviceManager : public IAppStateService {
  public:
    InputDeviceManager(sig::AppStateChangedSignal& stateChanged, sig::AppStateChangingSignal& stateChanging,
                       sig::PromptStyleSignal& promptStyle, ISaveService& saves);

    GamepadFamily CurrentGamepadFamily() const override { return family_; }
    InputMode CurrentInputMode() const override { return mode_; }
    bool IsPointing() const override { return mode_ == InputMode::KeyboardMouse && used_ == DeviceKind::Mouse; }
    AppStateId CurrentAppState() const override { return state_; }

    EventSignal& SelectionRequested() override { return selectionRequested_; }
    BackRequest& BackRequested() override { return back_; }
    EventSignal& GamepadDisconnected() override { return gamepadDisconnected_; }
    EventSignal& GamepadConnected() override { return gamepadConnected_; }
    EventSignal& AnyButtonPressed() override { return anyButtonPressed_; }
    Signal<InputMode>& InputModeChanged() override { return modeChanged_; }
    EventSignal& PromptsChanged() override { return promptsChanged_; }

    Ref<DevicePromptCatalogue> PromptCatalogue() const override { return prompts_; }
    void SetPromptCatalogue(Ref<DevicePromptCatalogue> catalogue) override { prompts_ = catalogue; }

    void SetAppState(AppStateId state) override;
    void EnableMap(InputMapId map) override;
    void DisableMap(InputMapId map) override;
    bool IsMapEnabled(InputMapId map) const;
    void DisableAllMaps() override;
    std::vector<InputMapId> GetEnabledMaps() const override;
    void EnableOnlyMaps(const std::vector<InputMapId>& maps) override;
    void ReapplyControlScheme() override;
    const DevicePromptSet* CurrentPrompts() const override;
    const DevicePromptSet* GetPromptSet(GamepadFamily otherwise) const override;

    void RescanDevices();     // takes up the first gamepad of a known family
    static void ShowCursor(); // free to move
    static void HideCursor(); // and locked

  private:
    void applyControlScheme(int option);
    void applyStickDeadZone();
    void watchDevices();
    void adopt(Device& device);
    void onDeviceChanged(Device& device, DeviceChange change);
    void onAnyButton(const Control& control);
    void needSelection();
    void watchStick();
    void watchPointer();
    void use(DeviceKind device);
    void followHands();
    void switchToGamepad();
    void switchToPointer();

    sig::AppStateChangedSignal& stateChanged_;
    sig::AppStateChangingSignal& stateChanging_;
    ISaveService& saves_;
    GameInputActions& input_;

    EventSignal selectionRequested_, gamepadDisconnected_, gamepadConnected_, anyButtonPressed_, promptsChanged_;
    Signal<InputMode> modeChanged_;
    BackRequest back_;

    InputMode mode_ = InputMode::Gamepad;                         // until the mouse moves
    DeviceKind used_ = DeviceKind::Gamepad;                       // last
    float pointedAt_ = 0;                                         // when the mouse was, or held something
    std::optional<GamepadFamily> prompted_ = GamepadFamily::None; // whose pictures the prompts show
    AppStateId state_ = AppStateId::None;
    GamepadFamily family_ = GamepadFamily::None;
    Device* gamepad_ = nullptr; // the one whose pictures the prompts show
    Ref<DevicePromptCatalogue> prompts_;
    std::vector<const Control*> ignoredControls_;

    Subscription selecting_;
    Bag subscriptions_; // last, so that nothing is heard while the rest goes
};
