/*
 * Drives buttons with simulated pointer and keyboard input, then checks which object EventSystem
 * holds as selected, which notices go out and where a direction key would lead. The tests start on
 * the screen that UiApp sets up and place controls by rectangles measured from the bottom left, so
 * a larger y lies higher. The selection is mostly read back by object name, with an empty string
 * standing for none.
 */
#include "tests/engine/ui/UiApp.h"

namespace engine {
namespace {

struct SelectionTest : UiApp {};

struct Diary : Component, SelectHandler {
    // One log for all instances, so the order of notices between two objects can be seen. It
    // outlives a test and has to be cleared before use.
    static inline std::string log;
    // The event is null when the change comes from a call of select(), and set when a pointer
    // press caused it.
    void onSelect(const PointerEvent* event) override { log += "+" + object().name + (event ? "(pointer) " : " "); }
    void onDeselect(const PointerEvent* event) override { log += "-" + object().name + (event ? "(pointer) " : " "); }
};

TEST_F(SelectionTest, NoticesComeOncePerChange) {
    Diary::log.clear();
    Button &a = control("a", {100, 100, 100, 100}), &b = control("b", {300, 100, 100, 100});
    a.object().add<Diary>();
    b.object().add<Diary>();
    a.select();
    // Selecting what is selected already is no change, so the log gets "+a" once.
    a.select();
    b.select();
    // The exchange also empties the log, so the next expectation sees only what happens from here
    // on.
    EXPECT_EQ(std::exchange(Diary::log, {}), "+a -a +b ");
    // Clearing the selection gives "-b"; b is then new again and reports "+b".
    EventSystem::select(nullptr);
    b.select();
    EXPECT_EQ(std::exchange(Diary::log, {}), "-b +b ");
    click(a.object());
    EXPECT_EQ(std::exchange(Diary::log, {}), "-b(pointer) +a(pointer) ");
    // Outside both buttons: a ends at x 200 and b at x 400.
    pointAt({900, 900});
    tap("mouse/left");
    EXPECT_EQ(selectedName(), ""); // pressed on nothing
}

TEST_F(SelectionTest, WhatLeavesIsSelectedNoMore) {
    Button& a = control("a", {100, 100, 100, 100});
    a.select();
    a.object().setActive(false);
    // Coming back to life does not bring the selection back.
    a.object().setActive(true);
    EXPECT_EQ(selectedName(), "");
    a.select();
    // After this the event system must answer null and not keep pointing at the destroyed object.
    destroy(a.object());
    EXPECT_EQ(EventSystem::selected(), nullptr);
}

TEST_F(SelectionTest, WhatKeysCannotLeaveNeverHoldsTheSelection) {
    Button &ornament = control("ornament", {100, 100, 100, 100}), &other = control("other", {300, 100, 100, 100});
    ornament.navigation.mode = Navigation::None;
    int clicks = 0;
    ornament.onClick.on([&] { ++clicks; }).detach();
    other.select();
    // The press still counts as a click, and it takes the selection from the other button although
    // the ornament cannot receive it.
    click(ornament.object());
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(selectedName(), "");
}

TEST_F(SelectionTest, AControlReactsOnlyWhenEverythingAboveAllowsIt) {
    GameObject& panel = add("panel", {0, 0, 500, 500}, canvas);
    CanvasGroup& group = panel.add<CanvasGroup>();
    Button& button = control("button", {100, 100, 100, 100}, &panel);
    int clicks = 0;
    button.onClick.on([&] { ++clicks; }).detach();
    // Tries one pointer click and one Enter and returns how many got through: 2 when the button
    // reacts, 0 when something above or in it forbids it.
    auto tryAll = [&] {
        const int before = clicks;
        click(button.object());
        // Selected by hand, so that Enter has a target even when the click had no effect.
        button.select();
        tap("keyboard/enter");
        return clicks - before;
    };
    EXPECT_EQ(tryAll(), 2);
    group.interactable = false;
    EXPECT_EQ(tryAll(), 0);
    EXPECT_EQ(selectedName(), "button"); // selected all the same
    group.interactable = true;
    group.alpha = 0;
    EXPECT_EQ(tryAll(), 0) << "out of sight";
    group.alpha = 1;
    button.setInteractable(false);
    EXPECT_EQ(tryAll(), 0);
    // A call from code is not held back by setInteractable(false). The first round gave 2 clicks,
    // the later ones none, so this makes 3.
    button.click();
    EXPECT_EQ(clicks, 1 + 2);
}

// Rectangles of a made-up screen, and where each direction leads.
TEST_F(SelectionTest, DirectionsLeadWhereTheEyeExpects) {
    // Each area is x, y, width, height. "new" at y 700 therefore stands above "load" at y 600.
    const std::vector<std::pair<std::string, Rect>> places{
        {"close", {1800, 1000, 60, 60}},                                 // top right corner
        {"new", {200, 700, 400, 80}},     {"load", {200, 600, 300, 80}}, // a column, aligned left
        {"options", {200, 500, 420, 80}}, {"quit", {200, 400, 200, 80}},    {"slot1", {900, 560, 200, 200}},
        {"slot2", {1120, 560, 200, 200}}, // a grid
        {"slot3", {900, 340, 200, 200}},  {"slot4", {1120, 340, 200, 200}}, {"back", {40, 40, 120, 60}},
    };
    std::map<std::string, Button*> buttons;
    for (auto& [name, area] : places) buttons[name] = &control(name, area);
    frames();

    struct Case {
        const char* from;
        Direction direction;
        const char* to;
    };
    using enum Direction;
    // Being exactly in line is not required. Measured between centres, "close" is 610 to the right
    // of "slot4" and 590 above it, and still is its right neighbour. "back" is 300 to the left of
    // "new" but 670 below it, and is not its left neighbour.
    for (const Case& c : std::vector<Case>{{"new", Down, "load"},
                                           {"load", Down, "options"},
                                           {"options", Up, "load"},
                                           {"quit", Up, "options"},
                                           {"load", Right, "slot1"},
                                           {"quit", Right, "slot3"},
                                           {"slot1", Left, "load"},
                                           {"slot1", Right, "slot2"},
                                           {"slot1", Down, "slot3"},
                                           {"slot4", Left, "slot3"},
                                           {"slot4", Up, "slot2"},
                                           {"slot2", Up, "close"},
                                           {"close", Down, "slot2"},
                                           {"quit", Down, "back"},
                                           {"back", Up, "quit"},
                                           {"new", Left, ""},
                                           {"slot4", Right, "close"},
                                           {"back", Down, ""}}) {
        // The names in the cases must occur in the places above, since the map would hand out a
        // null button for an unknown one.
        const Selectable* next = buttons[c.from]->neighbour(c.direction);
        EXPECT_EQ(next ? next->object().name : "", c.to) << c.from << " " << int(c.direction);
    }

    // Skips what cannot be used or lies under a dialog.
    buttons["load"]->setInteractable(false);
    // With "load" out of use the way leads on to the next one in the column.
    EXPECT_EQ(buttons["new"]->neighbour(Down), buttons["options"]);
    // Covers the whole screen and everything placed so far, and takes no part in navigation
    // itself. Only the two buttons made after it remain within reach, so the ways that do not lead
    // from one to the other end in null.
    control<Button>("shade", {0, 0, 1920, 1080}).navigation.mode = Navigation::None;
    Button &yes = control("yes", {700, 500, 100, 60}), &no = control("no", {900, 500, 100, 60});
    EXPECT_EQ(yes.neighbour(Right), &no);
    EXPECT_EQ(yes.neighbour(Left), nullptr);
    EXPECT_EQ(no.neighbour(Down), nullptr);
}

TEST_F(SelectionTest, ExplicitWaysStopWhereTheyEnd) {
    Button &a = control("a", {100, 100, 100, 50}), &b = control("b", {100, 300, 100, 50});
    control("between", {100, 200, 100, 50});
    // In this mode only assigned ways exist. Right was not assigned and leads nowhere.
    a.navigation.mode = Navigation::Explicit;
    a.navigation.up = b;
    EXPECT_EQ(a.neighbour(Direction::Up), &b);
    EXPECT_EQ(a.neighbour(Direction::Right), nullptr);
    // An inactive target counts as no target. The button "between" also lies above a, but the
    // search does not fall back on it.
    b.object().setActive(false);
    EXPECT_EQ(a.neighbour(Direction::Up), nullptr);
}

TEST_F(SelectionTest, AHeldDirectionRepeats) {
    // A column going down in steps of 90: b0 at y 1000, b1 at 910, b9 at 190.
    for (int i = 0; i < 10; ++i) control("b" + std::to_string(i), {100, 1000 - 90.0f * float(i), 200, 60});
    press("keyboard/down");
    frames(60);
    EXPECT_EQ(selectedName(), ""); // nothing was selected when it was pressed
    release("keyboard/down");

    findByName("b0")->get<Button>()->select();
    frames();
    press("keyboard/down");
    EXPECT_EQ(selectedName(), "b1");
    // The first step came with the press; after 0.45 seconds the key has not begun to repeat.
    run(0.45f);
    EXPECT_EQ(selectedName(), "b1");
    // At 0.55 seconds in all the first repeat has happened, so the initial delay ends between
    // these two checks.
    run(0.1f);
    EXPECT_EQ(selectedName(), "b2");
    // Further repeats follow faster than the first: two more steps in 0.2 seconds, from b2 to b4.
    run(0.2f);
    EXPECT_EQ(selectedName(), "b4");
    release("keyboard/down");
    // A whole second without the key adds no step.
    run(1);
    EXPECT_EQ(selectedName(), "b4");
}

}
}
