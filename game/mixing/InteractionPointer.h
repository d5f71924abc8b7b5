#pragma once

#include "engine/anim/Tweens.h"
#include "framework/Presenter.h"
#include "framework/SharedValue.h"
#include "game/input/IAppStateService.h"
#include "game/mixing/IInteractable.h"
#include "game/signals/MenuSignals.h"
#include "game/signals/MixingSignals.h"

#include <span>

class ISaveService;

// The cone before the stick in which the focus looks for its next place.
struct FocusCone {
    float Angle = 90;      // degrees, from edge to edge
    float AngleWeight = 1; // how much farther away things at its edge count
    static constexpr auto kFields = fields<&FocusCone::Angle, &FocusCone::AngleWeight>();
};
// Position of the nearest thing in that direction, of equal ones the first; -1 when there is none.
int FindFocusTarget(Vec2 direction, std::span<const Vec2> offsets, const FocusCone& cone);

class InteractionPointerView : public FrameworkBehaviour {
  public:
    Signal<Vec2> StickMoved; // every frame
    FocusCone Cone;
    float RepeatDelay = 0.25f;                       // seconds between two steps of the focus
    float MinimumHeight = -100, MaximumHeight = 100; // world y that carried things do not leave
    float CarryHeight = -100;                        // that they rise to when they are taken

    static constexpr auto kFields =
        fields<FrameworkBehaviour, &InteractionPointerView::Cone, &InteractionPointerView::RepeatDelay,
               &InteractionPointerView::MinimumHeight, &InteractionPointerView::MaximumHeight,
               &InteractionPointerView::CarryHeight>();

  protected:
    void awake() override;
    void update() override;

  private:
    Subscription taps_;
    Vec2 tapped_; // since the last frame, however briefly
};

// What the mouse does at the mixing table, for players with a gamepad: one thing has the focus, the stick moves the
// focus on or carries the thing.
class InteractionPointer : public Presenter<InteractionPointerView> {
  public:
    InteractionPointer(SharedList<IInteractable>& interactables, IAppStateService& appState, ISaveService& saves,
                       sig::OrderAdvanceSignal& orderAdvance, sig::PropOpenedSignal& propOpened,
                       sig::BlockActionButtonSignal& pickedUp, sig::UnblockActionButtonSignal& putDown,
                       sig::HintKeySignal& hintKey);
    void Initialize() override;

  private:
    using Item = std::shared_ptr<IInteractable>;
    Item focused() const; // null when there is none
    void onStick(Vec2 stick);
    void moveFocus(IInteractable& from, Vec2 stick);
    void carry(IInteractable& held, Vec2 stick);
    void onToggle();
    void onConfirm();
    void putDown(const Item& held);
    void resetAll();

    SharedList<IInteractable>& interactables_;
    IAppStateService& appState_;
    ISaveService& saves_;
    sig::OrderAdvanceSignal& orderAdvance_;
    sig::PropOpenedSignal& propOpened_;
    sig::BlockActionButtonSignal& pickedUp_;
    sig::UnblockActionButtonSignal& putDown_;
    sig::HintKeySignal& hintKey_;
    Tween rise_;
    bool hintsAtHeld_ = false; // the hints are those of a full hand
    float pace_ = 0;           // 0..1: what is carried gets going by and by
    float nextFocusMove_ = 0;  // the time before which the focus stays
    Vec2 pushed_;              // that way it went, as long as the stick has not come to rest
};

void PutEverythingDown(SharedList<IInteractable>& things);
