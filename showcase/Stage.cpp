/*
 * Builds ground and sky as one mesh when the stage wakes. Each pair of neighbouring rings is
 * joined by 24 four-cornered boards, so twelve rings give 11 * 24 = 264 boards.
 */
#include "showcase/Stage.h"

#include <numbers>

using namespace engine;

namespace {

constexpr int kSides = 24;

struct Ring {
    float radius, height;
    Color color;
    float grain = 0; // by how much every other board is darker
};
constexpr Color kDusk{0.25f, 0.17f, 0.28f};
// The order is the shape: outward along the ground, then up and inward. Radius 0 at both ends
// closes the middle and the top.
constexpr Ring kRings[] = {
    {0, 0, {0.42f, 0.27f, 0.20f}, 0.06f},
    {1.5f, 0, {0.39f, 0.25f, 0.19f}, 0.06f},
    {3, 0, {0.31f, 0.19f, 0.16f}, 0.06f},
    {4.5f, 0, {0.22f, 0.13f, 0.13f}, 0.06f},
    {6, 0, {0.15f, 0.09f, 0.12f}},
    {9, 0, {0.13f, 0.08f, 0.14f}},
    {13, 0, {0.15f, 0.10f, 0.18f}},
    {20, 0, {0.19f, 0.13f, 0.22f}},
    {45, 0, kDusk},
    {45, 5, {0.19f, 0.15f, 0.27f}},
    {43, 14, {0.12f, 0.12f, 0.22f}},
    {0, 45, {0.06f, 0.07f, 0.16f}},
};

// Side 6 of 24 is a quarter turn; side 24 comes round to side 0 and closes the ring.
Vec3 pointOn(const Ring& ring, int side) {
    const float angle = 2 * std::numbers::pi_v<float> * float(side) / kSides;
    return {ring.radius * std::cos(angle), ring.height, ring.radius * std::sin(angle)};
}

}

void Stage::awake() {
    Mesh& all = mesh();
    for (size_t ring = 0; ring + 1 < std::size(kRings); ++ring)
        for (int side = 0; side < kSides; ++side) {
            // Boards share no vertices, since neighbours may differ in shade.
            const int first = int(all.vertices.size());
            const Ring &inner = kRings[ring], &outer = kRings[ring + 1];
            // Odd boards are darker: a grain of 0.06 leaves 0.94 of the colour.
            const float shade = side % 2 ? 1 - inner.grain : 1;
            for (const auto& [edge, corner] :
                 {std::pair(&inner, side), {&inner, side + 1}, {&outer, side + 1}, {&outer, side}}) {
                all.vertices.push_back(pointOn(*edge, corner));
                all.colors.push_back(edge->color * Color{shade, shade, shade});
            }
            // Two triangles for each board; the second board uses 4, 5, 6 and 4, 6, 7.
            for (int index : {0, 1, 2, 0, 2, 3}) all.triangles.push_back(first + index);
        }
}
