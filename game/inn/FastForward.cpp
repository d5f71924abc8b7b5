#include "game/inn/FastForward.h"

#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/config/SoundBank.h"
#include "game/persistence/ISaveService.h"
#include "game/things/IArticyCollectionService.h"

void ToggleButtonView::ShowState(bool on) {
    image_->setSprite(on ? onSprite_ : offSprite_);
    showsOn_ = on;
    ReapplySpriteState();
}

void ToggleButtonView::ReapplySpriteState() {
    auto* picture = button_ ? button_->get<Image>() : nullptr;
    if (!picture) return;
    if (!offButton_) {
        offButton_ = picture->sprite();
        offSprites_ = button_->sprites;
    }
    button_->sprites = showsOn_ ? onSprites_ : offSprites_;
    button_->setNormalSprite(showsOn_ ? onSprites_.pressed : offButton_);
}

template <class TView> void FastForwardButton<TView>::playSound(bool on) {
    const SoundBank& sounds = SoundBank::instance();
    sound_.emplace(tracker_, on ? sounds.ToggleOnSound : sounds.ToggleOffSound);
    sound_->Play();
}

void ToggleButtonPresenter::Initialize() {
    View->ShowState(false);
    Subscriptions += skipModeToggled_.AddListener([this] { SwitchOff(); });
    Subscriptions += stopped_.AddListener([this] { SwitchOff(); });
    Subscriptions += View->Clicked.AddListener([this] { Toggle(); });
    Subscriptions +=
        GameConfig::instance().InputActions()[InnActions::AutoAdvance].performed.on([this](InputAction&) { Toggle(); });
}

void SettingToggleButton::Initialize() {
    View->ShowState(false);
    View->SetInteractable(false);
    Subscriptions += autoAdvanceToggled_.AddListener([this] {
        order_.WasSkipping = false; // the player has chosen otherwise since
        SwitchOff();
    });
    Subscriptions += stopped_.AddListener([this] { SwitchOff(); });
    Subscriptions += wasSeen_.AddListener([this](bool seen) { setAvailable(seen); });
    Subscriptions +=
        screens_.AddListener([this](ScreenId next) { order_.WasSkipping = IsOn() && next == ScreenId::DrinkMixing; });
    Subscriptions += visibilityChanged_.AddListener([this](bool visible) { setVisible(visible); });
    Subscriptions += View->Clicked.AddListener([this] { Toggle(); });
    Subscriptions += GameConfig::instance().InputActions()[InnActions::SkipSeen].performed.on([this](InputAction&) {
        if (!blocked_.Value && View->IsActive() && View->IsInteractable()) Toggle();
    });
    setVisible(saves_.Settings().GetBool(SettingKey::ToggleOption));
}

void SettingToggleButton::setVisible(bool visible) {
    if (!visible && IsOn()) SwitchOff();
    visible ? View->Show() : View->Hide();
}

void SettingToggleButton::setAvailable(bool available) {
    View->SetInteractable(available);
    if (!available && IsOn()) stopped_.Fire();
    if (std::exchange(order_.WasSkipping, false) && available && View->IsActive()) SwitchOn();
}
