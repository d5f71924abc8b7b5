#include "engine/ui/Graphic.h"

#include "engine/render/Painter.h"
#include "engine/system/Screen.h"

#include <algorithm>

namespace engine {

void Canvas::awake() {
    RectTransform* place = object().rect();
    if (!place || (place->parent() && place->parent()->asRect())) return;
    place->anchorMin = {0, 0};
    place->anchorMax = {1, 1};
    place->setSize(Screen::size());
    place->setAnchoredPosition({0, 0});
}

Material& Graphic::material() {
    if (!own_) own_ = shared_ ? shared_->copy() : std::make_unique<Material>();
    return *own_;
}

bool Graphic::covers(Vec2 screen) const { return rect().covers(screen); }

// The part of its rectangle the picture fills, as fractions.
Rect Image::pictureArea() const {
    const Vec2 room = rect().size(), picture = sprite_ ? sprite_->size() : Vec2{};
    if (!preserveAspect || room.x <= 0 || room.y <= 0 || picture.x <= 0 || picture.y <= 0) return {0, 0, 1, 1};
    const float fit = std::min(room.x / picture.x, room.y / picture.y);
    const Vec2 part{picture.x * fit / room.x, picture.y * fit / room.y};
    return {(1 - part.x) / 2, (1 - part.y) / 2, part.x, part.y};
}

bool Image::covers(Vec2 screen) const {
    const Vec2 at = rect().fractionAt(screen);
    if (!Rect{0, 0, 1, 1}.contains(at)) return false;
    if (alphaHitThreshold <= 0 || !sprite_) return true;
    const Rect area = pictureArea();
    return sprite_->alphaAt({(at.x - area.x) / area.width, (at.y - area.y) / area.height}) >= alphaHitThreshold;
}

void Image::paint(Painter& painter, Color tint) {
    const Color color = color_ * tint;
    const float filled = std::clamp(fillAmount, 0.0f, 1.0f);
    if (color.a <= 0 || filled <= 0) return;
    const Rect room = rect().rect(), area = pictureArea();
    const Rect place{room.x + area.x * room.width, room.y + area.y * room.height, area.width * room.width * filled,
                     area.height * room.height};
    const Material* material = own_ ? own_.get() : shared_.get();
    painter.quad(rect().worldCorners(place), sprite_, color, material, {0, 0, filled, 1});
}

}
