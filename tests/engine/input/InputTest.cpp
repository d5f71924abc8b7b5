/*
 * Feeds keys, mouse and pads into the engine and checks what the actions of input.json make of
 * them. SetUp loads three maps and subscribes to the performed and canceled events of their
 * actions, which append "+Name " or "-Name " to log. A test enables the maps it needs, feeds
 * input, and compares taken(), which also empties the log for the next step.
 */
#include "engine/input/InputActions.h"
#include "engine/input/Keys.h"
#include "engine/test/TestApp.h"

namespace engine {
namespace {

struct InputTest : TestApp {
    void SetUp() override {
        // The tests rely on its overlaps: keyboard/space serves both Advance and Close, Click has
        // a binding in each group, and the bindings of Point and Move have no group.
        write("input.json", R"({
          "schemes": [ { "name": "Desk", "group": "desk" }, { "name": "Sofa", "group": "sofa" } ],
          "ui": { "point": "Menu/Point", "click": "Menu/Click" },
          "maps": [
            { "name": "Menu", "actions": [
              { "name": "Point", "type": "vector2", "bindings": [ { "path": "mouse/position" } ] },
              { "name": "Click", "type": "pressRelease", "bindings": [ { "path": "mouse/left", "group": "desk" },
                                                                       { "path": "pad/south", "group": "sofa" } ] } ] },
            { "name": "Inn", "actions": [
              { "name": "Advance", "bindings": [ { "path": "keyboard/space" }, { "path": "keyboard/enter" } ] },
              { "name": "Move", "type": "vector2", "bindings": [ { "path": "keyboard/wasd" }, { "path": "pad/leftStick" } ] } ] },
            { "name": "Journal", "actions": [
              { "name": "Close", "type": "pressRelease", "bindings": [ { "path": "keyboard/space" } ] } ] } ] })");
        boot();
        actions = Assets::get<InputActions>("input.json");
        for (auto& map : actions->maps())
            for (int i = 1; i <= map->actionCount(); ++i) record(map->action(i));
    }
    void TearDown() override {
        // The handlers write into this fixture, so they are dropped before the app goes down.
        bag.clear();
        TestApp::TearDown();
    }
    void record(InputAction& action) {
        bag += action.performed.on([this](InputAction& source) { log += "+" + source.name() + " "; });
        bag += action.canceled.on([this](InputAction& source) { log += "-" + source.name() + " "; });
    }
    std::string taken() { return std::exchange(log, {}); }

