/*
 * A texture of 3 by 2 has six pixels, each 0xffff0033: alpha 255, red 255, green 0 and blue 0.2 *
 * 255 = 51.
 */
#include "game/shared/SpawnedHolder.h"

#include "engine/render/RenderAccess.h"
#include "engine/test/TestApp.h"

#include <gmock/gmock.h>

struct SpawnedHolderTest : TestApp {};

TEST_F(SpawnedHolderTest, ASolidTextureHasItsColourEverywhere) {
    boot();
    const auto texture = SpawnedHolder::CreateSolidTexture(3, 2, {1, 0, 0.2f, 1});
    EXPECT_THAT(RenderAccess::image(*texture)->pixels.pixels,
                testing::ElementsAre(0xffff0033, 0xffff0033, 0xffff0033, 0xffff0033, 0xffff0033, 0xffff0033));
}
