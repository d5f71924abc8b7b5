#pragma once

#include "engine/ui/Graphic.h"

// The part of a board on which pieces of paper lie about. Where one lies is saved as fractions of it, from the bottom
// left, so that it holds on every screen.
class ScatterArea : public engine::Component {
  public:
    engine::Vec2 Size() const { return areaGraphic_->rect().size(); }
    engine::Bounds GetWorldBounds() const;
    engine::Vec3 NormalizedToWorld(engine::Vec2 part) const;
    engine::Vec2 WorldToNormalized(engine::Vec2 world) const; // far outside while the area has no size

  private:
    engine::Ref<engine::Graphic> areaGraphic_;

  public:
    static constexpr auto kFields = engine::fields<&ScatterArea::areaGraphic_>();
};

// The cells of the smallest square grid for so many pieces, row by row from the bottom left: in each a point near its
// middle, as fractions of the whole.
std::vector<engine::Vec2> JitteredGridScatter(int count);

// Of nine places spread over an area, the one that is farthest from all that are taken.
engine::Vec2 EmptiestPlace(const std::vector<engine::Vec2>& taken);

// Whether a saved place can be used: those of pieces that were never placed, or that lay on a larger board, can't.
constexpr bool IsWithinArea(engine::Vec2 part) { return engine::Rect{0, 0, 1, 1}.contains(part); }
