/*
 * Checks that a bookmark stands 24 units higher while its button cannot be pressed or is locked,
 * and comes down again otherwise.
 */
#include "game/journal/ButtonLift.h"

#include "game/journal/TintedLabel.h"
#include "tests/game/composition/GameFixture.h"

struct ButtonLiftTest : GameFixture {};

TEST_F(ButtonLiftTest, RaisesWhatCannotBePressedOrIsLocked) {
    reachTitle();
    const Ref<Prefab> prefab = Assets::get<Prefab>("prefabs/journal/bookmark.json");
    GameObject& bookmark = Assets::instantiate(*prefab);
    frames(2);
    auto& lift = *bookmark.get<ButtonLift>();
    auto& button = *bookmark.get<Button>();
    // The first child is what moves, not the bookmark itself.
    const auto height = [&] { return bookmark.child(0).transform().localPosition().y; };
    const auto heightSoon = [&] {
        run(0.3f);
        return height();
    };
    const float rest = height();

    button.setInteractable(false);
    EXPECT_FLOAT_EQ(heightSoon(), rest + 24);
    button.setInteractable(true);
    EXPECT_FLOAT_EQ(heightSoon(), rest);

    lift.Lock();
    EXPECT_FLOAT_EQ(heightSoon(), rest) << "not before the next refresh";
    lift.Refresh();
    EXPECT_FLOAT_EQ(heightSoon(), rest + 24);
    lift.Unlock();
    EXPECT_FLOAT_EQ(heightSoon(), rest + 24);
    lift.Refresh();
    // Refresh would start it on its way down; the snap puts it at full height at once, so no time
    // runs before the check.
    lift.SnapRaised();
    EXPECT_FLOAT_EQ(height(), rest + 24);
}
