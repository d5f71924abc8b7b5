/*
 * Drives the input manager with simulated keys, mouse and gamepads and checks what it reports:
 * input mode, prompts, gamepad family, enabled maps, back requests and selection requests. The
 * fixture owns the signals and creates the manager when a test calls start(), so a test can first
 * plug in a gamepad or change a setting. Most checks read the state through the service interface
 * or count how often a signal was dispatched. Input needs frames to pass before some of its
 * effects can be seen.
 */
#include "game/input/InputDeviceManager.h"
#include "engine/ui/EventSystem.h"
#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "tests/game/persistence/PersistenceTest.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

struct InputDeviceManagerTest : PersistenceTest {
    // Called by each test itself, since what is connected or saved before this moment is part of
    // what some of them check.
    void start() { manager.emplace(stateChanged, stateChanging, promptStyle, saves); }
    IAppStateService& state() { return *manager; }
    int countOf(EventSignal& signal) { return signal.DispatchCount; }

    sig::AppStateChangedSignal stateChanged;
    sig::AppStateChangingSignal stateChanging;
    sig::PromptStyleSignal promptStyle;
    std::optional<InputDeviceManager> manager;

    // The manager was given references to the signals and the saves, so it has to go before the
    // base class takes its own things down.
    void TearDown() override {
        manager.reset();
        PersistenceTest::TearDown();
    }
};

}

TEST_F(InputDeviceManagerTest, ModeFollowsWhatThePlayerTouches) {
    start();
    EXPECT_EQ(state().CurrentInputMode(), InputMode::Gamepad);
    std::vector<InputMode> told;
    const auto listening = state().InputModeChanged().AddListener([&](InputMode mode) { told.push_back(mode); });

    plugPad(PadKind::Other);
    tap("pad/south");
    EXPECT_FALSE(Cursor::visible()) << "though the mouse was never moved";
    tap("keyboard/a");
    tap("mouse/left");
    EXPECT_THAT(told, ElementsAre()) << "only moving the mouse counts";
    // Keys and a mouse button left the mode at Gamepad; the first movement of the mouse is what
    // changes it.
    pointAt({400, 300});
    frames(2);
    EXPECT_TRUE(Cursor::visible());

    tap("keyboard/a");
    EXPECT_EQ(state().CurrentInputMode(), InputMode::KeyboardMouse);
    tap("pad/south");
    EXPECT_FALSE(Cursor::visible());
    EXPECT_THAT(told, ElementsAre(InputMode::KeyboardMouse, InputMode::Gamepad));
}

TEST_F(InputDeviceManagerTest, PromptsFollowWhatThePlayerUses) {
    start();
    DevicePromptCatalogue pictures;
    pictures.IconSets = {{GamepadFamily::None, {}}, {GamepadFamily::XInput, {}}};
    state().SetPromptCatalogue(pictures);
    // Lets a frame pass before it looks. No prompt set gives "none", the XInput set "gamepad" and
    // any other set "keys".
    const auto shown = [this] {
        frames();
        const DevicePromptSet* prompts = state().CurrentPrompts();
        return !prompts ? "none" : prompts->Family == GamepadFamily::XInput ? "gamepad" : "keys";
    };
    EXPECT_STREQ(shown(), "keys");
    plugPad(PadKind::Xbox);
    EXPECT_STREQ(shown(), "gamepad");
    tap("keyboard/space");
    EXPECT_STREQ(shown(), "keys");

    pointAt({100, 100});
    // Each round moves the mouse, taps a key after one second and looks again after two. The
    // prompts stay away throughout, so a key does not bring them back within two seconds of a
    // movement. One more second after the last round is enough.
    for (int i = 0; i < 5; ++i) { // one hand on the mouse, one on the keys
        pointAt({float(200 + 100 * i), 300});
        run(1);
        tap("keyboard/space");
        EXPECT_STREQ(shown(), "none");
        run(1);
        EXPECT_STREQ(shown(), "none");
    }
    run(1); // the mouse lies still
    EXPECT_STREQ(shown(), "keys");
    tap("mouse/left");
    EXPECT_STREQ(shown(), "none");
    press("mouse/left"); // and holds something
    // Four seconds is longer than the rest that brought the key prompts back above; the held
    // button alone still counts as using the mouse.
    run(4);
    tap("keyboard/space");
    EXPECT_STREQ(shown(), "none");
    release("mouse/left");
    tap("pad/south");
    EXPECT_STREQ(shown(), "gamepad");
}

