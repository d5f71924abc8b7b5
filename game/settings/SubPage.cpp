#include "game/settings/SubPage.h"

#include "engine/ui/EventSystem.h"
#include "game/shared/SelectionTextStyler.h"

void SubPageView::ResetSelection() {
    EventSystem::select(nullptr);
    EventSystem::select(firstSelected_.get());
}

void SubPageView::ResetTextStyles() {
    for (auto* styler : object().allInChildren<SelectionTextStyler>()) styler->Reset();
}
