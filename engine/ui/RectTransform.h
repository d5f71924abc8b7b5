#pragma once

#include "engine/core/Fields.h"
#include "engine/core/Transform.h"

#include <array>

namespace engine {

// Place of a UI object: anchors are fractions of the parent, everything else logical pixels. Its world position is its
// place on the screen.
class RectTransform : public Transform {
  public:
    Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
    Vec2 anchoredPosition() const { return anchoredPosition_; } // of the pivot, from the anchors' same point
    Vec2 size() const;
    void setAnchoredPosition(Vec2 position) { anchoredPosition_ = position; }
    void setSize(Vec2 size);
    Rect rect() const;                        // around the pivot, in local pixels
    std::array<Vec3, 4> worldCorners() const; // bottom left, top left, top right, bottom right
    std::array<Vec3, 4> worldCorners(Rect local) const;
    Vec2 fractionAt(Vec2 screen) const; // 0..1 from the bottom left while inside; far outside when it has no area
    bool covers(Vec2 screen) const;
    Rect screenBounds() const; // upright, around the corners
    RectTransform* asRect() override { return this; }

  protected:
    void refreshLocalPosition() const override;
    void localPositionChanged() override;

  private:
    Rect parentRect() const;
    Vec2 anchorPoint() const;                     // in the parent's local pixels
    Vec2 anchoredPosition_, sizeDelta_{100, 100}; // size beyond what the anchors span

  public:
    static constexpr auto kFields =
        fieldsOf(field("anchorMin", &RectTransform::anchorMin), field("anchorMax", &RectTransform::anchorMax),
                 field("pivot", &RectTransform::pivot), field("pos", &RectTransform::anchoredPosition_),
                 field("size", &RectTransform::sizeDelta_));
};

}
