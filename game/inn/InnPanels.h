#pragma once

#include "engine/anim/Tweens.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Pointer.h"
#include "framework/ButtonSignal.h"
#include "framework/Presenter.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/InnSignals.h"
#include "game/signals/ScreenSignals.h"

class IAppStateService;

// Something to read that the story shows when one of its notes is completed. Everything else waits until it is put
// away.
class TimedNoticeView : public FrameworkBehaviour {
  public:
    ButtonSignal Clicked;
    std::string NoticeKey;
    float MinimumDisplayTime = 3; // seconds, so that nobody dismisses it by accident

    static constexpr auto kFields = fields<FrameworkBehaviour, &TimedNoticeView::Clicked, &TimedNoticeView::NoticeKey,
                                           &TimedNoticeView::MinimumDisplayTime>();
};

class TimedNoticePresenter : public Presenter<TimedNoticeView> {
  public:
    TimedNoticePresenter(sig::ActivateSpriteSignal& requested, sig::NoticeFinished& closed, IAppStateService& appState,
                         sig::FastForwardStopped& stopped)
        : requested_(requested), closed_(closed), appState_(appState), stopped_(stopped) {}
    void Initialize() override;

  private:
    void open();
    void tryClose();

    sig::ActivateSpriteSignal& requested_;
    sig::NoticeFinished& closed_;
    IAppStateService& appState_;
    sig::FastForwardStopped& stopped_;
    bool isOpen_ = false;
    float openedAt_ = 0;
};

// Controls that rest while a menu or the journal lies on top of the room.
class StateGatedPanelView : public FrameworkBehaviour {
  public:
    void SetInteractable(bool interactable) { object().get<CanvasGroup>()->interactable = interactable; }
    static constexpr auto kFields = fields<FrameworkBehaviour>();
};

class StateGatedPanelPresenter : public Presenter<StateGatedPanelView> {
  public:
    explicit StateGatedPanelPresenter(sig::AppStateChangedSignal& state) : state_(state) {}
    void Initialize() override {
        Subscriptions +=
            state_.AddListener([this](AppStateId state) { View->SetInteractable(state == AppStateId::Inn); });
    }

  private:
    sig::AppStateChangedSignal& state_;
};

// Slides in from the lower right, and grows a little under the pointer.
class SlidingPanelView : public FrameworkBehaviour, public PointerHandler {
  public:
    EventSignal Clicked;

    void Setup();
    void SlideIn();
    void SlideOut();
    void HideAtOnce();

    void onPointerEnter(const PointerEvent&) override { panel_->setLocalScale({1.1f, 1.1f, 1}); }
    void onPointerExit(const PointerEvent&) override { panel_->setLocalScale({1, 1, 1}); }
    void onPointerClick(const PointerEvent&) override { Clicked.Fire(); }

  private:
    Tween slideTo(Vec3 place, Ease ease);

    Ref<RectTransform> panel_;
    float tweenDuration_ = 0.5f; // seconds
    Vec3 shown_, hidden_;
    Tween slide_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &SlidingPanelView::panel_, &SlidingPanelView::tweenDuration_>();
};

class SlidingPanelPresenter : public Presenter<SlidingPanelView> {
  public:
    explicit SlidingPanelPresenter(sig::FramingSignal& shown) : shown_(shown) {}
    void Initialize() override;

  private:
    sig::FramingSignal& shown_;
};
