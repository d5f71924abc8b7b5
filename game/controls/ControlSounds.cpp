#include "game/controls/ControlSounds.h"

#include "game/config/SoundBank.h"
#include "game/controls/OptionSelector.h"

void SelectorSoundView::awake() {
    change_ = get<OptionSelector>()->IndexChanged.AddListener([this](int) { Changed.Fire(); });
}

void SelectorSoundPresenter::Initialize() {
    click_.emplace(tracker_, SoundBank::instance().UiClick);
    Subscriptions += View->Changed.AddListener([this] {
        if (appState_.CurrentInputMode() == InputMode::Gamepad) click_->Play();
    });
}

void SliderSoundView::awake() {
    change_ = get<Slider>()->onChanged.on([this](float) { ValueChanged.Fire(); });
}

void SliderSoundPresenter::Initialize() {
    focus_.emplace(tracker_, SoundBank::instance().UiFocus);
    click_.emplace(tracker_, SoundBank::instance().UiClick);
    const auto usesGamepad = [this] { return appState_.CurrentInputMode() == InputMode::Gamepad; };
    Subscriptions += View->Selected.AddListener([this, usesGamepad] {
        if (usesGamepad()) focus_->Play();
    });
    Subscriptions += View->ValueChanged.AddListener([this, usesGamepad] {
        if (!View->GamepadOnly || usesGamepad()) click_->Play();
    });
}
