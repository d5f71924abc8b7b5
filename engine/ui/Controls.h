#pragma once

#include "engine/assets/Locales.h"
#include "engine/ui/Selectable.h"

namespace engine {

class Label;

class Slider : public Selectable {
  public:
    float value() const { return value_; }
    void setValue(float value);
    float normalized() const;
    void setNormalized(float part);
    float min = 0, max = 1;
    bool whole = false;
    Ref<RectTransform> handle, fill;
    Event<float> onChanged;
    Event<> dragBegan, dragEnded;
    bool navigate(Direction direction) override;
    void onPointerDown(const PointerEvent&) override;
    void onPointerUp(const PointerEvent&) override;
    void onBeginDrag(const PointerEvent&) override {}
    void onDrag(const PointerEvent&) override;
    void onEndDrag(const PointerEvent&) override {}

  protected:
    void awake() override;

    void onDisable() override;

  private:
    void place();
    float value_ = 0;
    bool dragged_ = false;

  public:
    static constexpr auto kFields = fields<Selectable, &Slider::value_, &Slider::min, &Slider::max, &Slider::whole,
                                           &Slider::handle, &Slider::fill, &Slider::onChanged>();
};

class TextField : public Selectable {
  public:
    const std::string& text() const { return text_; }
    void setText(std::string text);
    Event<const std::string&> onChanged, onEndEdit;
    std::optional<Color> caretColor; // none: as the text
    Ref<Label> label, placeholder;
    int limit = 0; // characters; 0: none
    bool editing() const { return editing_; }
    void submit() override;
    void onPointerClick(const PointerEvent&) override;
    void onDeselect(const PointerEvent*) override;

  protected:
    void awake() override;
    void update() override;
    void onDisable() override;

  private:
    void beginEdit();
    void endEdit(bool keep);
    void type();
    void show();
    bool struck(int key); // pressed in this frame or held long enough to repeat
    std::string text_, before_;
    size_t caret_ = 0; // in bytes
    int heldKey_ = 0;
    float repeatAt_ = 0, beganAt_ = 0, editedAt_ = 0;
    bool editing_ = false;

  public:
    static constexpr auto kFields = fields<Selectable, &TextField::text_, &TextField::caretColor, &TextField::label,
                                           &TextField::placeholder, &TextField::limit>();
};

struct DropdownOption {
    LocalizedString text;
    Ref<Sprite> image;
    static constexpr auto kFields = fields<&DropdownOption::text, &DropdownOption::image>();
};

class Dropdown : public Selectable { // steps through its options; there is no list to open
  public:
    std::vector<DropdownOption> options;
    int value() const { return value_; }
    void setValue(int index);
    Event<int> onChanged;
    Ref<Label> label;
    bool navigate(Direction direction) override;
    void submit() override;
    void onPointerClick(const PointerEvent&) override;

  protected:
    void awake() override;

  private:
    void show();
    int value_ = 0;

  public:
    static constexpr auto kFields = fields<Selectable, &Dropdown::options, &Dropdown::value_, &Dropdown::label>();
};

class Scrollbar : public Selectable {
  public:
    float value() const { return value_; } // 0..1
    void setValue(float value);
    float size = 0.2f; // of the handle, as part of the track
    int steps = 0;
    bool vertical = true;
    Ref<RectTransform> handle;
    Event<float> onChanged;
    bool navigate(Direction direction) override;
    void onPointerDown(const PointerEvent&) override;
    void onBeginDrag(const PointerEvent&) override {}
    void onDrag(const PointerEvent&) override;
    void onEndDrag(const PointerEvent&) override {}

  protected:
    void update() override;

  private:
    void follow(const PointerEvent& event);
    float value_ = 0;

  public:
    static constexpr auto kFields = fields<Selectable, &Scrollbar::value_, &Scrollbar::size, &Scrollbar::steps,
                                           &Scrollbar::vertical, &Scrollbar::handle>();
};

// Moves its content within its own rectangle and cuts what sticks out.
class ScrollArea : public Component, public PointerHandler {
  public:
    bool horizontal = false, vertical = true;
    float elasticity = 0.1f, decelerationRate = 0.135f;
    Ref<RectTransform> content;
    Ref<Scrollbar> scrollbar;
    Vec2 position() const; // 0..1, from the top left
    void setPosition(Vec2 position);
    void scrollBy(Vec2 pixels);               // stops at the ends
    void reveal(const RectTransform& inside); // scrolls no further than needed
    RectTransform& view() const { return *object().rect(); }
    void onBeginDrag(const PointerEvent&) override;
    void onDrag(const PointerEvent&) override;
    void onEndDrag(const PointerEvent&) override;

  protected:
    void lateUpdate() override;

  private:
    Rect contentRect() const; // in the view's local pixels
    Vec2 room() const;        // how far the content sticks out
    Vec2 beyond() const;      // how far it has been pulled past its ends
    void moveContent(Vec2 pixels);
    void followScrollbar();
    Vec2 velocity_;
    float barValue_ = 0;
    bool dragging_ = false;

  public:
    static constexpr auto kFields =
        fields<&ScrollArea::horizontal, &ScrollArea::vertical, &ScrollArea::elasticity, &ScrollArea::decelerationRate,
               &ScrollArea::content, &ScrollArea::scrollbar>();
};

}
