#include "game/journal/JournalIconButton.h"

void JournalIconButton::awake() {
    click_ = button_->onClick.on([this] { Chosen.Fire(); });
}

void JournalIconButton::SetEntry(const JournalEntry& entry, bool withName) {
    label_->setText(entry.Name);
    label_->setEnabled(withName || !entry.Icon);
    newMark_->setActive(!entry.IsSeen);
    if (doneMark_) doneMark_->setActive(entry.IsDone);
    usualIcon_ = entry.Icon;
    currentIcon_ = entry.CurrentIcon ? entry.CurrentIcon : entry.Icon;
}

void JournalIconButton::SetCurrent(bool isCurrent) {
    currentMark_->setActive(isCurrent);
    if (icon_) icon_->setSprite(isCurrent ? currentIcon_ : usualIcon_);
}
