#pragma once

#include "engine/anim/Animator.h"
#include "engine/text/Label.h"
#include "framework/ButtonSignal.h"

// What the book of saved evenings knows of one of its cards.
struct SaveSlotCard {
    enum class Kind { Empty, Saved, Unreadable };

    int Number = 0; // 0: the running game as it was last saved, else the slot's index plus 1
    Kind Kind = Kind::Empty;
    std::string Title, Subtitle, Date;
    int PictureIndex = -1; // -1: none
    std::vector<Ref<Sprite>> Guests;
};

class SaveSlotView : public Button {
  public:
    ButtonSignal DeleteClicked;
    Signal<int> PushedBeyond; // the player moves on to the left (-1) or right (1) where there is no further card

    int Number() const { return number_; }
    void Show(const SaveSlotCard& card);
    void ApplyMode(int gameMode); // each has a light and a movement of its own
    bool navigate(Direction direction) override;

  private:
    int number_ = 0;
    Ref<Label> numberLabel_, sealLabel_, title_, subtitle_, date_;
    Ref<Image> picture_;
    std::vector<AssetRef<Sprite>> pictures_; // of the stages, by their picture index
    std::vector<Ref<Image>> guests_;
    Ref<Animator> light_, ribbon_;
    std::vector<Ref<AnimatorGraph>> lights_, ribbons_; // by game mode
    Ref<GameObject> numberBadge_;                      // the running game has none
    Ref<GameObject> saved_, empty_, deleteButton_;
    LocalizedString currentLabel_, unreadable_;

  public:
    static constexpr auto kFields =
        fields<Button, &SaveSlotView::DeleteClicked, &SaveSlotView::numberLabel_, &SaveSlotView::sealLabel_,
               &SaveSlotView::numberBadge_, &SaveSlotView::title_, &SaveSlotView::subtitle_, &SaveSlotView::date_,
               &SaveSlotView::picture_, &SaveSlotView::pictures_, &SaveSlotView::guests_, &SaveSlotView::light_,
               &SaveSlotView::lights_, &SaveSlotView::ribbon_, &SaveSlotView::ribbons_, &SaveSlotView::saved_,
               &SaveSlotView::empty_, &SaveSlotView::deleteButton_, &SaveSlotView::currentLabel_,
               &SaveSlotView::unreadable_>();
};
