/*
 * Switches the parts of a card on and off to show an item, one or two ingredients, and a badge.
 */
#include "game/journal/JournalNoticeCard.h"

void JournalNoticeCard::Clear() {
    itemImage_->object().setActive(false);
    ingredientGroup_->setActive(false);
    secondIngredientGroup_->setActive(false);
    badge_->setActive(false);
}

// The badge is left as it is; Clear() is what takes it away.
void JournalNoticeCard::ShowItem(Ref<Sprite> sprite) {
    itemImage_->setSprite(sprite);
    itemImage_->object().setActive(true);
    ingredientGroup_->setActive(false);
    secondIngredientGroup_->setActive(false);
}

// The item picture is not touched here, so call Clear() first on a card that showed an item.
void JournalNoticeCard::ShowIngredients(Ref<Sprite> first, Ref<Sprite> second) {
    firstIngredientImage_->setSprite(first);
    if (second) secondIngredientImage_->setSprite(second);
    ingredientGroup_->setActive(true);
    secondIngredientGroup_->setActive(bool(second));
}

void JournalNoticeCard::ShowBadge(Ref<Sprite> sprite) {
    badgeImage_->setSprite(sprite);
    badge_->setActive(true);
}

// Each face is inverted by itself: front alone becomes back alone, but two shown faces both
// vanish.
void JournalNoticeCard::Flip() { setFaces(!frontFace_->activeSelf(), !backFace_->activeSelf()); }

void JournalNoticeCard::setFaces(bool front, bool back) {
    frontFace_->setActive(front);
    backFace_->setActive(back);
}