    Ref<InputActions> actions;
    std::string log;
    Bag bag;
};

TEST_F(InputTest, ActionsAnswerOnlyWhileTheirMapIsEnabled) {
    tap("keyboard/space");
    EXPECT_EQ(taken(), "");
    actions->map("Inn").enable();
    tap("keyboard/space");
    // Advance has no pressRelease type, so letting go reports nothing, unlike Click below.
    EXPECT_EQ(taken(), "+Advance ");
    actions->map("Menu").enable();
    press("mouse/left");
    EXPECT_TRUE(actions->ui().click->pressed());
    release("mouse/left");
    EXPECT_EQ(taken(), "+Click -Click ");
    EXPECT_THROW(actions->map("Cellar"), ArgumentError);
    EXPECT_THROW(actions->map("Inn").action("Dance"), ArgumentError);
    EXPECT_THROW(actions->map("Inn").action(0), ArgumentError);
}

TEST_F(InputTest, OneActionHeldTwiceIsPerformedOnce) {
    actions->map("Inn").enable();
    press("keyboard/space");
    press("keyboard/enter");
    release("keyboard/space");
    // The second key adds no report, and the action stays pressed while one of the two is down.
    EXPECT_EQ(taken(), "+Advance ");
    EXPECT_TRUE(actions->map("Inn").action("Advance").pressed());
}

TEST_F(InputTest, AxesPerformWhenTheirMainDirectionChanges) {
    plugPad(PadKind::Xbox);
    actions->map("Inn").enable();
    InputAction& move = actions->map("Inn").action("Move");
    auto stick = [&](Vec2 value) {
        Input::feedStick("pad/leftStick", value);
        frames();
        return taken();
    };
    EXPECT_EQ(stick({0.1f, 0}), "") << "dead zone";
    EXPECT_EQ(stick({0.5f, 0}), "+Move ");
    // x still outweighs y, so only the value changes, without a report. At 0.3 and 0.8 y takes
    // over, and that is reported.
    EXPECT_EQ(stick({0.9f, 0.4f}), "") << "trembling";
    EXPECT_EQ(move.readVec2(), (Vec2{0.9f, 0.4f}));
    EXPECT_EQ(stick({0.3f, 0.8f}), "+Move ");
    EXPECT_EQ(stick({}), "-Move ");
    press("keyboard/a");
    press("keyboard/w");
    // Two keys give a diagonal of length 1, not (-1, 1): 1 divided by the root of 2 is 0.7071.
    EXPECT_NEAR(move.readVec2().x, -0.7071f, 1e-3f);
    EXPECT_NEAR(move.readVec2().y, 0.7071f, 1e-3f);
}

TEST_F(InputTest, APressThatSwitchesMapsMeansNothingToTheNewOne) {
    actions->map("Inn").enable();
    // Runs within the press, so Journal is enabled while space is down, and its Close is bound to
    // that same key.
    bag += actions->map("Inn").action("Advance").performed.on([&](InputAction&) {
        actions->map("Inn").disable();
        actions->map("Journal").enable();
    });
    press("keyboard/space");
    EXPECT_EQ(taken(), "+Advance ");
    // Enabling the map again must not turn the held key into a press either; it has to be let go
    // first.
    actions->map("Journal").disable();
    actions->map("Journal").enable();
    frames();
    EXPECT_EQ(taken(), "") << "still held";
    release("keyboard/space");
    tap("keyboard/space");
    EXPECT_EQ(taken(), "+Close -Close ");
}

TEST_F(InputTest, DisablingAMapCancelsWhatRuns) {
    pointAt({300, 200});
    actions->map("Menu").enable();
    EXPECT_EQ(actions->ui().point->readVec2(), (Vec2{300, 200})) << "without waiting for motion";
    press("mouse/left");
    taken();
    actions->map("Menu").disable();
    EXPECT_EQ(taken(), "-Point -Click ");
    EXPECT_EQ(actions->ui().point->readVec2(), Vec2{});
    // Already cancelled with the map, so letting go reports nothing more.
    release("mouse/left");
    EXPECT_EQ(taken(), "");
}

TEST_F(InputTest, AMaskHidesOtherGroups) {
    plugPad(PadKind::PlayStation);
    actions->map("Menu").enable();
    // Of Click's bindings this leaves the pad's, for the mouse one belongs to desk.
    actions->maskByGroup("sofa");
    tap("mouse/left");
    EXPECT_EQ(taken(), "");
    tap("pad/south");
    EXPECT_EQ(taken(), "+Click -Click ");
    pointAt({1, 1});
    EXPECT_EQ(actions->ui().point->readVec2(), (Vec2{1, 1})) << "a binding without group always counts";
}

TEST_F(InputTest, AnyButtonComesFirstAndIsNoStick) {
    plugPad(PadKind::SwitchPro);
    actions->map("Inn").enable();
    bag += Input::anyButton().on([&](Control& control) {
        log += control.path() + " ";
        EXPECT_EQ(&control, Input::find(control.path()));
    });
    tap("keyboard/space");
    tap("pad/east");
    Input::feedStick("pad/rightStick", {1, 0});
    frames();
    // A button is told here before the action it triggers. pad/east is bound to nothing and is
    // told all the same, while the stick is left out.
    EXPECT_EQ(taken(), "keyboard/space +Advance pad/east ");
}

TEST_F(InputTest, AListenerHearsAWholeMapOnce) {
    struct : InputListener {
        void performed(InputAction& action) override { heard += action.name() + " "; }
        std::string heard;
    } first, second;
    InputMap& inn = actions->map("Inn");
    actions->enable();
    inn.addListener(first);
    // Added twice, it must still hear each action once.
    inn.addListener(first);
    tap("keyboard/enter");
    tap("keyboard/w");
    EXPECT_EQ(first.heard, "Advance Move ");
    // Takes the place of the listeners there were, so first hears nothing more. After
    // removeListener the last tap reaches neither.
    inn.setListener(&second);
    tap("keyboard/enter");
    inn.removeListener(second);
    tap("keyboard/enter");
    EXPECT_EQ(first.heard + second.heard, "Advance Move Advance ");
}

TEST_F(InputTest, ActionsMayBeRestrictedToDevices) {
    plugPad(PadKind::Xbox);
    actions->enable();
    // Enter would perform Advance, but it is no control of the pad.
    actions->restrictTo({Input::gamepad()});
    tap("keyboard/enter");
    tap("pad/south");
    EXPECT_EQ(taken(), "+Click -Click ");
    EXPECT_EQ(actions->findBinding("pad/south")->action, actions->findAction("Menu/Click"));
    EXPECT_THROW(actions->findAction("Dance", true), ArgumentError);
}

TEST_F(InputTest, GamepadsComeAndGo) {
    std::vector<std::pair<Device*, DeviceChange>> changes;
    bag +=
        Input::deviceChanged().on([&](Device& device, DeviceChange change) { changes.emplace_back(&device, change); });
    EXPECT_EQ(Input::gamepad(), nullptr);
    EXPECT_EQ(Input::find("pad/south"), nullptr);
    actions->map("Menu").enable();
    plugPad(PadKind::Xbox);
    press("pad/south");
    EXPECT_EQ(taken(), "+Click ");
    Gamepad* pad = Input::gamepad();
    unplugPad();
    EXPECT_EQ(taken(), "-Click ") << "an unplugged pad holds nothing";
    EXPECT_EQ(Input::gamepad(), nullptr);
    // The same kind plugged in again is the same Device as before, so its earlier address is
    // reported as reconnected; the PlayStation pad is a new one.
    plugPad(PadKind::Xbox);
    plugPad(PadKind::PlayStation);
    ASSERT_EQ(changes.size(), 4u);
    EXPECT_EQ(changes[1], std::pair(static_cast<Device*>(pad), DeviceChange::Disconnected));
    EXPECT_EQ(changes[2], std::pair(static_cast<Device*>(pad), DeviceChange::Reconnected));
    EXPECT_EQ(changes[3].second, DeviceChange::Added);
    unplugPad();
    EXPECT_TRUE(Input::gamepad()) << "the other one is taken up";
}

TEST_F(InputTest, KeysArePolledForOneFrame) {
    press("keyboard/right");
    EXPECT_TRUE(Keys::down(KeyCode(275)));
    EXPECT_TRUE(Keys::anyDown());
    EXPECT_EQ(Keys::axis(Axis::Horizontal), 1);
    // down holds for the frame of the press, held goes on after it, and up marks the release.
    frames();
    EXPECT_FALSE(Keys::down(KeyCode(275)));
    EXPECT_TRUE(Keys::held(KeyCode(275)));
    release("keyboard/right");
    EXPECT_TRUE(Keys::up(KeyCode(275)));
    press("keyboard/a");
    EXPECT_TRUE(Keys::down(KeyCode(97)));
    press("mouse/left");
    EXPECT_TRUE(Keys::down(KeyCode(323)) && Keys::mouseDown(0));
    press("keyboard/space");
    // buttonDown goes by the action's bindings, so space answers for Advance and not for Move.
    EXPECT_TRUE(Keys::buttonDown("Advance")) << "although its map is off";
    EXPECT_FALSE(Keys::buttonDown("Move"));
}

TEST_F(InputTest, WheelAndMotionLastOneFrameAndALockedPointerStays) {
    pointAt({10, 10});
    // Read after the next pointAt, so the wheel and the move of 15 - 10 = 5 fall in one frame; the
    // next frame clears both.
    Input::feedScroll({0, 2});
    pointAt({15, 10});
    EXPECT_EQ(Input::mouse()->delta(), (Vec2{5, 0}));
    EXPECT_EQ(Keys::axis(Axis::Scroll), 2);
    frames();
    EXPECT_EQ(Input::mouse()->delta(), Vec2{});
    EXPECT_EQ(Keys::axis(Axis::Scroll), 0);
    // With the pointer locked, the motion of 25 - 15 = 10 is still told, but the position stays at
    // 15.
    Cursor::setLocked(true);
    pointAt({25, 10});
    EXPECT_EQ(Input::mouse()->delta(), (Vec2{10, 0}));
    EXPECT_EQ(Input::mouse()->position(), (Vec2{15, 10}));
}

TEST_F(InputTest, TypingTextTriggersNoActions) {
    actions->map("Inn").enable();
    Input::setTextEditing(true);
    // Space must not reach Advance while text is edited. It is still down when editing ends, and
    // counts again only after a release and a new press.
    press("keyboard/space");
    Input::feedText("é ");
    frames();
    EXPECT_EQ(Input::typedText(), "é ");
    Input::setTextEditing(false);
    frames();
    EXPECT_EQ(taken(), "") << "the key that ended the typing is still held";
    release("keyboard/space");
    tap("keyboard/space");
    EXPECT_EQ(taken(), "+Advance ");
}

// Go loses its unknown key but still works by keyboard/g; each mistake gives an error of its own.
TEST_F(InputTest, AFileWithUnknownControlsIsReportedAndUsed) {
    write("bad.json", R"({"ui":{"point":"Menu/Nothing"},"maps":[{"name":"Menu","actions":[
        {"name":"Go","bindings":[{"path":"keyboard/nokey"},{"path":"keyboard/g"}]}]}]})");
    const auto bad = Assets::get<InputActions>("bad.json");
    ASSERT_TRUE(bad);
    bad->map("Menu").enable();
    press("keyboard/g");
    EXPECT_TRUE(bad->map("Menu").action(1).pressed());
    expectError("bad.json: Menu/Go: no device has \"keyboard/nokey\"");
    expectError("has no action Nothing");
}

}
}
