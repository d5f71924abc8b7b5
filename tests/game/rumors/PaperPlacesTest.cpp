#include "game/rumors/papers/PaperPlaces.h"

#include <gtest/gtest.h>

#include <random>
#include <set>

using namespace engine;

namespace {

constexpr Bounds kCork{{115, 127}, {1105, 977}}, kBook{{240, 175}, {1680, 825}};

// Wherever players put them: anywhere, or all in a heap.
std::vector<Vec2> anyPlaces(std::mt19937& random, const Bounds& area, int count) {
    const bool isHeap = random() % 4 == 0;
    std::uniform_real_distribution<float> part(isHeap ? 0.45f : 0, isHeap ? 0.55f : 1);
    std::vector<Vec2> places;
    for (int i = 0; i < count; ++i) {
        const float x = part(random), y = part(random);
        places.push_back({lerp(area.min.x, area.max.x, x), lerp(area.min.y, area.max.y, y)});
    }
    return places;
}

std::set<int> reachedFrom(int first, const std::vector<Vec2>& places) {
    std::set<int> reached{first};
    std::vector<int> open{first};
    while (!open.empty()) {
        const int from = open.back();
        open.pop_back();
        for (Direction way : {Direction::Left, Direction::Right, Direction::Up, Direction::Down})
            if (const int next = NextPaper(places, from, way); next >= 0 && reached.insert(next).second)
                open.push_back(next);
    }
    return reached;
}

}

TEST(PaperPlacesTest, EveryPaperCanBeTakenByMouseAndReachedByKeys) {
    std::mt19937 random(5);
    for (int round = 0; round < 4000; ++round) {
        const Bounds& area = round % 2 ? kCork : kBook;
        const int count = 2 + int(random() % 11);
        auto places = anyPlaces(random, area, count);
        for (int i = 0; i < count; ++i)
            ASSERT_EQ(int(reachedFrom(i, places).size()), count) << "round " << round << ", also while they fly";
        MakeRoom(places, area);
        for (int i = 0; i < count; ++i) {
            ASSERT_TRUE(area.contains(places[size_t(i)]));
            ASSERT_EQ(int(reachedFrom(i, places).size()), count) << "round " << round;
            for (int other = 0; other < i; ++other) {
                const Vec2 way = places[size_t(i)] - places[size_t(other)];
                ASSERT_TRUE(std::abs(way.x) > 170 || std::abs(way.y) > 108) << "round " << round;
            }
        }
    }
}

TEST(PaperPlacesTest, OnlyWhatIsPutDownOnOthersGivesWay) {
    const std::vector<Vec2> before{{300, 300}, {310, 440}, {900, 800}, {320, 310}};
    auto places = before;
    MakeRoom(places, kCork, 3);
    EXPECT_TRUE(std::equal(before.begin(), before.end() - 1, places.begin()));
    EXPECT_LT((places[3] - before[3]).length(), 330) << "but not far";

    const std::vector<Vec2> side{{500, 500}, {500, 689.9f}}; // by side, but for what saving has rounded off
    places = side;
    MakeRoom(places, kCork);
    EXPECT_EQ(places, side);
}

TEST(PaperPlacesTest, ADirectionLeadsToTheNearestThatLiesThatWay) {
    const std::vector<Vec2> places{{500, 500}, {800, 560}, {820, 250}, {480, 300}, {200, 480}};
    EXPECT_EQ(NextPaper(places, 0, Direction::Right), 1);
    EXPECT_EQ(NextPaper(places, 0, Direction::Down), 3);
    EXPECT_EQ(NextPaper(places, 0, Direction::Left), 4);
    EXPECT_EQ(NextPaper(places, 0, Direction::Up), -1);
}
