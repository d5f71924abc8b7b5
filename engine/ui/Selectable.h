#pragma once

#include "engine/core/MethodBinding.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Pointer.h"

namespace engine {

class ScrollArea;
class Selectable;

struct Navigation {
    enum Mode { None, Automatic, Explicit } mode = Automatic; // Explicit leads nowhere else than to these
    Ref<Selectable> left, right, up, down;
    static constexpr auto kFields =
        fields<&Navigation::mode, &Navigation::left, &Navigation::right, &Navigation::up, &Navigation::down>();
};
constexpr std::array<std::string_view, 3> enumNames(Navigation::Mode) { return {"None", "Automatic", "Explicit"}; }

// Empty ones leave the normal sprite.
struct SpriteState {
    Ref<Sprite> highlighted, pressed, selected, disabled;
    static constexpr auto kFields =
        fields<&SpriteState::highlighted, &SpriteState::pressed, &SpriteState::selected, &SpriteState::disabled>();
};

enum class Direction { Left, Right, Up, Down };

// A control. It reacts when it is enabled, interactable, and every canvas group above it is interactable
// and to be seen.
class Selectable : public Component, public PointerHandler, public SelectHandler {
  public:
    bool interactable() const { return interactable_; }
    void setInteractable(bool interactable) { interactable_ = interactable; }
    bool reacts() const; // to the player
    Navigation navigation;
    SpriteState sprites;
    Ref<Graphic> targetGraphic;
    void setNormalSprite(Ref<Sprite> sprite); // also while another one of them is on show
    void select();
    bool isSelected() const;

    virtual bool navigate(Direction direction); // true: used up, the selection stays
    virtual bool repeats(Direction) const { return true; } // while a key or stick is held
    virtual void submit() {}
    Selectable* neighbour(Direction direction) const;

    void onPointerDown(const PointerEvent&) override;
    void onPointerUp(const PointerEvent&) override;
    void onBeginDrag(const PointerEvent&) override; // drags scroll the area it lies in
    void onDrag(const PointerEvent&) override;
    void onEndDrag(const PointerEvent&) override;
    void onSelect(const PointerEvent*) override;
    void onDeselect(const PointerEvent*) override;

  protected:
    void onDisable() override;
    bool takesClick() const { return reacts() && !scrolling_; } // not when the press has become a scroll
    void update() override;                                     // keeps the sprite in step with the state

  private:
    Ref<Sprite> spriteOfState() const;
    bool interactable_ = true, pressed_ = false, scrolling_ = false;
    Ref<Sprite> normal_, shown_;
    Ref<ScrollArea> scrolled_;

  public:
    static constexpr auto kFields =
        fields<&Selectable::interactable_, &Selectable::navigation, &Selectable::sprites, &Selectable::targetGraphic>();
};

class Button : public Selectable {
  public:
    Event<> onClick;
    void click(); // what a press does, interactable or not
    void submit() override;
    void onPointerClick(const PointerEvent&) override;
    static constexpr auto kFields = fields<Selectable, &Button::onClick>();
};

class Toggle : public Selectable {
  public:
    bool isOn() const { return on_; }
    void setOn(bool on);
    Event<bool> onChanged;
    Ref<Graphic> checkmark;
    void submit() override;
    void onPointerClick(const PointerEvent&) override;

  protected:
    void awake() override;

  private:
    void showMark();
    bool on_ = false;

  public:
    static constexpr auto kFields = fields<Selectable, &Toggle::on_, &Toggle::checkmark, &Toggle::onChanged>();
};

}
