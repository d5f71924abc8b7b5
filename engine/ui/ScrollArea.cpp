#include "engine/time/Timers.h"
#include "engine/ui/Controls.h"

#include <algorithm>

namespace engine {

namespace {
constexpr float kSlowest = 5; // pixels a second
constexpr float kRevealMargin = 12;

// 0 inside, else how far a line leaves the room it must cover (content) or stay within.
float pulledPast(float contentStart, float contentSize, float viewStart, float viewSize) {
    if (contentSize <= viewSize) return contentStart - viewStart;
    if (contentStart > viewStart) return contentStart - viewStart;
    return std::min(0.0f, contentStart + contentSize - viewStart - viewSize);
}
}

// Content lies directly below the view; x grows to the right and y down, from the top left corner.
Rect ScrollArea::contentRect() const {
    const Rect own = content->rect(), view = this->view().rect();
    const Vec3 scale = content->localScale(), place = content->localPosition();
    const float left = place.x + own.x * scale.x - view.x, top = place.y + own.max().y * scale.y - view.max().y;
    return {left, -top, own.width * scale.x, own.height * scale.y};
}

Vec2 ScrollArea::room() const {
    const Vec2 spare = contentRect().size() - view().size();
    return {std::max(0.0f, spare.x), std::max(0.0f, spare.y)};
}

Vec2 ScrollArea::beyond() const {
    const Rect inside = contentRect();
    const Vec2 size = view().size();
    return {horizontal ? pulledPast(inside.x, inside.width, 0, size.x) : 0,
            vertical ? pulledPast(inside.y, inside.height, 0, size.y) : 0};
}

void ScrollArea::moveContent(Vec2 pixels) {
    content->setAnchoredPosition(content->anchoredPosition() +
                                 Vec2{horizontal ? pixels.x : 0, vertical ? -pixels.y : 0});
}

Vec2 ScrollArea::position() const {
    if (!content) return {};
    const Rect inside = contentRect();
    const Vec2 room = this->room();
    return {room.x > 0 ? std::clamp(-inside.x / room.x, 0.0f, 1.0f) : 0,
            room.y > 0 ? std::clamp(-inside.y / room.y, 0.0f, 1.0f) : 0};
}

void ScrollArea::setPosition(Vec2 position) {
    if (!content) return;
    velocity_ = {};
    const Vec2 room = this->room();
    moveContent(Vec2{-position.x * room.x, -position.y * room.y} - contentRect().min());
    moveContent(-beyond());
}

void ScrollArea::scrollBy(Vec2 pixels) {
    if (!content) return;
    velocity_ = {};
    moveContent({pixels.x, pixels.y});
    moveContent(-beyond());
}

void ScrollArea::reveal(const RectTransform& inside) {
    if (!content || !inside.isUnder(*content)) return;
    const Rect target = inside.screenBounds(), window = view().screenBounds();
    auto needed = [](float low, float high, float from, float to) {
        const float margin = std::min(kRevealMargin, std::max(0.0f, (to - from - (high - low)) / 2));
        if (low - margin < from) return from - low + margin;
        return std::min(0.0f, to - high - margin);
    };
    const Vec3 scale = view().worldScale();
    if (scale.x == 0 || scale.y == 0) return;
    scrollBy({needed(target.x, target.max().x, window.x, window.max().x) / scale.x,
              -needed(target.y, target.max().y, window.y, window.max().y) / scale.y});
}

void ScrollArea::onBeginDrag(const PointerEvent&) {
    dragging_ = true;
    velocity_ = {};
}

void ScrollArea::onDrag(const PointerEvent& event) {
    if (!content || !dragging_) return;
    const Vec3 scale = view().worldScale();
    if (scale.x == 0 || scale.y == 0) return;
    Vec2 way{event.delta.x / scale.x, -event.delta.y / scale.y};
    const Vec2 past = beyond();
    if (past.x * way.x > 0) way.x *= 0.4f; // it gives way ever more reluctantly
    if (past.y * way.y > 0) way.y *= 0.4f;
    moveContent(way);
    if (elasticity <= 0) moveContent(-beyond());
    if (Time::delta() > 0) velocity_ = lerp(velocity_, way / Time::delta(), 0.5f);
}

void ScrollArea::onEndDrag(const PointerEvent&) { dragging_ = false; }

void ScrollArea::lateUpdate() {
    if (!content) return;
    const float delta = Time::delta();
    if (!dragging_ && delta > 0) {
        moveContent(velocity_ * delta);
        velocity_ = velocity_ * std::pow(decelerationRate, delta);
        if (velocity_.length() < kSlowest) velocity_ = {};
        const Vec2 past = beyond();
        if (past.x != 0) velocity_.x = 0;
        if (past.y != 0) velocity_.y = 0;
        const float back = elasticity > 0 && past.length() > 0.5f ? 1 - std::exp(-delta / elasticity) : 1;
        if (past != Vec2{}) moveContent(-past * back);
    }
    if (scrollbar) followScrollbar();
}

void ScrollArea::followScrollbar() {
    const bool upright = scrollbar->vertical;
    auto part = [&](Vec2 v) { return upright ? v.y : v.x; };
    const float whole = part(contentRect().size()), seen = part(view().size());
    scrollbar->size = whole > seen ? std::max(0.08f, seen / whole) : 1;
    if (scrollbar->object().activeSelf() != (whole > seen + 0.5f)) scrollbar->object().setActive(whole > seen + 0.5f);
    if (scrollbar->value() != barValue_) { // the player has moved it
        Vec2 wanted = position();
        (upright ? wanted.y : wanted.x) = scrollbar->value();
        setPosition(wanted);
    } else {
        scrollbar->setValue(part(position()));
    }
    barValue_ = scrollbar->value();
}

}
