#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/Pointer.h"
#include "framework/Signal.h"

// One of several pictures to choose from: it tells its number when clicked. Selected, it looks so whatever the pointer
// does.
class SpriteStateButton : public Component, public PointerHandler {
  public:
    int Index = 0;
    Signal<int> Clicked;

    Ref<Sprite> IconSprite() const { return icon_->sprite(); }
    void Click() { Clicked.Fire(Index); }
    void Select() { setSelected(true); }
    void Deselect() { setSelected(false); }
    void ShowHighlight() { background_->setSprite(isSelected_ ? selectedSprite_ : highlightSprite_); }
    void ShowNormal() { background_->setSprite(isSelected_ ? selectedSprite_ : normalSprite_); }

    void onPointerEnter(const PointerEvent&) override { ShowHighlight(); }
    void onPointerExit(const PointerEvent&) override { ShowNormal(); }
    void onPointerClick(const PointerEvent&) override { Click(); }

  private:
    void setSelected(bool selected) {
        isSelected_ = selected;
        ShowNormal();
    }

    Ref<Image> background_, icon_;
    Ref<Sprite> selectedSprite_, highlightSprite_, normalSprite_;
    bool isSelected_ = false;

  public:
    static constexpr auto kFields = fields<&SpriteStateButton::Index, &SpriteStateButton::background_,
                                           &SpriteStateButton::icon_, &SpriteStateButton::selectedSprite_,
                                           &SpriteStateButton::highlightSprite_, &SpriteStateButton::normalSprite_>();
    static constexpr auto kMethods = std::tuple{
        method("Click", &SpriteStateButton::Click), method("Select", &SpriteStateButton::Select),
        method("Deselect", &SpriteStateButton::Deselect), method("ShowHighlight", &SpriteStateButton::ShowHighlight),
        method("ShowNormal", &SpriteStateButton::ShowNormal)};
};
