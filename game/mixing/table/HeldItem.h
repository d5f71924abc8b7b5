#pragma once

#include "engine/core/Math.h"
#include "game/config/GameEnums.h"

#include <optional>

// What leaves a neck while it pours.
struct PourFlow {
    engine::Vec3 From;
    engine::Color Colour;
};

// What the player carries over the mixing table: a bottle, or the glass itself. Whoever lies below it says when it
// pours.
class HeldItem {
  public:
    virtual ~HeldItem() = default;
    virtual std::optional<IngredientCategory> Ingredient() const = 0; // of a bottle
    virtual engine::Vec3 PourPoint() const = 0;
    virtual bool IsGlass() const = 0;
    virtual bool IsEmpty() const = 0;
    virtual void SetPourDistance(float distance) = 0; // to where the glass can be emptied
    virtual void ReachOver(float x) = 0;              // it pours there, near its pour point
    virtual void StartPouring() = 0;
    virtual void StopPouring() = 0;
    virtual std::optional<PourFlow> Flow() const = 0; // nothing until it has tilted far enough
    virtual void PutDown() = 0;
};
