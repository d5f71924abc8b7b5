#include "game/rumors/papers/ScatterArea.h"

#include "engine/core/Random.h"

#include <algorithm>
#include <cmath>
#include <limits>

using namespace engine;

Bounds ScatterArea::GetWorldBounds() const {
    const Rect area = areaGraphic_->rect().screenBounds();
    return {area.min(), area.max()};
}

Vec3 ScatterArea::NormalizedToWorld(Vec2 part) const {
    const Rect area = areaGraphic_->rect().rect();
    return areaGraphic_->rect().toWorld({area.x + part.x * area.width, area.y + part.y * area.height});
}

Vec2 ScatterArea::WorldToNormalized(Vec2 world) const { return areaGraphic_->rect().fractionAt(world); }

std::vector<Vec2> JitteredGridScatter(int count) {
    const int cells = int(std::ceil(std::sqrt(float(count)))); // in a row
    const float half = 0.5f / float(cells);
    const auto jitter = [&](float random, int cell) { // so little that nine papers don't cover each other
        const float shift = (random - 0.5f) * half / 5;
        if (cell == 0 && shift < 0) return -shift;
        return cell == cells - 1 && shift >= 0 ? -shift : shift;
    };
    std::vector<Vec2> points;
    for (int row = 0; row < cells; ++row)
        for (int column = 0; column < cells; ++column) {
            const float x = Random::value(), y = Random::value();
            points.push_back(
                {float(2 * column + 1) * half + jitter(x, column), float(2 * row + 1) * half + jitter(y, row)});
        }
    return points;
}

Vec2 EmptiestPlace(const std::vector<Vec2>& taken) {
    const auto room = [&taken](Vec2 place) {
        float nearest = std::numeric_limits<float>::max();
        for (Vec2 other : taken) nearest = std::min(nearest, (place - other).length());
        return nearest;
    };
    return std::ranges::max(JitteredGridScatter(9), {}, room);
}
