#pragma once

#include "engine/ui/Graphic.h"

using namespace engine;

// A card with two faces that shows a thing, or one or two tastes, perhaps with a badge. Whoever moves it puts it back.
class JournalNoticeCard : public Component {
  public:
    Vec3 HomePosition;
    float HomeAngle = 0; // degrees

    void Clear();
    void ShowItem(Ref<Sprite> sprite);
    void ShowIngredients(Ref<Sprite> first, Ref<Sprite> second); // the second may be empty
    void ShowBadge(Ref<Sprite> sprite);

    bool IsFrontShown() const { return frontFace_->activeSelf(); }
    void Flip();
    void ShowFaces() { setFaces(true, true); }
    void HideFaces() { setFaces(false, false); }

  private:
    void setFaces(bool front, bool back);

    Ref<Image> itemImage_;
    Ref<GameObject> frontFace_, backFace_;
    Ref<GameObject> ingredientGroup_, secondIngredientGroup_;
    Ref<Image> firstIngredientImage_, secondIngredientImage_;
    Ref<GameObject> badge_;
    Ref<Image> badgeImage_;

  public:
    static constexpr auto kFields =
        fields<&JournalNoticeCard::HomePosition, &JournalNoticeCard::HomeAngle, &JournalNoticeCard::itemImage_,
               &JournalNoticeCard::frontFace_, &JournalNoticeCard::backFace_, &JournalNoticeCard::ingredientGroup_,
               &JournalNoticeCard::firstIngredientImage_, &JournalNoticeCard::secondIngredientGroup_,
               &JournalNoticeCard::secondIngredientImage_, &JournalNoticeCard::badge_,
               &JournalNoticeCard::badgeImage_>();
};
