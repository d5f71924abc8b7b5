#include "game/controls/SoundButtonView.h"

#include "game/config/SoundBank.h"

void SoundButtonView::awake() {
    button_ = get<Button>();
    click_ = button_->onClick.on([this] { onClicked(); });
}

void SoundButtonView::SetupSounds(IAudioEventTracker& tracker, bool highlightOnly) {
    highlightSound_.emplace(tracker, SoundBank::instance().UiFocus);
    clickSound_.reset();
    if (!highlightOnly) clickSound_.emplace(tracker, SoundBank::instance().UiClick);
}

// A listener that hides the button does not silence it.
void SoundButtonView::onClicked() {
    Clicked.Fire();
    if (clickSound_) clickSound_->Play();
}

void SoundButtonView::PlayHighlightSound() {
    if (highlightSound_) highlightSound_->Play();
}

void SoundButtonView::Enable() {
    Show();
    label_->setEnabled(true);
    if (decoration_) decoration_->setEnabled(true);
}

void SoundButtonView::Disable() {
    label_->setEnabled(false);
    if (decoration_) decoration_->setEnabled(false);
    Hide();
}
