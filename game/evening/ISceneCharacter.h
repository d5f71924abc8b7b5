#pragma once

#include "engine/core/Math.h"

#include <string>

using namespace engine;

// Somebody who is in the room. Whoever keeps one may ask for its id also when the room is gone.
class ISceneCharacter {
  public:
    virtual ~ISceneCharacter() = default;
    virtual const std::string& Id() const = 0; // the character's key
    virtual Vec3 Position() const = 0;
    virtual Vec3 AnchorPosition() const = 0; // where their words come from
    virtual void Focus() = 0;                // the room looks at them
    virtual void Talk(bool) {}               // for as long as their words appear
    virtual void Drink() {}                  // from the glass before them, if there is one
};
