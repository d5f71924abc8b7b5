/*
 * Fills one button of a journal list and tints it: SetEntry() stores the icons and the colour, and
 * SetCurrent() and Highlight() then draw on what was stored, so the entry has to come first.
 */
#include "game/journal/JournalIconButton.h"

void JournalIconButton::awake() {
    click_ = button_->onClick.on([this] { Chosen.Fire(); });
}

void JournalIconButton::SetEntry(const JournalEntry& entry, bool withName) {
    label_->setText(entry.Name);
    // An entry without an icon shows its name even when withName is false.
    label_->setEnabled(withName || !entry.Icon);
    if (labelBacking_) labelBacking_->setEnabled(label_->enabled());
    newMark_->setActive(!entry.IsSeen);
    if (doneMark_) doneMark_->setActive(entry.IsDone);
    usualIcon_ = entry.Icon;
    currentIcon_ = entry.CurrentIcon ? entry.CurrentIcon : entry.Icon;
    // exchange() hands back the old colour. If it equals the new one the tint stays, so filling
    // the same entry again does not wipe a highlight.
    if (std::exchange(colour_, entry.Colour) != entry.Colour) ResetTint(); // somebody else stands here now
}

void JournalIconButton::SetCurrent(bool isCurrent) {
    currentMark_->setActive(isCurrent);
    if (isCurrent) Highlight(highlightBoost_);
    if (icon_) icon_->setSprite(isCurrent ? currentIcon_ : usualIcon_);
}

void JournalIconButton::Highlight(float boost) {
    // With a boost of 0.4, a part of 0.8 would reach 1.2 and is held at 1.
    const auto brighter = [boost](float part) { return std::min(1.0f, part + boost); };
    get<Image>()->setColor({brighter(colour_.r), brighter(colour_.g), brighter(colour_.b), colour_.a});
}
