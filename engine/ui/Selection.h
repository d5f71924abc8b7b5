#pragma once

#include "engine/ui/Pointer.h"

namespace engine {

class Selectable;

namespace detail {

void selectBy(GameObject* object, const PointerEvent* event); // null event: keyboard, pad or code
Selectable* selectedControl();
bool isLit(const Selectable& control);          // the one the player has moved to last, by pointer or otherwise
void forgetSelection(const GameObject& object); // without a notice: it is leaving
void clearSelection();

GameObject* pointedAt(); // what the pointer is on

void setNavigating(bool navigating);
void revealSelection(); // scrolls to what was selected since, once everything has its place

}

}
