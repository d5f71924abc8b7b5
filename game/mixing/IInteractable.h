#pragma once

#include "engine/core/Transform.h"

// Something on the mixing table that can be taken.
class IInteractable {
  public:
    virtual ~IInteractable() = default;
    virtual engine::Transform& Transform() = 0;
    virtual bool IsFocused() const = 0;
    virtual bool IsHeld() const = 0;
    virtual bool IsUnavailable() const = 0; // the gamepad's focus passes it over
    virtual void SetFocused(bool focused) = 0;
    virtual void PickUp() = 0;
    virtual void PutDown() = 0;
};
