/*
 * Finds the thing under the pointer once a frame, enlarges it and passes clicks on to it, while a
 * click on empty space or a key fires Picked. Nothing of this happens unless OpenScreen equals
 * OwnScreen, which the presenter of the screen keeps up to date.
 */
#include "game/shared/HoverClickPicker.h"

#include "engine/core/Transform.h"
#include "engine/input/Input.h"
#include "engine/input/Keys.h"
#include "engine/ui/Collider2D.h"
#include "engine/ui/EventSystem.h"

namespace {
constexpr KeyCode kSpace{32};
constexpr int kLeftButton = 0;
}

void HoverClickTarget::OnHoverEnter() { transform().setLocalScale({1.1f, 1.1f, 1.1f}); }
void HoverClickTarget::OnHoverExit() { transform().setLocalScale({1, 1, 1}); }

void HoverClickPicker::SetToggledEnabled(bool enabled) {
    if (toggled_) toggled_->setEnabled(enabled);
}

void HoverClickPicker::hover(HoverClickTarget* target) {
    // The old target shrinks before the new one grows; the same target again is not shrunk in
    // between.
    if (hovered_ && hovered_ != target) hovered_->OnHoverExit();
    hovered_ = target;
    if (target) target->OnHoverEnter();
}

void HoverClickPicker::update() {
    if (OpenScreen != OwnScreen) return hover(nullptr);
    UpdateOpen();
    const bool pressed = Keys::mouseDown(kLeftButton); // belongs to the click below, not to the key that goes on
    // Tested before the pointer is looked at, so the keys also work over the UI and with a locked
    // cursor.
    if (Keys::down(kSpace) || (Keys::buttonDown("Advance") && !pressed)) Picked.Fire();
    if (EventSystem::pointerOverUi() || Cursor::locked()) return hover(nullptr);

    const bool clicked = Keys::mouseUp(kLeftButton);
    const Collider2D* hit = Physics2D::atScreen(Keys::pointer(), layers_);
    if (!hit) {
        hover(nullptr);
        if (clicked) Picked.Fire();
        return;
    }
    auto* target = hit->get<HoverClickTarget>();
    if (!target) return; // neither a thing to click nor empty space
    hover(target);
    if (clicked) target->Click();
}
