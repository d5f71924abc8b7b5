#include "game/audio/SoundEmitter.h"

#include "game/config/SoundBank.h"

void ControlSoundView::Init(IAudioEventTracker& tracker) {
    focus_.emplace(tracker, SoundBank::instance().UiFocus);
    use_.emplace(tracker, SoundBank::instance().UiClick);
    used_ = listenToControl();
}

bool ControlSoundView::isUsable() const {
    const auto* control = get<Selectable>();
    return enabled() && control && control->interactable();
}

void ControlSoundView::PlayFocus() {
    if (focus_ && isUsable()) focus_->Play();
}

void ControlSoundView::PlayUse() {
    if (use_ && isUsable()) use_->Play();
}

Subscription SoundEmitterView::listenToControl() {
    return Ref<Button>(get<Button>())->onClick.on([this] { PlayUse(); });
}

Subscription ToggleSoundEmitterView::listenToControl() {
    return Ref<Toggle>(get<Toggle>())->onChanged.on([this](bool) { PlayUse(); });
}
