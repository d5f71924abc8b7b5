#include "engine/ui/Layout.h"

#include "engine/text/Label.h"
#include "engine/ui/UiTree.h"

#include <algorithm>

namespace engine {

namespace {

constexpr int kMostRounds = 6; // sizes travel up and down nested groups, one level a round

// Sizes and places as seen along a line of children.
float& along(Vec2& v, bool vertical) { return vertical ? v.y : v.x; }
float along(const Vec2& v, bool vertical) { return vertical ? v.y : v.x; }

Vec2 scaledSize(const RectTransform& child) {
    const Vec2 size = child.size();
    const Vec3 scale = child.localScale();
    return {size.x * scale.x, size.y * scale.y};
}

// From the parent's top left corner, y down.
void place(RectTransform& child, Vec2 corner, Vec2 size) {
    child.anchorMin = child.anchorMax = {0, 1};
    child.setSize(size);
    const Vec3 scale = child.localScale();
    child.setAnchoredPosition(
        {corner.x + child.pivot.x * size.x * scale.x, -corner.y - (1 - child.pivot.y) * size.y * scale.y});
}

Vec2 paddingOf(const Rect& padding) { return {padding.x + padding.width, padding.y + padding.height}; }

bool arrangeOnce(std::span<LayoutGroup* const> groups) {
    bool any = false;
    for (size_t i = groups.size(); i-- > 0;) // what lies within comes first
        if (groups[i]->alive() && groups[i]->enabled()) any |= groups[i]->arrangeIfChanged();
    return any;
}

}

std::vector<RectTransform*> LayoutGroup::activeChildren() const {
    std::vector<RectTransform*> found;
    for (int i = 0; i < object().childCount(); ++i) {
        GameObject& child = object().child(i);
        if (child.alive() && child.activeSelf() && child.rect()) found.push_back(child.rect());
    }
    return found;
}

std::vector<float> LayoutGroup::measure() const {
    const Vec2 own = object().rect()->size();
    std::vector<float> values{own.x,         own.y,          spacing,      padding.x,      padding.y,
                              padding.width, padding.height, float(align), float(fitSize), float(stretchChildren)};
    for (RectTransform* child : activeChildren()) {
        const Vec2 size = scaledSize(*child);
        const auto* label = child->object().get<Label>();
        const Vec2 text = label ? label->measured() : Vec2{};
        const auto handle = child->handle();
        values.insert(values.end(), {float(handle.slot), float(handle.generation), size.x, size.y, text.x, text.y});
    }
    return values;
}

bool LayoutGroup::arrangeIfChanged() {
    if (!object().rect() || measure() == arranged_) return false;
    arrange();
    arranged_ = measure();
    return true;
}

void LayoutGroup::arrangeLine(bool vertical) {
    RectTransform& own = *object().rect();
    const auto children = activeChildren();
    const Vec2 around = paddingOf(padding);
    const Vec2 inner = own.size() - around;

    Vec2 total; // along the line: the sum; across: the largest
    std::vector<Vec2> sizes;
    for (RectTransform* child : children) {
        Vec2 size = child->size();
        const Vec3 scale = child->localScale();
        const float acrossScale = vertical ? scale.x : scale.y;
        if (stretchChildren && acrossScale != 0) along(size, !vertical) = along(inner, !vertical) / acrossScale;
        if (const auto* label = child->object().get<Label>()) {
            child->setSize(size); // its text wraps within the new width
            const Vec2 text = label->measured();
            if (!label->wrap) size.x = stretchChildren && vertical ? size.x : text.x;
            if (vertical || !stretchChildren) size.y = text.y;
        }
        sizes.push_back(size);
        const Vec2 seen{size.x * scale.x, size.y * scale.y};
        along(total, vertical) += along(seen, vertical);
        along(total, !vertical) = std::max(along(total, !vertical), along(seen, !vertical));
    }
    if (!children.empty()) along(total, vertical) += spacing * float(children.size() - 1);

    Vec2 room = inner;
    if (fitSize) {
        along(room, vertical) = along(total, vertical);
        if (!stretchChildren) along(room, !vertical) = along(total, !vertical);
        own.setSize(room + around);
    }

    const Vec2 part = alignParts(align), corner{padding.x, padding.height};
    float at = along(corner, vertical) + (along(room, vertical) - along(total, vertical)) * along(part, vertical);
    for (size_t i = 0; i < children.size(); ++i) {
        const Vec3 scale = children[i]->localScale();
        const Vec2 seen{sizes[i].x * scale.x, sizes[i].y * scale.y};
        Vec2 place;
        along(place, vertical) = at;
        along(place, !vertical) =
            along(corner, !vertical) + (along(room, !vertical) - along(seen, !vertical)) * along(part, !vertical);
        engine::place(*children[i], place, sizes[i]);
        at += along(seen, vertical) + spacing;
    }
}

std::vector<float> GridLayout::measure() const {
    std::vector<float> values = LayoutGroup::measure();
    values.insert(values.end(), {cell.x, cell.y, float(constraintCount)});
    return values;
}

void GridLayout::arrange() {
    RectTransform& own = *object().rect();
    const auto children = activeChildren();
    const int columns = std::max(1, constraintCount), used = std::min(columns, int(children.size()));
    const int rows = (int(children.size()) + columns - 1) / columns;
    const Vec2 step = cell + Vec2{spacing, spacing};
    const Vec2 total{std::max(0.0f, float(used) * step.x - spacing), std::max(0.0f, float(rows) * step.y - spacing)};
    if (fitSize) own.setSize(total + paddingOf(padding));

    const Vec2 spare = own.size() - paddingOf(padding) - total, part = alignParts(align);
    const Vec2 corner{padding.x + spare.x * part.x, padding.height + spare.y * part.y};
    for (size_t i = 0; i < children.size(); ++i) {
        const Vec2 at{float(int(i) % columns) * step.x, float(int(i) / columns) * step.y};
        place(*children[i], corner + at, cell);
    }
}

void detail::arrangeLayouts() {
    std::vector<LayoutGroup*> groups;
    for (LayoutGroup* group : detail::indexed<LayoutGroup>())
        if (group->alive() && group->activeAndEnabled()) groups.push_back(group);
    for (int round = 0; round < kMostRounds && arrangeOnce(groups); ++round) {
    }
}

void Layout::rebuildNow(RectTransform& root) {
    const auto groups = root.object().allInChildren<LayoutGroup>(true);
    for (LayoutGroup* group : groups) group->arranged_.clear();
    for (int round = 0; round < kMostRounds && arrangeOnce(groups); ++round) {
    }
}

}
