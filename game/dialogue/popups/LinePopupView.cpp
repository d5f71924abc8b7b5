/*
 * Sizes, places and fades one speech bubble and tells its typewriter when to run. ShowText lays
 * out the words first, then fades in, and typing starts when the fade is done; Hide fades out and
 * stops the typing at the end. Both use the one tween in fade_ and cancel it before they set a new
 * state, while isBusy_ stays true from the start of a fade to its callback.
 */
#include "game/dialogue/popups/LinePopupView.h"

#include "game/config/GameConfig.h"

void WorldAnchoredPopupView::Setup() {
    fade_.cancel();
    group_->alpha = 0;
    isBusy_ = false;
    object().setActive(false);
}

// The instant way skips the fade but still starts typing before finishing it, so the whole text
// stands there at once.
void WorldAnchoredPopupView::ShowText(const std::string& text, float pace, bool instant) {
    fade_.cancel();
    object().setActive(true);
    continueIndicator_->setActive(false);
    fitBubble(text);
    typewriter_->ShowText(text, pace);
    if (instant) {
        isBusy_ = false;
        group_->alpha = 1;
        typewriter_->StartTyping();
        return typewriter_->FinishTyping();
    }
    isBusy_ = true;
    fade_ = Tweens::alpha(*group_, 1, GameConfig::instance().PopupFadeTime).ease(Ease::OutCubic).onDone([this] {
        isBusy_ = false;
        typewriter_->StartTyping();
    });
}

void WorldAnchoredPopupView::Hide(bool instant) {
    fade_.cancel();
    const auto hidden = [this] {
        isBusy_ = false;
        typewriter_->StopTyping();
        object().setActive(false);
    };
    // A bubble that isn't active has nothing to fade, so it takes the instant way too.
    if (instant || !IsActive()) {
        group_->alpha = 0;
        return hidden();
    }
    isBusy_ = true;
    fade_ = Tweens::alpha(*group_, 0, GameConfig::instance().PopupFadeTime).ease(Ease::InCubic).onDone(hidden);
}

// The width is set before the text because the measured height depends on where the lines wrap.
// With a height of 200 and room for 150 the pivot becomes 0.25: 150 go above the position and 50
// below. With room enough it is 0.
void WorldAnchoredPopupView::fitBubble(const std::string& text) {
    textLabel_->rect().setSize({bubble_->size().x - 2 * marginX_, textLabel_->rect().size().y});
    textLabel_->setText(text);
    const float height = textLabel_->measured().y + marginTop_ + marginBottom_;
    bubble_->setSize({bubble_->size().x, height});
    const Rect screen = bubble_->parent()->asRect()->screenBounds();
    const float room = screen.y + screen.height - ceiling_ - bubble_->position().y;
    bubble_->pivot.y = std::max(0.0f, 1 - room / height); // grows upwards, and down when there is no more room
}

// On a screen from 0 to 1000 with edge 24, a bubble 400 wide may stand between 224 and 776. A
// speaker at 900 puts it at 776 and the tail 124 to the right, within the reach of 152. The inner
// max keeps the clamp bounds in order when the bubble is wider than the screen.
void WorldAnchoredPopupView::MoveOver(Vec2 speaker) {
    if (!tail_) return;
    const float half = bubble_->size().x / 2;
    const Rect screen = bubble_->parent()->asRect()->screenBounds();
    const float left = screen.x + edge_ + half, right = screen.x + screen.width - edge_ - half;
    const float place = std::clamp(speaker.x, left, std::max(left, right));
    const Vec3 bubble = bubble_->position();
    bubble_->setPosition({place, bubble.y, bubble.z});
    const float reach = half - marginX_; // the corners are round
    tail_->setAnchoredPosition({std::clamp(speaker.x - place, -reach, reach), tail_->anchoredPosition().y});
    tail_->setSize({tail_->size().x, std::max(tailLength_, tail_->position().y - speaker.y)});
}

// One object is made for each key and kept, hidden, for the next line of that speaker. Without a
// prefab the former one is just hidden.
void WorldAnchoredPopupView::ShowSpeakerObject(const std::string& key, const Prefab* prefab) {
    if (speakerObject_) speakerObject_->setActive(false);
    if (!prefab) return;
    Ref<GameObject>& known = speakerObjects_[key];
    if (!known) known = &Assets::instantiate(*prefab, speakerObjectParent_.get());
    known->setActive(true);
    speakerObject_ = known;
}

void WorldAnchoredPopupView::SetName(const std::string& name) { nameLabel_->setText(name); }

void WorldAnchoredPopupView::SetNameColor(Color color) { nameLabel_->setColor(color); }

void WorldAnchoredPopupView::SetFontSize(int size, int step) {
    typewriter_->SetFontSize(size);
    nameLabel_->fontSize = float(size) * 0.8f;
    // Steps outside the list take the nearest width: with three widths, -1 gives the first and 5
    // the last. An empty list must be left out, as its size minus one would wrap around.
    if (!widths_.empty())
        bubble_->setSize({widths_[std::clamp<size_t>(std::max(step, 0), 0, widths_.size() - 1)], bubble_->size().y});
}
