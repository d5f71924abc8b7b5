#include "engine/ui/RectTransform.h"

#include "engine/render/Camera.h"
#include "engine/system/Screen.h"

#include <algorithm>

namespace engine {

namespace {
constexpr Vec2 scaled(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }

bool underRect(const Transform* at) {
    for (; at; at = at->parent())
        if (const_cast<Transform*>(at)->asRect()) return true;
    return false;
}
}

// Below a plain object within the UI there is no area to refer to, only a point.
Rect RectTransform::parentRect() const {
    if (RectTransform* above = parent() ? parent()->asRect() : nullptr) return above->rect();
    if (underRect(parent())) return {};
    if (const Camera* camera = Camera::main()) return camera->pixelRect(); // nothing lies in its black borders
    const Vec2 screen = Screen::size();
    return {0, 0, screen.x, screen.y};
}

Vec2 RectTransform::anchorPoint() const {
    const Rect area = parentRect();
    return area.min() + scaled(area.size(), anchorMin + scaled(anchorMax - anchorMin, pivot));
}

Vec2 RectTransform::size() const {
    if (anchorMin == anchorMax) return sizeDelta_;
    return sizeDelta_ + scaled(parentRect().size(), anchorMax - anchorMin);
}

void RectTransform::setSize(Vec2 size) {
    sizeDelta_ = anchorMin == anchorMax ? size : size - scaled(parentRect().size(), anchorMax - anchorMin);
}

Rect RectTransform::rect() const {
    const Vec2 size = this->size(), corner = -scaled(pivot, size);
    return {corner.x, corner.y, size.x, size.y};
}

std::array<Vec3, 4> RectTransform::worldCorners() const { return worldCorners(rect()); }

std::array<Vec3, 4> RectTransform::worldCorners(Rect local) const {
    const Vec3 bottomLeft = toWorld(local.min()), topLeft = toWorld({local.x, local.y + local.height}),
               bottomRight = toWorld({local.x + local.width, local.y});
    return {bottomLeft, topLeft, topLeft + bottomRight - bottomLeft, bottomRight};
}

Vec2 RectTransform::fractionAt(Vec2 screen) const {
    const auto corners = worldCorners();
    const Vec2 origin = corners[0].xy(), up = corners[1].xy() - origin, right = corners[3].xy() - origin;
    const Vec2 point = screen - origin;
    const float area = right.x * up.y - right.y * up.x;
    if (std::abs(area) < 1e-6f) return {-1e6f, -1e6f};
    return {(point.x * up.y - point.y * up.x) / area, (right.x * point.y - right.y * point.x) / area};
}

bool RectTransform::covers(Vec2 screen) const { return Rect{0, 0, 1, 1}.contains(fractionAt(screen)); }

Rect RectTransform::screenBounds() const {
    const auto corners = worldCorners();
    const auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
    const auto [bottom, top] = std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
    return {left, bottom, right - left, top - bottom};
}

void RectTransform::refreshLocalPosition() const {
    const Vec2 place = anchorPoint() + anchoredPosition_;
    localPosition_ = {place, localPosition_.z};
}

void RectTransform::localPositionChanged() { anchoredPosition_ = localPosition_.xy() - anchorPoint(); }

}
