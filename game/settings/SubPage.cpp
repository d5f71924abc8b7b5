/*
 * Puts the selection and the text styles of a settings page back to their starting state, as its
 * presenter asks on opening and closing.
 */
#include "game/settings/SubPage.h"

#include "engine/core/Log.h"
#include "engine/ui/EventSystem.h"
#include "game/controls/SelectionTextStyler.h"

void SubPageView::ResetSelection() {
    Log::info("the settings page selects its first control");
    // Cleared first, so that selecting the same control again still counts as a change.
    EventSystem::select(nullptr);
    const Selectable* first = firstSelected_ ? firstSelected_->get<Selectable>() : nullptr;
    Selectable* below = first && !first->interactable() ? first->neighbour(Direction::Down) : nullptr;
    EventSystem::select(below ? &below->object() : firstSelected_.get());
}

void SubPageView::ResetTextStyles() {
    for (auto* styler : object().allInChildren<SelectionTextStyler>()) styler->Reset();
}
