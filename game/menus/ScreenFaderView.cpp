#include "game/menus/ScreenFaderView.h"

#include "engine/time/Timers.h"

void ScreenFaderView::Setup() {
    caption_->setText("");
    pendingCaption_.clear();
    group_->alpha = 0;
    group_->object().setActive(false);
}

void ScreenFaderView::ShowQuick() { cover(pendingCaption_, quickDuration_); }

void ScreenFaderView::HideQuick() {
    caption_->setText(std::exchange(pendingCaption_, {}));
    uncover(quickDuration_);
}

void ScreenFaderView::FadeToWhite() {
    tint_->setColor({1, 1, 1, 1});
    cover("", whiteDuration_);
}

void ScreenFaderView::PlayCaptionTransition() {
    coverAndUncover(
        defaultCaption_.text(), [this] { Covered.Fire(); }, nullptr);
}

void ScreenFaderView::PlayTransition(std::string caption, std::function<void()> action, bool runAtOnce) {
    if (runAtOnce) std::exchange(action, nullptr)();
    coverAndUncover(caption, std::move(action), [this] { Finished.Fire(); });
}

void ScreenFaderView::coverAndUncover(const std::string& caption, std::function<void()> whenCovered,
                                      std::function<void()> atEnd) {
    const float half = transitionDuration_ / 2;
    cover(caption, half);
    after(half, [this, half, mine = latest_, whenCovered = std::move(whenCovered)] {
        if (whenCovered) whenCovered();
        if (mine == latest_) uncover(half);
    }).tieTo(*this);
    if (atEnd) after(transitionDuration_, std::move(atEnd)).tieTo(*this);
}

void ScreenFaderView::cover(const std::string& caption, float seconds) {
    ++latest_;
    caption_->setText(caption);
    group_->object().setActive(true);
    fade_.cancel();
    fade_ = Tweens::alpha(*group_, 1, seconds);
}

void ScreenFaderView::uncover(float seconds) {
    ++latest_;
    group_->object().setActive(true);
    fade_.cancel();
    fade_ = Tweens::alpha(*group_, 0, seconds);
    fade_.onDone([this] { group_->object().setActive(false); });
}
