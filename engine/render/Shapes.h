#pragma once

#include "engine/render/Image.h"

#include <SDL_render.h>

#include <algorithm>
#include <cmath>

namespace engine::detail {

// Pixels that lie somewhere on the screen.
struct Sheet {
    SDL_Rect area;
    uint32_t* pixels;
    int pitch;
    uint32_t* at(int x, int y) const { return pixels + ptrdiff_t(y - area.y) * pitch + (x - area.x); }
};

// A pixel belongs to a shape when its middle does.
inline int firstCentreFrom(float edge) {
    const float from = std::clamp(edge, -1e6f, 1e6f) - 0.5f;
    const int whole = int(from);
    return float(whole) < from ? whole + 1 : whole;
}

inline constexpr int kWidestArea = 256;

// Draws what of the triangles lies within the area, which is no wider than that. What a pixel becomes does not depend
// on the area.
void drawTriangles(const Sheet& sheet, const SDL_Rect& area, const SDL_Vertex* vertices, const int* indices, int count,
                   const Pixmap* texture);

}
