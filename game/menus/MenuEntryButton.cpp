#include "game/menus/MenuEntryButton.h"

void MenuEntryButton::Press() {
    if (std::exchange(isSelected_, true)) return;
    Pressed.Fire(Id);
}

void MenuEntryButton::update() {
    const bool lit = isPointedAt_ && !isSelected_;
    if (std::exchange(isLit_, lit) == lit) return;
    lit ? Highlight() : Unhighlight();
}

void MenuEntryButton::ApplySelection(MainMenuEntryId selected) {
    isSelected_ = selected == Id;
    isLit_ = false;
    show(isSelected_ ? selectedTrigger_ : normalTrigger_);
}

// A trigger that found nothing to change would wait, and undo the next one.
void MenuEntryButton::show(const std::string& trigger) {
    for (const std::string& earlier : {normalTrigger_, highlightTrigger_, selectedTrigger_})
        animator_->resetTrigger(earlier);
    animator_->setTrigger(trigger);
}
