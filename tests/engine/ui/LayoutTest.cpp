/*
 * Checks where anchors and layout groups put rectangles, with expected numbers worked out in
 * screen pixels, y pointing up. The tests build small trees under the canvas, change a size,
 * alignment or text, and compare the result after a frame or right after Layout::rebuildNow. The
 * last one nests groups, where widths pass down to the texts and heights come back up.
 */
#include "tests/engine/ui/UiApp.h"

#include "engine/text/Label.h"

namespace engine {
namespace {

struct LayoutTest : UiApp {};

void expectRect(const GameObject& object, Rect wanted) {
    const Rect is = object.rect()->screenBounds();
    EXPECT_TRUE((is.min() - wanted.min()).length() < 0.01f && (is.size() - wanted.size()).length() < 0.01f)
        << object.name << " is at " << is.x << " " << is.y << ", " << is.width << " x " << is.height;
}

TEST_F(LayoutTest, AnchorsTieARectangleToItsParent) {
    GameObject& panel = add("panel", {100, 200, 400, 300}, canvas);
    GameObject& inner = GameObject::createUi("inner", &panel.transform());
    RectTransform& rect = *inner.rect();
    rect.anchorMin = {0, 0};
    rect.anchorMax = {1, 0.5f};
    // The anchors span 400 by 150 of the panel, so 380 means 20 less than the span. When the panel
    // grows about its centre to 600 by 400, the span becomes 600 by 200 and the rectangle 580 by
    // 200.
    rect.setSize({380, 150});
    rect.setAnchoredPosition({0, 0});
    expectRect(inner, {110, 200, 380, 150});
    panel.rect()->setSize({600, 400});
    expectRect(inner, {10, 150, 580, 200});
    rect.setPosition({300, 300, 0});
    EXPECT_NEAR(rect.position().x, 300, 1e-3);
    rect.pivot = {0, 0};
    rect.setLocalEuler({0, 0, 90});
    const auto corners = rect.worldCorners();
    EXPECT_NEAR(corners[1].x - corners[0].x, -200, 0.01f); // what was up points left
    EXPECT_NEAR(corners[3].y - corners[0].y, 580, 0.01f);

    GameObject& card = GameObject::createUi("card", &panel.transform());
    card.transform().setPosition({700, 700, 0});
    card.transform().setParent(nullptr, true);
    EXPECT_NEAR(card.transform().position().x, 700, 1e-3);
}

TEST_F(LayoutTest, LinesAndGridsPlaceTheirActiveChildren) {
    GameObject& list = add("list", {100, 100, 300, 400}, canvas);
    auto& column = list.add<VerticalLayout>();
    column.spacing = 10;
    // Left, bottom, right, top: the list's top is at 500, so the first child begins at 485. Its
    // doubled height of 100 and the spacing of 10 put b's top at 375. The hidden child takes
    // neither room nor spacing.
    column.padding = {5, 20, 5, 15};
    GameObject &a = add("a", {0, 0, 100, 50}, &list), &hidden = add("hidden", {0, 0, 100, 70}, &list),
               &b = add("b", {0, 0, 200, 40}, &list);
    hidden.setActive(false);
    a.transform().setLocalScale({1, 2, 1});
    frames();
    expectRect(a, {105, 385, 100, 100});
    expectRect(b, {105, 335, 200, 40});

    // Now the children stack up from the bottom padding: b at 100 + 20, a at 120 + 40 + 10, both
    // 300 - 5 - 5 wide.
    column.align = Align::BottomRight;
    column.stretchChildren = true;
    frames();
    expectRect(b, {105, 120, 290, 40});
    expectRect(a, {105, 170, 290, 100});

    b.transform().setPosition({900, 900, 0}); // being carried: nothing else changed
    // Moving a child does not by itself ask for a new layout, so it stays put for these frames.
    frames(2);
    EXPECT_NEAR(b.transform().position().x, 900, 0.01f);

    GameObject& board = add("board", {500, 100, 350, 300}, canvas);
    auto& grid = board.add<GridLayout>();
    // Three to a line puts the fourth cell on the second line: 400 - 100 - 5 - 100 gives y 195.
    // With cells 40 high it is 400 - 40 - 5 - 40, or 315.
    grid.constraintCount = 3;
    grid.spacing = 5;
    std::vector<GameObject*> cells;
    for (int i = 0; i < 4; ++i) cells.push_back(&add("cell", {0, 0, 1, 1}, &board));
    Layout::rebuildNow(*board.rect());
    expectRect(*cells[2], {710, 300, 100, 100});
    expectRect(*cells[3], {500, 195, 100, 100});
    grid.cell = {50, 40};
    frames();
    expectRect(*cells[3], {500, 315, 50, 40});
}

TEST_F(LayoutTest, GroupsFitTextsInTheSameCall) {
    GameObject& list = add("list", {100, 100, 300, 10}, canvas);
    list.rect()->pivot = {0, 1};
    auto& column = list.add<VerticalLayout>();
    column.fitSize = column.stretchChildren = true;
    std::vector<Label*> labels;
    for (int i = 0; i < 2; ++i) {
        GameObject& entry = add("entry", {0, 0, 50, 10}, &list);
        auto& inner = entry.add<VerticalLayout>();
        inner.fitSize = inner.stretchChildren = true;
        labels.push_back(&add("text", {0, 0, 10, 10}, &entry).add<Label>());
        labels.back()->setText("one line");
    }
    list.setActive(false);
    list.setActive(true);
    // One call has to settle both levels: the wrapped text's height depends on the width from the
    // list, and the list's height on the texts.
    Layout::rebuildNow(*list.rect());
    const float line = labels[0]->measured().y;
    EXPECT_NEAR(list.rect()->size().y, 2 * line, 0.01f);
    labels[0]->setText("a text that is far too long for a single line of this narrow list");
    Layout::rebuildNow(*list.rect());
    EXPECT_GE(labels[0]->measured().y, 2 * line);
    EXPECT_NEAR(list.rect()->size().y, labels[0]->measured().y + line, 0.01f);
    EXPECT_NEAR(labels[1]->rect().size().x, 300, 0.01f);
}

}
}
