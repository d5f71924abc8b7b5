/*
 * Puts 2D collider shapes, and the point queries over them, through points chosen right at their
 * edges. One test builds a turned box, a scaled circle and a triangle and runs one table of points
 * through contains and closestPoint. The other keeps a single box and changes its scale, layer and
 * enabled state between queries at the same spot.
 */
#include "engine/ui/Collider2D.h"
#include "engine/test/TestApp.h"

#include <limits>

namespace engine {
namespace {

struct Collider2DTest : TestApp {
    void SetUp() override { boot(); }
    GameObject& place(Vec3 at, Vec3 euler = {}, Vec3 scale = {1, 1, 1}) {
        GameObject& object = GameObject::create("shape");
        object.transform().setPosition(at);
        object.transform().setEuler(euler);
        object.transform().setLocalScale(scale);
        return object;
    }
};

TEST_F(Collider2DTest, AShapeHasItsEdgesAndNothingBeyond) {
    // Turned a quarter and doubled along its own x, the 1.1 by 0.3 box stands 2.2 high and 0.3
    // wide: x runs from 3.15 to 3.45, y from -2.8 to -0.6. The table takes points on those edges
    // and a hundredth beyond.
    auto& box = place({3.3f, -1.7f, 2}, {0, 0, 90}, {2, 1, 1}).add<BoxCollider2D>();
    box.size = {1.1f, 0.3f};
    auto& circle = place({10, 0, 0}, {}, {2, 2, 1}).add<CircleCollider2D>();
    auto& triangle = place({20, 0, 0}).add<PolygonCollider2D>();
    triangle.points = {{0, 0}, {2, 0}, {0, 2}};

    const float inf = std::numeric_limits<float>::infinity(), nan = std::numeric_limits<float>::quiet_NaN();
    struct Case {
        const Collider2D& shape;
        Vec2 point;
        bool inside;
    };
    for (const Case& c : std::vector<Case>{{box, {3.3f, -0.6f}, true},
                                           {box, {3.45f, -1.7f}, true},
                                           {box, {3.3f, -0.59f}, false},
                                           {box, {3.46f, -1.7f}, false},
                                           {circle, {11, 0}, true},
                                           {circle, {10.8f, 0.8f}, false},
                                           {triangle, {21, 1}, true},
                                           {triangle, {20, 0}, true},
                                           {triangle, {21.1f, 1}, false},
                                           {triangle, {20.5f, 0.5f}, true},
                                           {box, {inf, 0}, false},
                                           {circle, {nan, nan}, false}}) {
        EXPECT_EQ(c.shape.contains(c.point), c.inside) << c.point.x << " " << c.point.y;
        // A point inside is its own closest point. NaN equals nothing, itself included, so such
        // rows are left out here.
        if (std::isfinite(c.point.x)) {
            EXPECT_EQ(c.shape.closestPoint(c.point) == c.point, c.inside) << c.point.x << " " << c.point.y;
        }
    }
    // Past the slanted side, the answer is the foot of the perpendicular: (2, 2) from the corner
    // falls to (1, 1).
    EXPECT_NEAR(triangle.closestPoint({22, 2}).x, 21, 1e-4);
    EXPECT_NEAR(circle.closestPoint({10, 5}).y, 1, 1e-4);
    EXPECT_NEAR(box.bounds().max.y, -0.6f, 1e-4);
    EXPECT_NEAR(box.bounds().min.x, 3.15f, 1e-4);
    EXPECT_NEAR(circle.bounds().max.x, 11, 1e-4);
    const Bounds bounds{{0, 0, 3}, {2, 1, 3}}; // of something flat
    EXPECT_TRUE(bounds.contains({0, 1, 3}) && bounds.contains({2, 0.5f, 3}));
    EXPECT_FALSE(bounds.contains({2.1f, 0, 3}) || bounds.contains({1, 0, 2.9f}) || bounds.contains({1, -0.1f, 3}));
}

TEST_F(Collider2DTest, WhatIsFlatOrAsleepIsNeverHit) {
    GameObject& flat = place({0, 0, 0}, {}, {0, 0, 1});
    auto& box = flat.add<BoxCollider2D>();
    EXPECT_FALSE(box.contains({0.2f, 0}));
    flat.transform().setLocalScale({1, 1, 1});
    EXPECT_EQ(Physics2D::at({0.2f, 0}), &box);
    flat.layer = 3;
    // The mask has one bit per layer, so 1u << 2 passes over layer 3.
    EXPECT_EQ(Physics2D::at({0.2f, 0}, {1u << 2}), nullptr);
    EXPECT_EQ(Physics2D::at({0.2f, 0}, {1u << 3}), &box);
    box.setEnabled(false);
    EXPECT_EQ(Physics2D::at({0.2f, 0}), nullptr);
}

}
}