TEST_F(InputDeviceManagerTest, AWornStickDoesNothingBesideMouseAndKeys) {
    start();
    GameObject::create("Event system").add<EventSystemModule>();
    plugPad(PadKind::Xbox);
    state().EnableMap(InputMapId::DefaultUI);
    const InputAction& navigate = GameConfig::instance().InputActions()[DefaultUIActions::Navigate];
    const auto push = [this](float length) {
        Input::feedStick("pad/leftStick", {length, 0});
        frames(2);
    };
    // With nobody at the mouse, a push of 0.4 navigates. The stick is then left there while the
    // mouse moves, and the same 0.4 must stop counting.
    push(0.4f);
    EXPECT_TRUE(navigate.pressed());
    pointAt({100, 100});
    pointAt({200, 100});
    frames(2);
    EXPECT_FALSE(navigate.pressed()) << "it rests there";
    const int before = countOf(state().SelectionRequested());
    // Pushes up to 0.75 are taken for wear while the mouse is in use, and reapplying the control
    // scheme must not let the next one through. The 0.9 below is a real push: it changes the mode
    // and asks for a selection.
    for (const float length : {0.13f, 0.5f, 0.0f, 0.75f}) push(length);
    state().ReapplyControlScheme();
    push(0.3f);
    EXPECT_EQ(countOf(state().SelectionRequested()), before);

    push(0.9f);
    EXPECT_EQ(state().CurrentInputMode(), InputMode::Gamepad);
    EXPECT_GT(countOf(state().SelectionRequested()), before);
    // The stick goes back to the middle first, so that the 0.4 is a new push and not the rest of
    // the 0.9.
    push(0);
    push(0.4f);
    EXPECT_TRUE(navigate.pressed()) << "in the gamepad player's hand, every push counts";

    tap("keyboard/a"); // the mouse lies still
    // A key press shuts the weak pushes out again just as the mouse did, and a gamepad button lets
    // them in.
    push(0.5f);
    EXPECT_FALSE(navigate.pressed());
    tap("pad/south");
    push(0.4f);
    EXPECT_TRUE(navigate.pressed());
}

TEST_F(InputDeviceManagerTest, OnlyKnownGamepadsChooseThePrompts) {
    // Plugged in before the manager exists, which therefore has to find a gamepad that is already
    // there.
    plugPad(PadKind::Other);
    start();
    EXPECT_EQ(state().CurrentGamepadFamily(), GamepadFamily::None);
    tap("pad/south");
    EXPECT_EQ(state().CurrentGamepadFamily(), GamepadFamily::XInput) << "in use, it gets the letters most have";
    unplugPad();
    plugPad(PadKind::PlayStation);
    frames();
    EXPECT_EQ(state().CurrentGamepadFamily(), GamepadFamily::DualShock);
    // The gamepad that was there before start() counts as a connection too, so two pads make two.
    EXPECT_EQ(countOf(state().GamepadConnected()), 2);
    unplugPad();
    frames();
    EXPECT_EQ(state().CurrentGamepadFamily(), GamepadFamily::None);
    EXPECT_EQ(countOf(state().GamepadDisconnected()), 2);
    tap("keyboard/a"); // nobody looks at the gamepad that has gone
    run(0.1f);
}

TEST_F(InputDeviceManagerTest, UnpluggingOneOfTwoGamepadsLeavesThePromptsOfTheOther) {
    plugPad(PadKind::PlayStation);
    start();
    plugPad(PadKind::Xbox);
    EXPECT_EQ(state().CurrentGamepadFamily(), GamepadFamily::DualShock) << "the first stays";
    // This takes away the PlayStation pad, the one whose family was shown, so the manager must
    // turn to the pad that is left instead of reporting None.
    unplugPad();
    EXPECT_EQ(state().CurrentGamepadFamily(), GamepadFamily::XInput);
    unplugPad();
    EXPECT_EQ(state().CurrentGamepadFamily(), GamepadFamily::None);
}

TEST_F(InputDeviceManagerTest, AnyButtonNeedsNoMapButLeavesTheDesktopKeysAlone) {
    start();
    // The key of the desktop leaves the count at 0; an ordinary key and a mouse button then make
    // it 2, with no map enabled.
    tap("keyboard/leftMeta");
    EXPECT_EQ(countOf(state().AnyButtonPressed()), 0);
    tap("keyboard/a");
    tap("mouse/right");
    EXPECT_EQ(countOf(state().AnyButtonPressed()), 2);
}

