/*
 * Derives the logical screen from the window's real pixels, the one value stored here.
 */
#include "engine/system/Screen.h"

#include <algorithm>

namespace engine {

namespace {
constexpr Vec2 kLeast{1920, 1080}; // logical pixels that are always there
Vec2i& pixels() {
    static Vec2i size{1920, 1080};
    return size;
}
}

namespace Screen {
int width() { return int(std::lround(size().x)); }
int height() { return int(std::lround(size().y)); }
Vec2 size() { return Vec2{float(pixels().x), float(pixels().y)} / detail::screenScale(); }
}

namespace detail {

void setScreenSize(Vec2i window) {
    // A window without area keeps the last size, so the scale never becomes 0.
    if (window.x > 0 && window.y > 0) pixels() = window;
}

Vec2i screenPixels() { return pixels(); }

// The tighter direction decides: 2560 x 1080 gives 1, thus 2560 x 1080 logical pixels.
float screenScale() { return std::min(float(pixels().x) / kLeast.x, float(pixels().y) / kLeast.y); }

Vec2 windowToLogical(Vec2 point) { return Vec2{point.x, float(pixels().y) - point.y} / screenScale(); }

}

}
