#include "game/menus/MenuEntryButton.h"

void MenuEntryButton::Press() {
    if (std::exchange(isSelected_, true)) return;
    Pressed.Fire(Id);
}

void MenuEntryButton::ApplySelection(MainMenuEntryId selected) {
    isSelected_ = selected == Id;
    animator_->setTrigger(isSelected_ ? selectedTrigger_ : normalTrigger_);
}
