/*
 * Checks the rules of the rumor board on records made by hand, with no app or story behind them.
 * Matching wants an open group that has exactly the pinned pieces, the loose list gathers the
 * pieces of open groups, and a drop is given to the closest slot.
 */
#include "game/things/RumorMatching.h"

#include "game/rumors/RumorBoardView.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

RumorGroupRecord rumor(uint64_t id, std::initializer_list<uint64_t> pieces) {
    RumorGroupRecord record{.Id = id};
    for (uint64_t piece : pieces) record.Pieces.push_back({.Id = piece});
    return record;
}
std::vector<uint64_t> idsOf(const std::vector<const RumorPiece*>& pieces) {
    std::vector<uint64_t> ids;
    for (const RumorPiece* piece : pieces) ids.push_back(piece->Id);
    return ids;
}

}

TEST(RumorMatchingTest, ThreePiecesMakeTheOpenRumorThatConsistsOfThem) {
    // Groups 1 and 2 are too small on purpose: neither no pieces nor the pair 11 and 12 may match,
    // though a group consists of just these. A match of 0 means that none is found.
    const std::vector rumors{rumor(1, {}), rumor(2, {11, 12}), rumor(3, {11, 12, 13}), rumor(4, {11, 12, 14})};
    struct {
        std::vector<uint64_t> submitted, completed;
        uint64_t match;
    } const cases[] = {
        {{11, 12, 13}, {}, 3}, {{13, 11, 12}, {}, 3},     {{12, 14, 11}, {}, 4}, {{11, 12, 13}, {3}, 0},
        {{11, 12}, {}, 0},     {{11, 12, 13, 14}, {}, 0}, {{11, 13, 14}, {}, 0}, {{}, {}, 0},
    };
    for (const auto& [submitted, completed, match] : cases) {
        std::vector<RumorPiece> pieces;
        for (uint64_t id : submitted) pieces.push_back({.Id = id});
        std::vector<const RumorPiece*> pinned;
        // The pointers are taken only once pieces is full, since a growing vector would move its
        // elements.
        for (const RumorPiece& piece : pieces) pinned.push_back(&piece);
        const RumorGroupRecord* found = MatchRumor(rumors, pinned, completed);
        EXPECT_EQ(found ? found->Id : 0, match) << testing::PrintToString(submitted);
    }
}

TEST(RumorMatchingTest, EachPieceOfAnOpenRumorHangsThereOnce) {
    const std::vector rumors{rumor(1, {11, 12, 13}), rumor(2, {13, 14, 15}), rumor(3, {16, 17, 18})};
    // The result follows the order of the groups, not of the ids passed in, and 13 comes once
    // although two open groups have it.
    EXPECT_THAT(idsOf(LoosePieces(rumors, {15, 13, 11}, {})), ElementsAre(11, 13, 15));
    EXPECT_THAT(idsOf(LoosePieces(rumors, {11, 12, 13, 14}, {1})), ElementsAre(13, 14)) << "shared with an open one";
    EXPECT_TRUE(LoosePieces(rumors, {16, 17, 18}, {3}).empty());
}

TEST(RumorMatchingTest, DropGoesToTheNearestPlaceHoweverFar) {
    const std::vector<Vec2> slots{{0, 100}, {0, 0}, {0, -100}};
    // The drop at height 50 lies 50 from both slot 0 and slot 1, and the earlier slot wins. At -50
    // slot 1 wins over slot 2 in the same way.
    const std::pair<Vec2, size_t> drops[] = {
        {{0, 90}, 0}, {{300, -60}, 2}, {{0, 50}, 0}, {{0, -50}, 1}, {{0, 9999}, 0}};
    for (auto& [place, slot] : drops) EXPECT_EQ(NearestSlot(place, slots), slot) << place.x << ", " << place.y;
}
