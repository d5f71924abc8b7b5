#pragma once

#include "engine/render/Renderer.h"
#include "framework/Presenter.h"
#include "framework/SharedValue.h"
#include "game/mixing/table/HeldItem.h"
#include "game/signals/MixingSignals.h"

// A place on the table, by what can be done there with the thing in the player's hand.
enum class PlaceToPut { Mixing, PouringOut, Rack, Any };
constexpr auto enumNames(PlaceToPut) {
    return std::to_array<std::string_view>({"Mixing", "PouringOut", "Rack", "Any"});
}

// Light on such a place while it is of use.
class PickupHintView : public FrameworkBehaviour {
  public:
    PlaceToPut Place{};
    IngredientCategory Ingredient{}; // of the bottle that belongs there, in the rack
    void SetShown(bool shown) { isShown_ = shown; }

  protected:
    void update() override;

  private:
    Ref<SpriteRenderer> light_;
    float brightness_ = 0.8f;
    float shown_ = 0;
    bool isShown_ = false;

  public:
    static constexpr auto kFields = fields<FrameworkBehaviour, &PickupHintView::Place, &PickupHintView::Ingredient,
                                           &PickupHintView::light_, &PickupHintView::brightness_>();
};

class PickupHintPresenter : public Presenter<PickupHintView> {
  public:
    PickupHintPresenter(SharedValue<HeldItem>& held, sig::GlassCatchesSignal& glassCatches)
        : held_(held), glassCatches_(glassCatches) {}
    void Initialize() override;

  private:
    bool isOfUse() const;
    SharedValue<HeldItem>& held_;
    sig::GlassCatchesSignal& glassCatches_;
};
