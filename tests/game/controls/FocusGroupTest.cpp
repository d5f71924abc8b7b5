/*
 * Checks which control is selected as the app state moves between two focus groups, a menu and a
 * page. Each group belongs to one state and names its first control and its back button. Going
 * back to a group selects the control that was left there, unless the group was inactive in the
 * meantime. With the mouse nothing is selected until a key is pressed, and one back press may act
 * on only one group.
 */
#include "game/controls/FocusGroup.h"
#include "engine/ui/EventSystem.h"
#include "tests/game/composition/GameFixture.h"

namespace {

// These belong to the "state" numbers 4 and 5 in the scene below; both places have to change
// together.
constexpr AppStateId kMenu = AppStateId::GameMenu, kPage = AppStateId::MainMenu;

// A menu with two buttons below a page with one; both go back to the menu.
struct FocusGroupTest : GameFixture {
    void SetUp() override {
        startWith({ScreenId::Reserved10}, R"({ "objects": [
            { "id": "menu", "name": "Menu", "rect": { "anchorMin": [0, 0], "anchorMax": [1, 1], "size": [0, 0] }, "components": [ { "type": "Canvas" }, { "type": "CanvasGroup" },
                { "type": "FocusGroupView", "state": 4, "group": "#menu", "firstSelected": "#one", "backButton": "#two" } ],
              "children": [
                { "id": "one", "name": "One", "rect": { "pos": [0, 100], "size": [200, 60] }, "components": [ { "type": "Button" } ] },
                { "id": "two", "name": "Two", "rect": { "pos": [0, -100], "size": [200, 60] }, "components": [ { "type": "Button" } ] } ] },
            { "id": "page", "name": "Page", "rect": { "anchorMin": [0, 0], "anchorMax": [1, 1], "size": [0, 0] }, "components": [ { "type": "Canvas" }, { "type": "CanvasGroup" },
                { "type": "FocusGroupView", "state": 5, "group": "#page", "firstSelected": "#close", "backButton": "#close" } ],
              "children": [
                { "id": "close", "name": "Close", "rect": { "pos": [300, 0] }, "components": [ { "type": "Button" } ] } ] }
        ] })");
        reachTitle();
        the<sig::ScreenSignal>().Fire(ScreenId::Reserved10);
        run(2);
        // Bound by hand, and only after the scene has had time to load, because earlier there
        // would be no views to find.
        for (FocusGroupView* view : findObjects<FocusGroupView>()) root().Bind(*view);
        // Both maps have to be on, or the keys pressed in the tests would not get through to the
        // controls.
        appState().EnableMap(InputMapId::Default);
        appState().EnableMap(InputMapId::DefaultUI);
    }
    Button& button(std::string_view name) {
        for (Button* button : findObjects<Button>())
            if (button->object().name == name) return *button;
        // Throws, so that a misspelt name ends the test and no null is dereferenced.
        throw InvalidOperation("no such button");
    }
    std::string selected() { return EventSystem::selected() ? EventSystem::selected()->name : ""; }
};

}

TEST_F(FocusGroupTest, GamepadFindsTheControlItLeft) {
    appState().SetAppState(kMenu);
    EXPECT_EQ(selected(), "One");
    EXPECT_TRUE(button("One").reacts());
    // The page is there all the time, but only the group of the current state reacts.
    EXPECT_FALSE(button("Close").reacts());
    frames();
    tap("keyboard/down");
    EXPECT_EQ(selected(), "Two");
    appState().SetAppState(kPage);
    EXPECT_EQ(selected(), "Close");
    appState().SetAppState(kMenu);
    // The control that was left, not the first one the group names.
    EXPECT_EQ(selected(), "Two");
    button("One").select();
    // Setting the state that is already current must not put the selection back to an earlier
    // control.
    appState().SetAppState(kMenu);
    EXPECT_EQ(selected(), "One") << "nothing has changed";

    button("Two").select();
    appState().SetAppState(kPage);
    GameObject& menu = *findByName("Menu");
    // Switching the menu off and on while the page is open makes it forget Two, so it starts again
    // with its first control.
    menu.setActive(false);
    menu.setActive(true);
    appState().SetAppState(kMenu);
    EXPECT_EQ(selected(), "One") << "it was closed meanwhile";
}

TEST_F(FocusGroupTest, NothingIsSelectedForTheMouse) {
    appState().SetAppState(kMenu);
    pointAt({10, 10});
    // A second place, so that the pointer really moves and the mouse takes over.
    pointAt({400, 10});
    EXPECT_EQ(selected(), "");
    appState().SetAppState(kPage);
    EXPECT_EQ(selected(), "");
    // No selection does not mean no focus: the group still reacts to clicks.
    EXPECT_TRUE(button("Close").reacts());
    // The first key press selects the group's first control instead of moving on from it.
    tap("keyboard/down");
    EXPECT_EQ(selected(), "Close") << "the keyboard takes over";
}

TEST_F(FocusGroupTest, OneBackPressClosesOnePage) {
    int pageClosed = 0, menuClosed = 0;
    const auto closing = button("Close").onClick.on([&] {
        ++pageClosed;
        // The state changes in the middle of the press, which makes Two the back button at once;
        // the same press must not reach it as well.
        appState().SetAppState(kMenu);
    });
    const auto leaving = button("Two").onClick.on([&] { ++menuClosed; });
    appState().SetAppState(kPage);
    tap("keyboard/escape");
    EXPECT_EQ(pageClosed, 1);
    EXPECT_EQ(menuClosed, 0);
    // A new press belongs to the menu alone, so the page's count stays where it was.
    tap("keyboard/escape");
    EXPECT_EQ(pageClosed, 1);
    EXPECT_EQ(menuClosed, 1);
}
