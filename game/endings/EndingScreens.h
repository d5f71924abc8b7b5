#pragma once

#include "engine/anim/Animator.h"
#include "framework/SharedValue.h"
#include "game/endings/AttachedPanel.h"
#include "game/inn/AnimatedCharacter.h"
#include "game/signals/MenuSignals.h"

struct OutcomeFlags;

// How the story ends: one of three pictures, and its last words.
class FlagScreenView : public AttachedPanelView {
  public:
    EventSignal AnimationDone;

    void SetFlags(const OutcomeFlags& flags);
    void UseAlternateLayout() {
        panel_ = alternatePanel_;
        applyImageStyles_ = true;
    }
    void RaiseAnimationDone() { AnimationDone.Fire(); }          // called by the animation
    void DisableAnimator() { flagAnimator_->setEnabled(false); } // holds its picture

  private:
    Ref<Animator> flagAnimator_;
    RisingPanel alternatePanel_;

  public:
    static constexpr auto kFields =
        fields<AttachedPanelView, &FlagScreenView::flagAnimator_, &FlagScreenView::alternatePanel_>();
    static constexpr auto kMethods = std::tuple{method("RaiseAnimationDone", &FlagScreenView::RaiseAnimationDone),
                                                method("DisableAnimator", &FlagScreenView::DisableAnimator)};
};

class FlagScreenPresenter : public ScreenPresenter<FlagScreenView> {
  public:
    FlagScreenPresenter(sig::ScreenSignal& screens, IAppStateService& appState, SharedValue<OutcomeFlags>& flags,
                        sig::HintKeySignal& hints, IAudioEventTracker& tracker)
        : ScreenPresenter(screens, appState, tracker), flags_(flags), hints_(hints) {}
    void Initialize() override;

  private:
    SharedValue<OutcomeFlags>& flags_;
    sig::HintKeySignal& hints_;
};

// A guest in such a picture breathes and looks about, as in the inn; nothing more is asked of them.
struct PicturedGuest : Presenter<AnimatedCharacterView> {
    void Initialize() override {}
};

// How the second story ends. Nobody needs to close it.
class TimedScreenView : public AttachedPanelView {
  public:
    float CloseDelay = 0; // seconds after the last word has come up
    static constexpr auto kFields = fields<AttachedPanelView, &TimedScreenView::CloseDelay>();
};

class TimedScreenPresenter : public ScreenPresenter<TimedScreenView> {
  public:
    using ScreenPresenter::ScreenPresenter;
    void Initialize() override;
};
