#include "engine/ui/Graphic.h"

#include "engine/render/Painter.h"

#include <algorithm>

namespace engine {

void Canvas::awake() {
    RectTransform* place = object().rect();
    if (!place || (place->parent() && place->parent()->asRect())) return;
    place->anchorMin = place->anchorMax = {0, 0};
    place->setSize({0, 0}); // nothing beyond what the anchors span
    place->anchorMax = {1, 1};
    place->setAnchoredPosition({0, 0});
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

namespace {

// Where a picture is cut along one side, as fractions of the room and of the picture.
struct Cut {
    float room, picture;
};
using Cuts = std::array<Cut, 4>;

// Borders keep their size, or shrink together when there is no room for both.
Cuts cutsOf(float room, float picture, float before, float after) {
    const float fit = before + after > 0 ? std::min(1.0f, room / (before + after)) : 0;
    if (room <= 0 || picture <= 0 || fit <= 0) return {{{0, 0}, {0, 0}, {1, 1}, {1, 1}}};
    return {{{0, 0}, {before * fit / room, before / picture}, {1 - after * fit / room, 1 - after / picture}, {1, 1}}};
}

float pictureAt(const Cuts& cuts, float room) {
    for (size_t i = 1; i < cuts.size(); ++i) {
        const auto &a = cuts[i - 1], &b = cuts[i];
        if (room <= b.room && b.room > a.room) return lerp(a.picture, b.picture, (room - a.room) / (b.room - a.room));
    }
    return room;
}

struct Slices {
    Cuts across, down; // from the top left
    Slices(const Sprite* sprite, Vec2 room) {
        const Border border = sprite ? sprite->border : Border{};
        const Vec2 picture = sprite ? sprite->size() : Vec2{};
        across = cutsOf(room.x, picture.x, border.left, border.right);
        down = cutsOf(room.y, picture.y, border.top, border.bottom);
    }
};

}

bool Image::covers(Vec2 screen) const {
    const Vec2 at = rect().fractionAt(screen);
    if (!Rect{0, 0, 1, 1}.contains(at)) return false;
    if (alphaHitThreshold <= 0 || !sprite_) return true;
    const Rect area = pictureArea();
    const Vec2 size = rect().size();
    const Slices slices(sprite_.get(), {area.width * size.x, area.height * size.y});
    const float x = pictureAt(slices.across, (at.x - area.x) / area.width);
    const float y = pictureAt(slices.down, 1 - (at.y - area.y) / area.height);
    return sprite_->alphaAt({x, 1 - y}) >= alphaHitThreshold;
}

void Image::paint(Painter& painter, Color tint) {
    const float filled = std::clamp(fillAmount, 0.0f, 1.0f);
    if (color_.a <= 0 || filled <= 0) return;
    const Rect room = rect().rect(), area = pictureArea();
    const Rect place{room.x + area.x * room.width, room.y + area.y * room.height, area.width * room.width,
                     area.height * room.height};
    auto [across, down] = Slices(sprite_.get(), place.size());
    const Cut end{filled, pictureAt(across, filled)};
    for (Cut& cut : across)
        if (cut.room > filled) cut = end;

    const auto corners = rect().worldCorners(place);
    const Vec3 right = corners[2] - corners[1], below = corners[0] - corners[1];
    const auto at = [&](Cut x, Cut y) { return corners[1] + right * x.room + below * y.room; };
    DrawList list{.texture = sprite_, .glow = glow};
    for (size_t y = 0; y < 3; ++y)
        for (size_t x = 0; x < 3; ++x) {
            const Cut a = across[x], b = across[x + 1], top = down[y], bottom = down[y + 1];
            if (a.room >= b.room || top.room >= bottom.room) continue;
            addQuad(list, {at(a, bottom), at(a, top), at(b, top), at(b, bottom)}, color_,
                    {a.picture, top.picture, b.picture - a.picture, bottom.picture - top.picture});
        }
    painter.draw(std::move(list), drawnWith(), tint);
}

void MeshGraphic::paint(Painter& painter, Color tint) {
    DrawList list{.triangles = mesh_.triangles, .glow = glow};
    for (size_t i = 0; i < mesh_.vertices.size(); ++i)
        list.vertices.push_back({rect().toWorld(mesh_.vertices[i]).xy(), mesh_.colorAt(i), mesh_.uvAt(i)});
    painter.draw(std::move(list), drawnWith(), color_ * tint);
}

}
