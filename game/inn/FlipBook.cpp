#include "game/inn/FlipBook.h"

#include "engine/anim/Tweens.h"
#include "engine/time/Timers.h"

namespace {

constexpr float kFarAway = 5; // times its size

void turnTo(const std::vector<Ref<Transform>>& pages, float degrees) {
    for (const auto& page : pages) {
        const Vec3 angles = page->localEuler();
        page->setLocalEuler({angles.x, degrees, angles.z});
    }
}

}

void FlipBookView::Init() {
    clicks_ += OpenClicked.AddListener([this] { openButton_->object().setActive(false); });
    clicks_ += ActionClicked.AddListener([this] { actionButton_->setInteractable(false); });
    clicks_ += closeButton_->onClick.on([this] { // after CloseClicked, whose listeners find the book open
        closeButton_->setInteractable(false);
        ResetToCover();
    });
}

void FlipBookView::ResetToCover() {
    turnTo(frontPages_, 0);
    turnTo(backPages_, 90);
    tintGraphic_->setColor({0, 0, 0, 1});
    panel_->alpha = 1;
    panel_->transform().setLocalScale({1, 1, 1});
    actionButton_->setInteractable(false);
    showCover(true);
}

void FlipBookView::Open() {
    turnTo(frontPages_, 90);
    turnTo(openPages_, 0);
    for (size_t i = 0; i < revealGroups_.size(); ++i) revealGroups_[i]->alpha = i == 0 ? 1 : 0;
    panel_->alpha = 0;
    panel_->transform().setLocalScale({kFarAway, kFarAway, kFarAway});
    closeButton_->setInteractable(false);
    showCover(false);
}

void FlipBookView::showCover(bool isShut) {
    openButton_->object().setActive(isShut);
    openState_->setActive(!isShut);
    closedState_->setActive(isShut);
}

void FlipBookView::ZoomIn() {
    Show();
    Tweens::scale(panel_->object(), {1, 1, 1}, zoomDuration_).ease(Ease::OutCubic);
    Tweens::alpha(*panel_, 1, zoomDuration_).ease(Ease::OutCubic).onDone([this] { ZoomedIn.Fire(); });
}

void FlipBookView::ZoomOut() {
    Tweens::scale(panel_->object(), {kFarAway, kFarAway, 1}, zoomDuration_).ease(Ease::InCubic);
    Tweens::alpha(*panel_, 0, zoomDuration_).ease(Ease::InCubic).onDone([this] {
        Hide();
        ZoomedOut.Fire();
    });
}

void FlipBookView::turn(const Pages& away, const Pages& here, EventSignal& turned) {
    const float half = turnDuration_ / 2;
    for (const auto& page : away) Tweens::rotateY(page->object(), 90, half).ease(Ease::InCubic);
    for (const auto& page : here) Tweens::rotateY(page->object(), 0, half).ease(Ease::OutCubic).delay(half);
    after(turnDuration_, [&turned] { turned.Fire(); }).tieTo(*this);
}

void FlipBookView::TintCover() {
    Tweens::color(*tintGraphic_, tintColor_, tintDuration_).ease(Ease::OutCubic).onDone([this] {
        TintFinished.Fire();
    });
}

void FlipBookView::revealFrom(size_t group) {
    if (group >= revealGroups_.size()) return RevealFinished.Fire();
    Tweens::alpha(*revealGroups_[group], 1, revealFadeDuration_)
        .ease(Ease::InCubic)
        .delay(revealDelay_)
        .onDone([this, group] { revealFrom(group + 1); });
}

void FlipBookView::SetTexts(std::string first, std::string second, std::string third,
                            const std::vector<std::string>& lines) {
    texts_[0]->setText(std::move(first));
    texts_[1]->setText(std::move(second));
    texts_[2]->setText(std::move(third));
    for (size_t i = 0; i < lines_.size(); ++i) {
        lines_[i]->setActive(i < lines.size());
        if (i < lines.size()) lines_[i]->getInChildren<Label>()->setText(lines[i]);
    }
}
