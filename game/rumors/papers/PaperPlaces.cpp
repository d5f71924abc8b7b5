#include "game/rumors/papers/PaperPlaces.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <optional>
#include <span>

using namespace engine;

namespace {

constexpr Vec2 kPaper{300, 190}, kHalfPaper{185, 125}; // however it is tilted, with its torn edge and its shadow

bool isFree(Vec2 place, std::span<const Vec2> taken, Vec2 room) {
    constexpr float kRounding = 0.5f; // places are saved as fractions of the area
    return std::ranges::none_of(taken, [=](Vec2 other) {
        return std::abs(place.x - other.x) < room.x - kRounding && std::abs(place.y - other.y) < room.y - kRounding;
    });
}

std::optional<Vec2> nearestFree(Vec2 wanted, std::span<const Vec2> taken, Vec2 room, const Bounds& area) {
    if (isFree(wanted, taken, room)) return wanted;
    constexpr int kSteps = 40;
    const Vec2 first = area.min.xy() + kHalfPaper, way = area.max.xy() - kHalfPaper - first;
    std::optional<Vec2> nearest;
    for (int row = 0; row <= kSteps; ++row)
        for (int column = 0; column <= kSteps; ++column) {
            const Vec2 place = first + Vec2{way.x * float(column), way.y * float(row)} / kSteps;
            const bool isNearer = !nearest || (place - wanted).length() < (*nearest - wanted).length();
            if (isNearer && isFree(place, taken, room)) nearest = place;
        }
    return nearest;
}

void layOutInRows(std::vector<Vec2>& places, const Bounds& area) {
    const int perRow = int(std::ceil(std::sqrt(float(places.size()))));
    const Vec2 cell = area.size().xy() / float(perRow);
    for (int i = 0; i < int(places.size()); ++i)
        places[size_t(i)] =
            area.min.xy() + Vec2{cell.x * (float(i % perRow) + 0.5f), cell.y * (float(i / perRow) + 0.5f)};
}

}

void MakeRoom(std::vector<Vec2>& places, const Bounds& area, size_t settled) {
    for (size_t i = settled; i < places.size(); ++i) {
        const std::span taken(places.data(), i);
        auto place = nearestFree(places[i], taken, kPaper, area);
        if (!place) place = nearestFree(places[i], taken, kHalfPaper, area);
        if (!place) return layOutInRows(places, area);
        places[i] = *place;
    }
}

// The nearest within a quarter of the circle, measured in papers. A narrower view, or one that prefers what lies
// straight ahead, would pass some of them by on every way.
int NextPaper(const std::vector<Vec2>& places, int from, Direction direction) {
    int next = -1;
    float nearest = std::numeric_limits<float>::max();
    for (int i = 0; i < int(places.size()); ++i) {
        const Vec2 pixels = places[size_t(i)] - places[size_t(from)];
        const Vec2 way{pixels.x / kHalfPaper.x, pixels.y / kHalfPaper.y};
        const bool isSideways = direction == Direction::Left || direction == Direction::Right;
        const bool isBack = direction == Direction::Left || direction == Direction::Down;
        const float ahead = (isSideways ? way.x : way.y) * (isBack ? -1.0f : 1.0f);
        const float aside = std::abs(isSideways ? way.y : way.x);
        if (i == from || ahead < aside || way.length() >= nearest) continue;
        nearest = way.length();
        next = i;
    }
    return next;
}
