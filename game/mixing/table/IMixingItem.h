#pragma once

#include "engine/core/Transform.h"

#include <string>

// Something from the shelf that can stand under a drink.
class IMixingItem {
  public:
    virtual ~IMixingItem() = default;
    virtual const std::string& Key() const = 0;
    virtual engine::Vec3 Position() const = 0;
    virtual void PlaceUnder(engine::Transform& place) = 0;
    virtual void ReturnHome() = 0;
};
