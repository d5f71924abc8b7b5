#pragma once

#include "engine/anim/Tweens.h"
#include "engine/render/Renderer.h"
#include "framework/Presenter.h"
#include "framework/SharedValue.h"
#include "game/mixing/table/HeldItem.h"
#include "game/mixing/table/TableThing.h"

// Light on a place where what is carried can be used or put down.
class PickupHintView : public FrameworkBehaviour {
  public:
    bool ForGlass = false; // else for bottles
    void SetShown(bool shown);

  protected:
    void update() override;

  private:
    Ref<SpriteRenderer> light_;
    float brightness_ = 0.8f;
    float shown_ = 0;
    bool isShown_ = false;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &PickupHintView::ForGlass, &PickupHintView::light_, &PickupHintView::brightness_>();
};

class PickupHintPresenter : public Presenter<PickupHintView> {
  public:
    explicit PickupHintPresenter(SharedValue<HeldItem>& held) : held_(held) {}
    void Initialize() override;

  private:
    SharedValue<HeldItem>& held_;
};
