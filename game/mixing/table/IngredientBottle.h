/*
 * The view of a bottle holds its tilt, its slot and its sound, while the presenter joins it to
 * held_ and the signals. Through HeldItem the glass drives it without knowing its type:
 * StartPouring() and ReachOver() go in, PourPoint() and Flow() come out. Setup() has to run before
 * SetPouring() or a pour, since it creates the sound that they use.
 */
#pragma once

#include "game/mixing/table/BottleLiquid.h"
#include "game/mixing/table/HeldItem.h"
#include "game/mixing/table/TableThing.h"
#include "game/signals/MixingSignals.h"

#include <limits>

// A bottle in the rack. It tilts over its neck, so that it pours where the hand is.
class IngredientBottleView : public TableThingView {
  public:
    IngredientCategory Ingredient{};

    void Setup(IAudioEventTracker& tracker) override;
    void SetPouring(bool pouring);
    // Stored relative to the bottle's position at the time of the call, so it must be renewed
    // while the hand moves.
    void ReachOver(float x) { reach_ = x - transform().position().x; }
    std::optional<Vec3> Mouth() const; // once something runs out

  protected:
    void update() override;
    void land() override;

  private:
    Ref<BottleLiquid> liquid_;
    // Without one, the bottle is neither reparented nor laid on its side.
    Ref<Transform> slot_; // it lies in there until it is taken; may be empty
    Vec2 neck_{0, 1.28f};
    float pourAngle_ = -112, tiltSeconds_ = 0.3f;
    // Drops the tilt to 0 in one frame, which also skips the half-tilted wait.
    bool instantTiltBack_ = false;
    float tilt_ = 0;  // 0..1
    float lying_ = 1; // 0..1, in its slot
    float reach_ = 0; // from the hand to where it pours
    bool isPouring_ = false;
    // Starts infinitely far away, so that a bottle that has not poured yet doesn't wait half
    // tilted.
    Vec3 pouredAt_{std::numeric_limits<float>::infinity(), 0}; // when it stopped
    std::optional<AudioEvent> pourSound_;

  public:
    static constexpr auto kFields =
        fields<TableThingView, &IngredientBottleView::Ingredient, &IngredientBottleView::liquid_,
               &IngredientBottleView::slot_, &IngredientBottleView::neck_, &IngredientBottleView::pourAngle_,
               &IngredientBottleView::tiltSeconds_, &IngredientBottleView::instantTiltBack_>();
};

// Ties one bottle to the shared held_ and announces hovering, taking, releasing and the end of a
// pour.
class IngredientBottlePresenter : public TableThingPresenter<IngredientBottleView>, public HeldItem {
  public:
    IngredientBottlePresenter(IAudioEventTracker& tracker, SharedList<IInteractable>& things,
                              IAppStateService& appState, SharedValue<HeldItem>& held,
                              sig::IngredientHoveredSignal& hovered, sig::IngredientHoverEndedSignal& hoverEnded,
                              sig::ItemTakenSignal& taken, sig::ItemReleasedSignal& released,
                              sig::PourStoppedSignal& pourStopped)
        : TableThingPresenter(tracker, things, appState), held_(held), hovered_(hovered), hoverEnded_(hoverEnded),
          taken_(taken), released_(released), pourStopped_(pourStopped) {}

    void PickUp() override;
    void PutDown() override;

    std::optional<IngredientCategory> Ingredient() const override { return View->Ingredient; }
    Vec3 PourPoint() const override { return View->transform().position(); }
    bool IsGlass() const override { return false; }
    // A bottle has no level to run down, so it can pour without end.
    bool IsEmpty() const override { return false; }
    // This distance matters to the glass alone.
    void SetPourDistance(float) override {}
    void ReachOver(float x) override { View->ReachOver(x); }
    // May be called on every tick; setting the same wish again has no effect.
    void StartPouring() override { View->SetPouring(true); }
    void StopPouring() override;
    std::optional<PourFlow> Flow() const override;

  protected:
    void OnPointedAt(bool pointedAt) override;
    void OnDispose() override;

  private:
    SharedValue<HeldItem>& held_;
    sig::IngredientHoveredSignal& hovered_;
    sig::IngredientHoverEndedSignal& hoverEnded_;
    sig::ItemTakenSignal& taken_;
    sig::ItemReleasedSignal& released_;
    sig::PourStoppedSignal& pourStopped_;
};