TEST_F(InputDeviceManagerTest, OneBackRequestClosesOneScreen) {
    start();
    state().EnableMap(InputMapId::Default);
    state().SetAppState(AppStateId::SaveSlotBook);
    std::vector<AppStateId> closed;
    auto closes = [&](AppStateId screen, AppStateId below) {
        return state().BackRequested().AddListener([this, &closed, screen, below] {
            // Both listeners hear the same signal. The book's listener sets GameMenu, so if the
            // menu's listener were called within the same request it would find its own screen
            // current and close that as well. One press must close one screen.
            if (state().CurrentAppState() != screen) return;
            closed.push_back(screen);
            state().SetAppState(below);
        });
    };
    const auto book = closes(AppStateId::SaveSlotBook, AppStateId::GameMenu);
    const auto menu = closes(AppStateId::GameMenu, AppStateId::Inn);

    tap("keyboard/escape");
    EXPECT_THAT(closed, ElementsAre(AppStateId::SaveSlotBook));
    tap("keyboard/escape");
    EXPECT_THAT(closed, ElementsAre(AppStateId::SaveSlotBook, AppStateId::GameMenu));
}

TEST_F(InputDeviceManagerTest, StateIsToldTwiceInOrderEvenWhenItStays) {
    start();
    std::vector<std::string> told;
    const auto changing = stateChanging.AddListener([&](AppStateId) { told.push_back("changing"); });
    const auto changed = stateChanged.AddListener([&](AppStateId) { told.push_back("changed"); });
    // The second call sets the state that is already current, and listeners are still told, with
    // "changing" before "changed" both times.
    state().SetAppState(AppStateId::Inn);
    state().SetAppState(AppStateId::Inn);
    EXPECT_THAT(told, ElementsAre("changing", "changed", "changing", "changed"));
}

TEST_F(InputDeviceManagerTest, OverlayGivesTheMapsBack) {
    start();
    state().EnableOnlyMaps({InputMapId::Inn, InputMapId::DefaultUI});
    // A copy, so it keeps the two maps while the overlay replaces them.
    const auto before = state().GetEnabledMaps();
    state().EnableOnlyMaps({InputMapId::Default});
    EXPECT_THAT(state().GetEnabledMaps(), ElementsAre(InputMapId::Default));
    state().EnableOnlyMaps(before);
    EXPECT_THAT(state().GetEnabledMaps(), ElementsAre(InputMapId::Inn, InputMapId::DefaultUI));
}

TEST_F(InputDeviceManagerTest, PlayerSwapsConfirmAndBack) {
    // Set before start(), so the manager begins with option 0, where east goes back and south does
    // not. Firing 1 exchanges the two.
    saves.Settings().SetInt(SettingKey::InputOption, 0);
    start();
    plugPad(PadKind::Xbox);
    state().EnableMap(InputMapId::Default);
    int backs = 0;
    const auto back = state().BackRequested().AddListener([&] { ++backs; });
    tap("pad/south");
    EXPECT_EQ(backs, 0);
    tap("pad/east");
    EXPECT_EQ(backs, 1);

    promptStyle.Fire(1);
    tap("pad/east");
    EXPECT_EQ(backs, 1);
    tap("pad/south");
    EXPECT_EQ(backs, 2);
    promptStyle.Fire(7); // an unknown value changes nothing
    // South still goes back, as under option 1; the 7 neither restored option 0 nor switched the
    // button off.
    tap("pad/south");
    EXPECT_EQ(backs, 3);
}

TEST_F(InputDeviceManagerTest, KeyboardAsksForASelectionWhenThereIsNone) {
    start();
    GameObject::create("Event system").add<EventSystemModule>();
    state().EnableMap(InputMapId::DefaultUI);
    tap("keyboard/down");
    EXPECT_EQ(countOf(state().SelectionRequested()), 1);
    tap("keyboard/enter");
    EXPECT_EQ(countOf(state().SelectionRequested()), 2);
    // With something selected, the arrow key has a place to move from and the count stays at 2.
    EventSystem::select(&GameObject::createUi("Button"));
    tap("keyboard/down");
    EXPECT_EQ(countOf(state().SelectionRequested()), 2);
}
