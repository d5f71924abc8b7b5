/*
 * Pairs a prop that knows from its animator whether it is shut with a presenter that decides
 * whether it may open. A click travels from the view to the presenter and back as Open(). No
 * separate flag for open or shut is kept, so the animator's state is what counts.
 */
#pragma once

#include "engine/anim/Animator.h"
#include "engine/ui/Pointer.h"
#include "framework/AudioEvent.h"
#include "framework/Presenter.h"
#include "game/signals/MixingSignals.h"

#include <optional>

// Something on the table that opens for a while, with a sound of its own.
class OpenablePropView : public FrameworkBehaviour, public PointerHandler {
  public:
    EventSignal Clicked; // while it is shut

    void Setup(IAudioEventTracker& tracker);
    void Open();
    void Shut();

    // Decided on entering and not again while the pointer rests there, which is why Open() puts
    // the light out itself.
    void onPointerEnter(const PointerEvent&) override { light_->setActive(isShut()); }
    void onPointerExit(const PointerEvent&) override { light_->setActive(false); }
    void onPointerClick(const PointerEvent&) override {
        if (isShut()) Clicked.Fire();
    }

  private:
    bool isShut() const { return animator_->isIn(shutState_); }

    Ref<Animator> animator_;
    // Has to match the state's name in the animator: Shut() plays it and isShut() compares with
    // it.
    std::string shutState_;
    Ref<GameObject> light_; // while it can be opened
    // Empty until Setup(), which must come before Open() and Shut().
    std::optional<AudioEvent> sound_;

  public:
    static constexpr auto kFields = fields<FrameworkBehaviour, &OpenablePropView::animator_,
                                           &OpenablePropView::shutState_, &OpenablePropView::light_>();
};

class OpenablePropPresenter : public Presenter<OpenablePropView> {
  public:
    OpenablePropPresenter(IAudioEventTracker& tracker, sig::PropOpenedSignal& opened, sig::PropResetSignal& reset,
                          sig::BlockActionButtonSignal& block, sig::UnblockActionButtonSignal& unblock)
        : tracker_(tracker), opened_(opened), reset_(reset), block_(block), unblock_(unblock) {}
    void Initialize() override;

  private:
    void open();
    IAudioEventTracker& tracker_;
    sig::PropOpenedSignal& opened_;
    sig::PropResetSignal& reset_;
    sig::BlockActionButtonSignal& block_;
    sig::UnblockActionButtonSignal& unblock_;
    bool isBlocked_ = false; // something is carried
};
