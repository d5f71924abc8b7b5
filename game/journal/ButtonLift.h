#pragma once

#include "engine/anim/Tweens.h"
#include "engine/ui/Selectable.h"

using namespace engine;

// Raises the first child of its button for as long as that can't be pressed: the bookmark of the open page.
class ButtonLift : public Component {
  public:
    // Keeps it raised whether the button can be pressed or not, from the next refresh on.
    void Lock() { isLocked_ = true; }
    void Unlock() { isLocked_ = false; }

    void Refresh() {
        wasPressable_ = get<Button>()->interactable();
        tween_.cancel();
        tween_ = Tweens::moveLocalY(object().child(0), isLocked_ || !wasPressable_ ? restY_ + lift_ : restY_, duration_)
                     .ease(Ease::OutCubic);
    }
    void SnapRaised() {
        Transform& child = object().child(0).transform();
        const Vec3 place = child.localPosition();
        child.setLocalPosition({place.x, restY_ + lift_, place.z});
    }

  protected:
    void awake() override { restY_ = object().child(0).transform().localPosition().y; }
    void update() override {
        if (get<Button>()->interactable() != wasPressable_) Refresh();
    }

  private:
    float duration_ = 0.1f, lift_ = 0;
    float restY_ = 0;
    bool isLocked_ = false, wasPressable_ = true;
    Tween tween_;

  public:
    static constexpr auto kFields = fields<&ButtonLift::duration_, &ButtonLift::lift_>();
    static constexpr auto kMethods =
        std::tuple{method("Lock", &ButtonLift::Lock), method("Unlock", &ButtonLift::Unlock),
                   method("Refresh", &ButtonLift::Refresh), method("SnapRaised", &ButtonLift::SnapRaised)};
};
