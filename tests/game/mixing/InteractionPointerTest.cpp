#include "game/mixing/InteractionPointer.h"
#include "engine/render/Camera.h"
#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/input/InputDeviceManager.h"
#include "tests/framework/Present.h"
#include "tests/game/persistence/PersistenceTest.h"

namespace {

struct Thing : IInteractable {
    explicit Thing(Vec2 place) : object(GameObject::create("Thing")) { object.transform().setPosition(place); }
    engine::Transform& Transform() override { return object.transform(); }
    bool IsFocused() const override { return focused; }
    bool IsHeld() const override { return held; }
    bool IsUnavailable() const override { return unavailable; }
    void SetFocused(bool now) override { focused = now; }
    void PickUp() override { held = true; }
    void PutDown() override { held = false; }

    GameObject& object;
    bool focused = false, held = false, unavailable = false;
};

struct InteractionPointerTest : PersistenceTest {
    void SetUp() override {
        PersistenceTest::SetUp();
        GameObject& camera = GameObject::create("Camera");
        camera.tag = "MainCamera";
        camera.add<Camera>();
        camera.transform().setPosition({0, 0, -10});

        input.emplace(stateChanged, stateChanging, promptStyle, saves);
        input->EnableMap(InputMapId::DrinkMixing);
        input->SetAppState(AppStateId::DrinkMixing);
        for (float x : {0.0f, 2.0f, 4.0f}) {
            things.push_back(std::make_shared<Thing>(Vec2{x, 0}));
            interactables.Add(things.back());
        }
        view = &GameObject::create("Pointer").add<InteractionPointerView>();
        present<InteractionPointer>(*view, interactables, *input, saves, orderAdvance, propOpened, pickedUp, putDown,
                                    hintKey);
        plugPad(PadKind::Xbox);
        frames(2);
    }
    void TearDown() override {
        input.reset();
        PersistenceTest::TearDown();
    }
    void push(Vec2 stick, float rest = 0.5f) {
        Input::feedStick("pad/leftStick", stick);
        frames(2);
        Input::feedStick("pad/leftStick", {});
        run(rest);
    }

    sig::AppStateChangedSignal stateChanged;
    sig::AppStateChangingSignal stateChanging;
    sig::PromptStyleSignal promptStyle;
    sig::OrderAdvanceSignal orderAdvance;
    sig::PropOpenedSignal propOpened;
    sig::BlockActionButtonSignal pickedUp;
    sig::UnblockActionButtonSignal putDown;
    sig::HintKeySignal hintKey;
    std::optional<InputDeviceManager> input;
    SharedList<IInteractable> interactables;
    std::vector<std::shared_ptr<Thing>> things;
    InteractionPointerView* view = nullptr;
};

}

TEST(FocusTarget, NearestInTheConeWins) {
    const Vec2 aside = Vec2{std::cos(0.698f), std::sin(0.698f)} * 2; // 40 degrees off
    const struct {
        std::vector<Vec2> offsets;
        int expected;
    } cases[] = {
        {{{3, 0}, {2, 0}}, 1},       {{aside, {3, 0}}, 1}, // counts as 3.8 away
        {{{2, 0}, {2, 0}}, 0},       {{{1, 1}}, 0},        // exactly at the edge
        {{{1, 1.01f}, {-1, 0}}, -1}, {{}, -1},
    };
    for (auto& one : cases) EXPECT_EQ(FindFocusTarget({1, 0}, one.offsets, {90, 1}), one.expected);
}

TEST_F(InteractionPointerTest, StickMovesTheFocusOneThingAtATime) {
    EXPECT_TRUE(things[0]->focused);
    for (const float way : {1, 1, -1, -1, 1}) push({way, 0}, 0.08f);
    EXPECT_TRUE(things[1]->focused) << "each of five quick pushes counts";
    push({-1, 0});
    things[1]->unavailable = true;
    push({1, 0});
    EXPECT_TRUE(things[2]->focused && !things[0]->focused);
    Input::feedButton("pad/dpadLeft", true);
    Input::feedButton("pad/dpadLeft", false);
    frames();
    EXPECT_TRUE(things[0]->focused) << "a quick tap within one frame";
    run(0.5f);
    push({1, 0});
    input->SetAppState(AppStateId::Journal);
    push({-1, 0});
    EXPECT_TRUE(things[2]->focused) << "another screen lies on top";
}

TEST_F(InteractionPointerTest, TheNextArrowMayBePressedBeforeTheLastIsLetGo) {
    things[2]->object.transform().setPosition(Vec2{2, 2});
    for (const Vec2 way : {Vec2{1, 0}, {1, 1}, {0, 1}}) {
        Input::feedStick("pad/leftStick", way);
        frames(2);
    }
    EXPECT_TRUE(things[2]->focused);
    Input::feedStick("pad/leftStick", {0, -1});
    frames(2);
    EXPECT_TRUE(things[2]->focused) << "a stick that is let go swings back";
}

TEST_F(InteractionPointerTest, HeldThingIsCarriedButNotOffTheScreen) {
    tap("pad/south");
    EXPECT_TRUE(things[0]->held);
    Input::feedStick("pad/leftStick", {1, 0});
    run(10);
    const float x = things[0]->Transform().position().x;
    EXPECT_GT(x, 8);
    EXPECT_LT(x, 9.6f);
    Input::feedStick("pad/leftStick", {});

    things[0]->unavailable = true;
    tap("pad/east");
    EXPECT_TRUE(!things[0]->held && things[0]->focused) << "the first thing gets the focus";
    EXPECT_EQ(orderAdvance.DispatchCount, 0);
    tap("pad/east");
    EXPECT_EQ(orderAdvance.DispatchCount, 1);
}

TEST_F(InteractionPointerTest, MouseTakesOverWithEmptyHands) {
    tap("pad/south");
    pointAt({500, 500});
    frames(2);
    EXPECT_FALSE(things[0]->held);
    EXPECT_EQ(putDown.DispatchCount, 1);

    tap("keyboard/space");
    EXPECT_TRUE(things[0]->focused && !things[0]->held) << "first the player sees where the keys would begin";
    pointAt({700, 500});
    frames(2);
    EXPECT_FALSE(things[0]->focused) << "the mouse goes on";
    Input::feedStick("pad/leftStick", {0.6f, 0});
    run(0.5f);
    EXPECT_FALSE(things[0]->focused || things[1]->focused) << "the stick is worn and does not come to rest";
    tap("keyboard/space");
    tap("keyboard/space");
    EXPECT_TRUE(things[0]->held);
}

TEST_F(InteractionPointerTest, HintsAreThoseOfAFullHandUntilItIsEmptyAndNobodyElsesChange) {
    const auto& hint = hintKey.GetLastArgument<std::string>();
    tap("pad/south");
    EXPECT_EQ(hint, kHeldHints);
    tap("pad/south");
    EXPECT_EQ(hint, kFreeHints);
    hintKey.Fire(std::string(kExplanationHints)); // a lesson lies over the table
    pointAt({500, 500});
    tap("pad/west");
    EXPECT_EQ(hint, kExplanationHints);
}
