#pragma once

#include "engine/ui/RectTransform.h"

namespace engine {

namespace Layout {
void rebuildNow(RectTransform& root); // measures texts and places everything below inside the call
}

namespace detail {
void arrangeLayouts(); // the frame's own pass
}

enum class Align { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
constexpr std::array<std::string_view, 9> enumNames(Align) {
    return {"TopLeft", "Top", "TopRight", "Left", "Center", "Right", "BottomLeft", "Bottom", "BottomRight"};
}
// Where content lies in spare room: 0 left or top, 1 right or bottom.
constexpr Vec2 alignParts(Align align) { return {float(int(align) % 3) / 2, float(int(align) / 3) / 2}; }

// Places its active children in sibling order, in the frame in which anything about them or the group has changed.
// Labels among them get the size of their text.
class LayoutGroup : public Component {
  public:
    float spacing = 0;
    Rect padding; // x left, y bottom, width right, height top
    Align align = Align::TopLeft;
    bool fitSize = false;         // grows and shrinks with its content
    bool stretchChildren = false; // across the other axis
    virtual void arrange() = 0;
    bool arrangeIfChanged(); // leaves children alone that were moved while nothing else changed

  protected:
    std::vector<RectTransform*> activeChildren() const;
    void arrangeLine(bool vertical);

    virtual std::vector<float> measure() const; // everything the places depend on

  private:
    friend void Layout::rebuildNow(RectTransform&);
    std::vector<float> arranged_;

  public:
    static constexpr auto kFields = fields<&LayoutGroup::spacing, &LayoutGroup::padding, &LayoutGroup::align,
                                           &LayoutGroup::fitSize, &LayoutGroup::stretchChildren>();
};
class HorizontalLayout : public LayoutGroup {
  public:
    void arrange() override { arrangeLine(false); }
};
class VerticalLayout : public LayoutGroup {
  public:
    void arrange() override { arrangeLine(true); }
};
class GridLayout : public LayoutGroup {
  public:
    Vec2 cell{100, 100};
    int constraintCount = 1; // columns
    void arrange() override;
    static constexpr auto kFields = fields<LayoutGroup, &GridLayout::cell, &GridLayout::constraintCount>();

  protected:
    std::vector<float> measure() const override;
};

}
