/*
 * Sets a mark blinking, waits until its alpha has dropped below 0.7, then shows it without the
 * last flag and expects full opacity again.
 */
#include "game/shared/DeltaMarks.h"
#include "engine/render/Renderer.h"
#include "engine/test/TestApp.h"

struct DeltaMarksTest : TestApp {};

TEST_F(DeltaMarksTest, MarkIsFullyThereAgainAfterItHasBlinked) {
    boot();
    GameObject& mark = GameObject::create("Plus");
    const auto& sprite = mark.add<SpriteRenderer>();
    ShowMark(mark, true, true);
    ASSERT_TRUE(until([&] { return sprite.color().a < 0.7f; }, 2));
    ShowMark(mark, true, false);
    run(0.2f);
    EXPECT_EQ(sprite.color().a, 1);
}
