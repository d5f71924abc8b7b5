#pragma once

#include "engine/core/Math.h"

#include <string>

// Somebody who is in the room.
class ISceneCharacter {
  public:
    virtual ~ISceneCharacter() = default;
    virtual const std::string& Id() const = 0; // readable when the character has left
    virtual engine::Vec3 Position() const = 0;
};
