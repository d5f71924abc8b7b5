#include "game/mixing/DrinkMixingService.h"
#include "game/mixing/MixingConfig.h"
#include "tests/game/config/GameContentFixture.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using enum IngredientCategory;

namespace {

struct DrinkMixingServiceTest : GameContentFixture {
    void pour(IngredientCategory category, float fill, float step = 0.01f) {
        for (int i = 0; i < 2000 && mix.Fill() < fill - 0.001f; ++i) mix.Pour(step, category);
    }
    void rest() { run(MixingConfig::instance().StopDelay + MixingConfig::instance().SettleDelay + 0.1f); }
    int portions() const { return mix.FinishedPortions(); }

    DrinkMixingService mix;
};

TEST_F(DrinkMixingServiceTest, MoreThanHalfAPortionCountsAsOne) {
    const struct {
        float poured, step;
        int portions;
    } cases[] = {{0.3f, 0.01f, 1}, {0.35f, 0.01f, 2}, {1, 0.01f, 5},
                 {0.2f, 0.05f, 1}, {0.2f, 0.1f, 1},   {0.4f, 0.1f, 2}}; // exactly to the edge
    for (const auto& one : cases) {
        mix.ResetMix();
        pour(Thorn, one.poured, one.step);
        EXPECT_TRUE(mix.IsPouring);
        rest();
        EXPECT_FALSE(mix.IsPouring);
        EXPECT_EQ(portions(), one.portions) << one.poured << " in steps of " << one.step;
        EXPECT_FLOAT_EQ(mix.Fill(), float(one.portions) / 5);
        EXPECT_EQ(mix.ComputeProfile()[size_t(Thorn)], one.portions);
    }
}

TEST_F(DrinkMixingServiceTest, FullGlassIsReadyAndTakesNoMore) {
    pour(Honey, 0.6f);
    pour(Smoke, 1);
    EXPECT_EQ(mix.DrinkReady.DispatchCount, 0);
    rest();
    EXPECT_EQ(mix.DrinkReady.DispatchCount, 1);
    mix.Pour(0.1f, Salt);
    EXPECT_FALSE(mix.IsPouring);
    EXPECT_THAT(mix.GetClampedProfile(), ElementsAre(3, 0, 2, 0, 0));
    EXPECT_THAT(mix.GetMainCategories(), ElementsAre(Honey));
    EXPECT_THAT(mix.GetSideCategories(), ElementsAre(Honey, Smoke));
}

TEST_F(DrinkMixingServiceTest, LatestOfEqualTastesComesFirst) {
    pour(Moss, 0.4f);
    pour(Thorn, 0.8f);
    rest();
    EXPECT_THAT(mix.GetSideCategories(), ElementsAre(Thorn, Moss));
}

TEST_F(DrinkMixingServiceTest, BaseItemAddsToTheTasteAndTakesFromIt) {
    const MixingItemRecord item{.Profile = {0, 2, -1, 0, 0}};
    pour(Smoke, 0.2f);
    rest();
    mix.SetBaseItem(&item);
    EXPECT_THAT(mix.ComputeProfile(), ElementsAre(0, 2, 0, 0, 0));
    EXPECT_THAT(mix.GetAllCategories(), ElementsAre(Thorn));
    mix.ClearBaseItem();
    EXPECT_THAT(mix.GetAllCategories(), ElementsAre(Smoke));
}

TEST_F(DrinkMixingServiceTest, WhatIsPouredOutIsGonePortionByPortion) {
    pour(Honey, 0.6f);
    pour(Salt, 0.8f);
    rest();
    mix.RewindTo(0.5f); // half a portion is none
    EXPECT_FLOAT_EQ(mix.Fill(), 0.4f);
    EXPECT_EQ(mix.MixRewound.DispatchCount, 1);
    EXPECT_THAT(mix.ComputeProfile(), ElementsAre(2, 0, 0, 0, 0));

    pour(Honey, 1);
    mix.RemoveLastPortion(); // at once, before the last one was finished
    EXPECT_FLOAT_EQ(mix.Fill(), 0.8f);
    while (mix.RemoveLastPortion() > 0) {
    }
    EXPECT_EQ(mix.Fill(), 0);

    const struct {
        float poured, left, fill;
    } cases[] = {{0.3f, 0.2f, 0.2f}, {0.35f, 0.2f, 0.2f}, {0.35f, 0.199f, 0.2f}, {0.45f, 0.395f, 0.4f}};
    for (const auto& one : cases) { // out of a portion that was not finished
        mix.ResetMix();
        pour(Thorn, one.poured);
        mix.RewindTo(one.left);
        EXPECT_FLOAT_EQ(mix.Fill(), one.fill) << one.poured << " down to " << one.left;
    }
}

}
