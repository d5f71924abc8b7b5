#pragma once

#include "engine/anim/Tweens.h"
#include "engine/ui/Selectable.h"

using namespace engine;

// Raises the first child of its button for as long as that can't be pressed: the bookmark of the open page.
class ButtonLift : public Component {
  protected:
    void awake() override { restY_ = object().child(0).transform().localPosition().y; }
    void update() override {
        const bool isRaised = !get<Button>()->interactable();
        if (std::exchange(isRaised_, isRaised) == isRaised) return;
        tween_.cancel();
        tween_ = Tweens::moveLocalY(object().child(0), restY_ + (isRaised ? lift_ : 0), duration_).ease(Ease::OutCubic);
    }

  private:
    float duration_ = 0.1f, lift_ = 0;
    float restY_ = 0;
    bool isRaised_ = false;
    Tween tween_;

  public:
    static constexpr auto kFields = fields<&ButtonLift::duration_, &ButtonLift::lift_>();
};
