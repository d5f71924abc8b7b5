/*
 * Turns pointer events on the bell into a light and a signal: hovering switches the light, and a
 * click fires Clicked without deciding whether it counts. SetReady shows its state at once, while
 * SetOffered leaves a flag behind. The presenter is built around this view with the signals, the
 * service and the held value it works on, and keeps its own blocked flag and click filter beside
 * them.
 */
#pragma once

#include "engine/anim/Tweens.h"
#include "engine/core/Transform.h"
#include "engine/ui/Pointer.h"
#include "framework/Presenter.h"
#include "framework/SharedValue.h"
#include "game/audio/SoundView.h"
#include "game/input/DoubleClickFilter.h"
#include "game/input/IAppStateService.h"
#include "game/mixing/table/HeldItem.h"
#include "game/signals/MixingSignals.h"

// The bell that calls the guest to the drink.
class ActionButtonView : public FrameworkBehaviour, public PointerHandler {
  public:
    EventSignal Clicked;
    void Ring();
    // Stores the flag and touches nothing on screen, so words_ need not be bound yet; SetReady
    // does need ready_.
    void SetOffered(bool offered) { isOffered_ = offered; } // in words, beside it
    void SetReady(bool ready) { ready_->setActive(ready); } // the glass holds a drink with a name

    void onPointerEnter(const PointerEvent&) override { light_->setActive(true); }
    void onPointerExit(const PointerEvent&) override { light_->setActive(false); }
    void onPointerClick(const PointerEvent&) override { Clicked.Fire(); }

  protected:
    void update() override;

  private:
    Ref<Transform> bell_;
    Ref<GameObject> light_, ready_;
    Ref<CanvasGroup> words_;
    Ref<SoundView> sound_;
    bool isOffered_ = true;
    Tween swing_;

  public:
    // swing_ and isOffered_ are not in the list: they are state of the running view.
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &ActionButtonView::bell_, &ActionButtonView::light_, &ActionButtonView::ready_,
               &ActionButtonView::words_, &ActionButtonView::sound_>();
};

class ActionButtonPresenter : public Presenter<ActionButtonView> {
  public:
    // All of these are kept as references, so whatever owns the signals, the service and the held
    // value must outlive the presenter.
    ActionButtonPresenter(sig::ActionButtonPressedSignal& pressed, IAppStateService& appState,
                          sig::BlockActionButtonSignal& block, sig::UnblockActionButtonSignal& unblock,
                          sig::RecipeMatchedSignal& matched, sig::NoRecipeMatchedSignal& notMatched,
                          SharedValue<HeldItem>& held)
        : pressed_(pressed), appState_(appState), block_(block), unblock_(unblock), matched_(matched),
          notMatched_(notMatched), held_(held) {}
    void Initialize() override;

  private:
    void press();
    sig::ActionButtonPressedSignal& pressed_;
    IAppStateService& appState_;
    sig::BlockActionButtonSignal& block_;
    sig::UnblockActionButtonSignal& unblock_;
    sig::RecipeMatchedSignal& matched_;
    sig::NoRecipeMatchedSignal& notMatched_;
    SharedValue<HeldItem>& held_;
    bool isBlocked_ = false; // something is carried
    DoubleClickFilter press_;
};
