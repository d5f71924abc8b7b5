/*
 * Flips a saved menu option when two inputs are held together long enough. Each press or release
 * updates its own flag; the second press starts a timer, and releasing either one ends it. When
 * the time is up, the option is changed, saved, shown and heard.
 */
#include "game/title/HoldToggle.h"

#include "engine/time/Timers.h"
#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/config/SoundBank.h"
#include "game/persistence/ISaveService.h"

void HoldTogglePresenter::Initialize() {
    View->ShowState(saves_.Settings().GetInt(SettingKey::MenuOption));
    sound_.emplace(tracker_, SoundBank::instance().ToggleEvent);
    // `button` refers to one of the presenter's two flags, so the handlers may keep the reference
    // after this call.
    const auto watch = [this](InputAction& action, bool& button) {
        Subscriptions += action.performed.on([this, &button](InputAction&) { onPressed(button); });
        Subscriptions += action.canceled.on([this, &button](InputAction&) { onReleased(button); });
    };
    const GameInputActions& input = GameConfig::instance().InputActions();
    watch(input[DefaultActions::HoldLeft], leftHeld_);
    watch(input[DefaultActions::HoldRight], rightHeld_);
}

void HoldTogglePresenter::onPressed(bool& button) {
    button = true;
    // The order of the presses doesn't matter, as the time counts from the later one.
    if (leftHeld_ && rightHeld_) hold_ = after(GameConfig::instance().ToggleHoldSeconds, [this] { toggle(); });
}

void HoldTogglePresenter::onReleased(bool& button) {
    button = false;
    hold_.end();
}

void HoldTogglePresenter::toggle() {
    // 0 becomes 1 and 1 becomes 0.
    const int option = (saves_.Settings().GetInt(SettingKey::MenuOption) + 1) % 2;
    saves_.Settings().SetInt(SettingKey::MenuOption, option);
    saves_.SaveSettings();
    View->ShowState(option);
    sound_->Play();
}
