#pragma once

#include "engine/ui/Pointer.h"

namespace engine {

class Selectable;

namespace detail {

void selectBy(GameObject* object, const PointerEvent* event); // null event: keyboard, pad or code
Selectable* selectedControl();
void forgetSelection(const GameObject& object); // without a notice: it is leaving
void clearSelection();

// Whether the player is moving the selection with keys or a pad, so that the frame around it should show.
void setNavigating(bool navigating);
bool navigating();
void revealSelection(); // scrolls to what was selected since, once everything has its place

}

}
