#pragma once

#include "engine/core/Math.h"

#include <vector>

namespace engine {

struct Mesh {
    std::vector<Vec3> vertices;
    std::vector<Color> colors; // empty: the material's
    std::vector<int> triangles;
    std::vector<Vec2> uvs; // from the top left; may be empty
    void clear() {         // and keep the room for as many again
        vertices.clear();
        colors.clear();
        triangles.clear();
        uvs.clear();
    }
    Color colorAt(size_t vertex) const { return vertex < colors.size() ? colors[vertex] : Color{}; }
    Vec2 uvAt(size_t vertex) const { return vertex < uvs.size() ? uvs[vertex] : Vec2{}; }

    // All one unit across; the plane lies level.
    static const Mesh& cube();
    static const Mesh& sphere();
    static const Mesh& plane();
};

}
