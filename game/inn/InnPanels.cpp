#include "game/inn/InnPanels.h"

#include "engine/time/Timers.h"
#include "game/input/IAppStateService.h"
#include "game/input/InputMapSteps.h"

void TimedNoticePresenter::Initialize() {
    View->Hide();
    Subscriptions += requested_.AddListener([this](const std::string& key, bool shown) {
        if (shown && key == View->NoticeKey) open();
    });
    Subscriptions += appState_.AnyButtonPressed().AddListener([this] { tryClose(); });
    Subscriptions += View->Clicked.AddListener([this] { tryClose(); });
}

void TimedNoticePresenter::open() {
    stopped_.Fire(); // nothing is read on unseen behind it
    appState_.DisableAllMaps();
    View->Show();
    isOpen_ = true;
    openedAt_ = Time::time();
}

void TimedNoticePresenter::tryClose() {
    if (!isOpen_ || Time::time() - openedAt_ < View->MinimumDisplayTime) return;
    isOpen_ = false;
    for (InputMapId map : kInnMaps) appState_.EnableMap(map);
    View->Hide();
    closed_.Fire();
}

void SlidingPanelView::Setup() {
    shown_ = panel_->localPosition();
    hidden_ = shown_ + Vec3(panel_->size().x, -panel_->size().y, 0);
}

// Beside a narrow picture on a wide screen there is room in which it would still be seen.
void SlidingPanelView::HideAtOnce() {
    panel_->setLocalPosition(hidden_);
    panel_->object().setActive(false);
}

void SlidingPanelView::SlideIn() {
    panel_->object().setActive(true);
    slideTo(shown_, Ease::OutCubic);
}

void SlidingPanelView::SlideOut() {
    slideTo(hidden_, Ease::InCubic).onDone([this] { panel_->object().setActive(false); });
}

Tween SlidingPanelView::slideTo(Vec3 place, Ease ease) {
    slide_.cancel();
    return slide_ = Tweens::moveLocal(panel_->object(), place, tweenDuration_).ease(ease);
}

void SlidingPanelPresenter::Initialize() {
    View->Setup();
    View->HideAtOnce();
    Subscriptions += shown_.AddListener([this](bool shown) { shown ? View->SlideIn() : View->SlideOut(); });
}
