#include "game/settings/ControlsSettings.h"

#include "engine/core/Log.h"
#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"

void ControlsSettingsPage::Initialize() {
    SubPagePresenter::Initialize();
    Subscriptions += services_.AppState.GamepadConnected().AddListener([this] { showPrompts(); });
    Subscriptions += services_.AppState.GamepadDisconnected().AddListener([this] { showPrompts(); });
    Subscriptions += GameConfig::instance().InputActions()[DefaultActions::Secondary].performed.on(
        [this](InputAction&) { revert(); });
}

void ControlsSettingsPage::OnOpen() {
    opened_ = Settings();
    const auto text = [](const char* entry) { return LocalizedString{"settings", entry}.text(); };
    View->ConfirmButton().SetOptions({text("southConfirms"), text("eastConfirms")},
                                     Settings().GetInt(SettingKey::InputOption));
    showPrompts();
}

void ControlsSettingsPage::OnChanged(SettingKey setting) {
    if (setting == SettingKey::InputSlider) services_.AppState.ReapplyControlScheme();
    if (setting == SettingKey::InputOption) promptStyle_.Fire(Settings().GetInt(setting));
}

void ControlsSettingsPage::showPrompts() {
    const DevicePromptSet* prompts = services_.AppState.GetPromptSet(GamepadFamily::XInput);
    const auto family = prompts ? enumNames(GamepadFamily{}).at(size_t(prompts->Family)) : "no known gamepad";
    Log::info("the controls page shows the buttons of " + std::string(family));
    View->ConfirmButton().SetPrompts(prompts);
}

void ControlsSettingsPage::revert() {
    if (!IsOpen() || services_.AppState.CurrentAppState() != AppStateId::MainMenu) return;
    for (const SettingRow& row : View->Rows())
        if (row.Slider && row.Slider->isSelected()) row.Show(opened_);
}
