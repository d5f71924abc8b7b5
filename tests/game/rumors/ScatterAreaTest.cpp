#include "game/rumors/papers/ScatterArea.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

using namespace engine;

TEST(JitteredGridScatterTest, GivesEachCellAPointNearItsMiddleAndAwayFromTheEdges) {
    const std::pair<int, int> cellsInARow[] = {{0, 0}, {1, 1}, {2, 2}, {4, 2}, {5, 3}, {9, 3}, {10, 4}};
    for (auto [count, row] : cellsInARow) {
        const float half = 0.5f / float(row);
        for (int repetition = 0; repetition < 50; ++repetition) {
            const auto points = JitteredGridScatter(count);
            ASSERT_EQ(int(points.size()), row * row) << count;
            for (int i = 0; i < row * row; ++i) {
                const Vec2 middle = Vec2{float(i % row) + 0.5f, float(i / row) + 0.5f} * (2 * half);
                const Vec2 shift = points[size_t(i)] - middle;
                EXPECT_LE(std::max(std::abs(shift.x), std::abs(shift.y)), half / 2 + 1e-5f) << count << ", point " << i;
                if (row > 1) {
                    EXPECT_GE(points[size_t(i)].x, half - 1e-5f);
                    EXPECT_LE(points[size_t(i)].y, 1 - half + 1e-5f);
                }
            }
        }
    }
}

TEST(ScatterAreaTest, OnlyPlacesWithinItCount) {
    constexpr float max = std::numeric_limits<float>::max(), inf = std::numeric_limits<float>::infinity();
    for (Vec2 inside : {Vec2{0, 0}, Vec2{1, 1}, Vec2{0.5f, 0.2f}}) EXPECT_TRUE(IsWithinArea(inside));
    for (Vec2 outside : {Vec2{max, max}, Vec2{inf, inf}, Vec2{NAN, 0.5f}, Vec2{0.5f, -0.01f}, Vec2{1.01f, 0.5f}})
        EXPECT_FALSE(IsWithinArea(outside));
}

TEST(ScatterAreaTest, NineNewPiecesLieApart) {
    std::vector<Vec2> taken;
    for (int i = 0; i < 9; ++i) {
        const Vec2 place = EmptiestPlace(taken);
        for (Vec2 other : taken) EXPECT_GT((place - other).length(), 0.15f);
        taken.push_back(place);
    }
}
