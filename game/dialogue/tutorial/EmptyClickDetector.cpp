#include "game/dialogue/tutorial/EmptyClickDetector.h"

#include "engine/ui/Collider2D.h"

void EmptyClickDetector::OnClick(Vec2 screen) {
    if (!Physics2D::atScreen(screen, layers_)) FireSelected();
}

void EmptyClickDetector::Close() {
    UsePrimary = false;
    Hide();
    destroy(object());
}
