/*
 * Checks the arithmetic that divides journal entries and log lines among pages, and the removal of
 * chosen tags from text. These are free functions, so no game is started.
 */
#include "game/journal/Leaves.h"
#include "game/journal/JournalLogPage.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

TEST(LeavesTest, AListHasOneLeafEvenWhenEmpty) {
    // Entries, entries per leaf, leaves: 60 by 9 is six full leaves and a part, so 7.
    const std::tuple<int, int, int> lists[] = {{0, 9, 1}, {1, 9, 1}, {9, 9, 1}, {10, 9, 2}, {18, 9, 2}, {60, 9, 7}};
    for (auto [entries, perLeaf, leaves] : lists) EXPECT_EQ(LeafCount(entries, perLeaf), leaves) << entries;
}

TEST(LeavesTest, LinesFillOnePageAfterTheOther) {
    const auto pages = [](std::vector<float> heights) { return FirstLinesOfPages(heights, 100); };
    EXPECT_THAT(pages({}), ElementsAre(0));
    EXPECT_THAT(pages({50, 50}), ElementsAre(0)) << "exactly full";
    EXPECT_THAT(pages({50, 50, 1}), ElementsAre(0, 2));
    EXPECT_THAT(pages({60, 60, 30, 20}), ElementsAre(0, 1, 3));
    EXPECT_THAT(pages({40, 140, 40}), ElementsAre(0, 1, 2)) << "one that is too high stands alone";
}

TEST(LogTextTest, LeavesOutWhatOnlyAPopupShows) {
    const std::pair<const char*, const char*> texts[] = {
        {"Good evening.", "Good evening."},
        {"<b>Good</b> <color=#ff0000>evening</color>.", "Good evening."},
        {"<bow> <b", "<bow> <b"},
        {"1 < 2 <wave>or</wave> so", "1 < 2 <wave>or</wave> so"},
    };
    // Only complete tags with a listed name go: "bow" merely begins like "b", and "<b" is never
    // closed.
    for (auto& [said, written] : texts) EXPECT_EQ(WithoutTags(said, {"b", "color"}), written);
}
