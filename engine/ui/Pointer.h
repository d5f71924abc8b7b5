#pragma once

#include "engine/core/GameObject.h"
#include "engine/core/Math.h"

namespace engine {

struct PointerEvent {
    Vec2 position, delta; // logical pixels
    Ref<GameObject> pressed;
};

// One pointer for panels and table alike. The message goes to the handlers of the object under it, or of its nearest
// ancestor that has any.
struct PointerHandler {
    virtual ~PointerHandler() = default;
    virtual void onPointerEnter(const PointerEvent&) {}
    virtual void onPointerExit(const PointerEvent&) {}
    virtual void onPointerDown(const PointerEvent&) {}
    virtual void onPointerHold(const PointerEvent&) {} // every frame while pressed
    virtual void onPointerUp(const PointerEvent&) {}   // wherever the pointer is by then
    virtual void onPointerClick(const PointerEvent&) {}
    virtual void onBeginDrag(const PointerEvent&) {}
    virtual void onDrag(const PointerEvent&) {}
    virtual void onEndDrag(const PointerEvent&) {}
};

struct SelectHandler {
    virtual ~SelectHandler() = default;
    virtual void onSelect(const PointerEvent*) {} // null: by keyboard, pad or code
    virtual void onDeselect(const PointerEvent*) {}
};

}
