/*
 * Puts two boxes before a perspective camera and checks what a pointer at a given pixel hits: a
 * box or nothing. Pixels are worked out from the boxes' places through the camera, so they follow
 * the size of the screen. The detector is called directly, while the picker gets real pointer and
 * key input and is switched on and off by screen signals.
 */
#include "engine/render/Camera.h"
#include "engine/ui/Collider2D.h"
#include "game/dialogue/tutorial/EmptyClickDetector.h"
#include "game/shared/HoverClickPicker.h"
#include "tests/framework/Present.h"
#include "tests/game/config/GameContentFixture.h"

namespace {

// A pixel near the corner of the screen, away from both boxes.
constexpr Vec2 kEmpty{100, 100};

// Two boxes before a camera that sees depth: A left of the middle, B right of it.
struct ScenePickingTest : GameContentFixture {
    void SetUp() override {
        GameContentFixture::SetUp();
        GameObject& object = GameObject::create("Camera");
        object.tag = "MainCamera";
        camera = &object.add<Camera>();
        camera->orthographic = false;
        object.transform().setPosition({0, 0, -10});
        a = &box({-1, 0});
        b = &box({1, 0});
    }
    HoverClickTarget& box(Vec2 place) {
        GameObject& object = GameObject::create("Box");
        object.transform().setPosition(place);
        object.add<BoxCollider2D>().size = {1, 1};
        return object.add<HoverClickTarget>();
    }
    Vec2 pixelOf(HoverClickTarget& target) { return camera->worldToScreen(target.transform().position()).xy(); }
    void moveTo(Vec2 pixel) {
        pointAt(pixel);
        // Gives the picker time to notice the new pointer position and rescale its target.
        frames(2);
    }
    Camera* camera = nullptr;
    HoverClickTarget *a = nullptr, *b = nullptr;
};

}

TEST_F(ScenePickingTest, OnlyClicksBesideEverythingAreEmpty) {
    auto& detector = GameObject::create("Detector").add<EmptyClickDetector>();
    auto fired = [&] {
        return std::pair(detector.PrimarySignal.DispatchCount, detector.AlternateSignal.DispatchCount);
    };
    // A click on a box sends neither signal; one beside them sends the alternate signal until the
    // mode is toggled, then the primary.
    detector.OnClick(pixelOf(*a));
    EXPECT_EQ(fired(), std::pair(0, 0));
    detector.OnClick(kEmpty);
    EXPECT_EQ(fired(), std::pair(0, 1));
    EXPECT_TRUE(EmptyClickDetector::ToggleMode());
    detector.OnClick(kEmpty);
    EXPECT_EQ(fired(), std::pair(1, 1));
    detector.Close();
    // The mode is static and would outlive the detector, so Close has to set it back.
    EXPECT_FALSE(EmptyClickDetector::UsePrimary || detector.alive());
}

TEST_F(ScenePickingTest, PickerPointsAtOneThingWhileItsScreenIsOpen) {
    sig::ScreenEnteredSignal opened;
    sig::ScreenSignal requested;
    auto& view = GameObject::create("Picker").add<HoverClickPicker>();
    view.OwnScreen = ScreenId::Inn;
    present<ScreenTogglePresenter<HoverClickPicker>>(view, opened, requested);
    auto scales = [&] { return std::pair(a->transform().localScale().x, b->transform().localScale().x); };

    opened.Fire(ScreenId::Inn);
    moveTo(pixelOf(*a));
    // The box under the pointer grows by a tenth, and the other one returns to its own size.
    EXPECT_EQ(scales(), std::pair(1.1f, 1.0f));
    moveTo(pixelOf(*b));
    EXPECT_EQ(scales(), std::pair(1.0f, 1.1f));
    // A click on a box goes to the box and is not counted as Picked, but space counts even while
    // the pointer is on B. A click on empty ground counts too.
    tap("mouse/left");
    EXPECT_EQ(b->Clicked.DispatchCount, 1);
    EXPECT_EQ(view.Picked.DispatchCount, 0);
    tap("keyboard/space");
    EXPECT_EQ(view.Picked.DispatchCount, 1);
    moveTo(kEmpty);
    tap("mouse/left");
    EXPECT_EQ(view.Picked.DispatchCount, 2);

    moveTo(pixelOf(*a));
    // Another screen opening ends the hover but leaves the view active.
    opened.Fire(ScreenId::Location);
    frames();
    EXPECT_EQ(scales(), std::pair(1.0f, 1.0f));
    EXPECT_TRUE(view.IsActive()) << "it is hidden when its own screen is asked for";
    requested.Fire(ScreenId::Inn);
    EXPECT_FALSE(view.IsActive());
}
