/*
 * Builds a five-cornered chart as triangles around the middle, each corner as far out as its
 * value. The plain shape is five opaque triangles; the soft one draws them a little smaller and
 * adds a rim that fades to nothing.
 */
#include "game/mixing/panels/ChartMesh.h"

#include <algorithm>
#include <cmath>

void FanChartMesh::SetValues(std::span<const float> values) {
    std::ranges::copy(values.first(std::min(values.size(), values_.size())), values_.begin());
    build();
}

Vec3 FanChartMesh::direction(int value) {
    // 0 points straight up and each next number 72 degrees clockwise, so 1 lies at 18 degrees and
    // 5 is 0 again.
    const float angle = (90 - 72 * float(value)) / kDegrees;
    return {std::cos(angle), std::sin(angle)};
}

float FanChartMesh::radius(int value) const {
    float left = std::clamp(values_[size_t(value + 5) % 5], 0.0f, 3.0f), reach = ringWidths_[0];
    // A value of 1.5 takes the innermost width, one whole ring and half the next: 0.36 + 0.88 +
    // 0.44 = 1.68. The clamp to 3 keeps ring inside the array.
    for (size_t ring = 1; left > 0; --left) reach += std::min(left, 1.0f) * ringWidths_[ring++];
    return reach;
}

void FanChartMesh::add(std::initializer_list<Vec3> triangle, std::initializer_list<float> alphas) {
    const float unit = rect().size().y / 6;
    for (const Vec3 corner : triangle) {
        // Taken before the vertex is added, so it is that vertex's own index.
        mesh().triangles.push_back(int(mesh().vertices.size()));
        mesh().vertices.push_back(corner * unit);
    }
    for (const float alpha : alphas) mesh().colors.push_back({1, 1, 1, alpha});
}

void FanChartMesh::build() {
    mesh().clear();
    for (int i = 0; i < 5; ++i) add({{}, direction(i) * radius(i), direction(i + 1) * radius(i + 1)}, {1, 1, 1});
}

void ChartMesh::build() {
    mesh().clear();
    const auto corner = [this](int value) { return direction(value) * (radius(value) - outlineInset_); };
    const auto sharpness = [](Vec3 before, Vec3 at, Vec3 after) { // 0..1
        const float most = std::pow(30.0f, 1.5f);
        const float turn = dot(before + at, at) + dot(after + at, at);
        return std::min(1.0f, std::pow(std::max(0.0f, turn), 1.5f) / most);
    };
    for (int i = 0; i < 5; ++i) {
        const Vec3 a = corner(i), b = corner(i + 1), along = direction(i + 1) - direction(i);
        const Vec3 out = Vec3(-along.y, along.x).normalized() * (outlineInset_ * 1.25f);
        const auto tip = [&](int value, Vec3 at) {
            const Vec3 way = direction(value);
            const float extra = sharpness(corner(value - 1), at, corner(value + 1)) * cornerExtension_;
            // way and out meet at the same angle for both sides of a corner, so their two tips
            // fall on one point and the rim has no gap.
            return at + way * (dot(way, out) + extra);
        };
        add({{}, a, b}, {1, 1, 1});
        add({a, tip(i, a), a + out}, {1, 0, 0});
        add({tip(i + 1, b), b, b + out}, {0, 1, 0});
        add({b, a, a + out}, {1, 1, 0});
        add({b, a + out, b + out}, {1, 0, 0});
    }
}
