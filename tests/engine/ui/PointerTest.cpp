/*
 * Follows pointer messages from input to the object that answers. Listeners write their object's
 * name and the message into one shared log, and tests compare it after moving, pressing, hiding
 * objects, locking the cursor or switching the input map off. Other tests cover which graphic or
 * collider is on top, and what remains without an event system. Reading the log through taken also
 * empties it, so a comparison covers just what came since the last one.
 */
#include "tests/engine/ui/UiApp.h"

#include "engine/input/InputEvents.h"
#include "engine/render/Camera.h"
#include "engine/ui/Collider2D.h"

#include <SDL.h>

namespace engine {
namespace {

// Writes down the messages in the order they arrive, across objects. Holds come once a frame while
// the button is down, so they are counted apart and do not flood the log.
struct Listener : Component, PointerHandler {
    std::string& log;
    explicit Listener(std::string& log) : log(log) {}
    void note(const char* what) { log += object().name + what + " "; }
    void onPointerEnter(const PointerEvent&) override { note("+"); }
    void onPointerExit(const PointerEvent&) override { note("-"); }
    void onPointerDown(const PointerEvent&) override { note(":down"); }
    void onPointerHold(const PointerEvent&) override { ++holds; }
    void onPointerUp(const PointerEvent&) override { note(":up"); }
    void onPointerClick(const PointerEvent&) override { note(":click"); }
    void onBeginDrag(const PointerEvent&) override { note(":begin"); }
    void onDrag(const PointerEvent&) override { note(":drag"); }
    void onEndDrag(const PointerEvent&) override { note(":end"); }
    int holds = 0;
};

struct PointerTest : UiApp {
    Listener& listen(GameObject& object) { return static_cast<Listener&>(object.add(std::make_unique<Listener>(log))); }
    // The Image is what gives the pointer something to hit; without a parent the card goes
    // straight onto the canvas.
    GameObject& card(std::string name, Rect area, GameObject* parent = nullptr) {
        GameObject& object = add(std::move(name), area, parent ? parent : canvas);
        object.add<Image>();
        return object;
    }
    std::string taken() { return std::exchange(log, {}); }
    std::string log;
};

TEST_F(PointerTest, MessagesFollowOnePressFromDownToClick) {
    Listener& a = listen(card("a", {100, 100, 100, 100}));
    listen(card("b", {300, 100, 100, 100}));

    pointAt({150, 150});
    press("mouse/left");
    frames(3);
    // The frame of the press counts as well as the three after it.
    EXPECT_EQ(a.holds, 4);
    release("mouse/left");
    EXPECT_EQ(taken(), "a+ a:down a:up a:click ");

    press("mouse/left");
    pointAt({154, 150}); // a trembling hand drags nothing
    EXPECT_EQ(taken(), "a:down ");
    // Ten pixels from the press are enough to begin a drag, four were not. From then on a gets the
    // drag messages even over b, and the release ends in up without a click.
    pointAt({160, 150});
    frames();
    pointAt({350, 150});
    release("mouse/left");
    EXPECT_EQ(taken(), "a:begin a:drag a- b+ a:drag a:end a:up ");
}

TEST_F(PointerTest, ADoubleClickDoesNotPressWhatTheFirstClickBroughtUp) {
    for (bool isPutAway : {false, true}) { // by the click that it takes
        int opened = 0, chosen = 0;
        GameObject& open = card("open", {100, 100, 100, 100});
        GameObject& entry = card("entry", {100, 100, 100, 100}); // lies over it
        entry.setActive(false);
        const auto opens = open.add<Button>().onClick.on([&] {
            ++opened;
            entry.setActive(true);
            if (isPutAway) destroy(open);
        });
        const auto chooses = entry.add<Button>().onClick.on([&] { ++chosen; });
        pointAt({150, 150});
        for (int i = 0; i < 2; ++i) {
            press("mouse/left");
            release("mouse/left");
            run(0.45f); // a slow hand
        }
        EXPECT_EQ(opened, 1);
        EXPECT_EQ(chosen, 0) << isPutAway;
        run(0.3f);
        press("mouse/left");
        release("mouse/left");
        EXPECT_EQ(chosen, 1);
        destroy(entry);
        // Lets enough time pass that the last click here does not count against the first of the
        // next round.
        run(0.6f);
    }

    GameObject& open = card("open", {100, 100, 100, 100});
    GameObject& tab = card("tab", {100, 100, 100, 100}); // no control, but it listens
    listen(tab);
    tab.setActive(false);
    const auto opens = open.add<Button>().onClick.on([&] { tab.setActive(true); });
    tap("mouse/left");
    run(0.2f);
    tap("mouse/left");
    // The newcomer notices the pointer, but the second press is kept from plain listeners just as
    // from buttons.
    EXPECT_EQ(taken(), "tab+ ");
}

TEST_F(PointerTest, AWholeClickWithinOneFrameCounts) {
    listen(card("a", {100, 100, 100, 100}));
    pointAt({150, 150});
    taken();
    // Both changes arrive before a frame runs, so looking at the button's state once a frame would
    // miss the click.
    Input::feedButton("mouse/left", true);
    Input::feedButton("mouse/left", false);
    frames();
    EXPECT_EQ(taken(), "a:down a:up a:click ");

    listen(card("b", {300, 100, 100, 100}));
    Input::feedButton("mouse/left", true); // a quick hand takes what it pressed on, not what it has reached since
    Input::feedPointer({350, 150});
    frames();
    EXPECT_EQ(taken(), "a:down a- b+ a:begin a:drag ");
    // The release comes before the move, so a ends its drag where the pointer was and gets no
    // further drag message; the change from b to a follows.
    Input::feedButton("mouse/left", false);
    Input::feedPointer({150, 150});
    frames();
    EXPECT_EQ(taken(), "a:end a:up b- a+ ");
}

TEST_F(PointerTest, TheNearestAncestorWithAHandlerAnswers) {
    GameObject& panel = card("panel", {0, 0, 500, 500});
    listen(panel);
    GameObject& row = card("row", {100, 100, 200, 200}, &panel);
    card("icon", {120, 120, 50, 50}, &row);
    // The icon is hit first, but neither it nor the row listens, so the search climbs to the
    // panel. Giving the row a listener, or switching it off, changes the answer at the next frame
    // without the pointer moving.
    pointAt({140, 140});
    EXPECT_EQ(taken(), "panel+ ");
    Listener& rowListener = listen(row);
    frames();
    EXPECT_EQ(taken(), "panel- row+ ");
    rowListener.setEnabled(false);
    frames();
    EXPECT_EQ(taken(), "panel+ "); // who is switched off hears no goodbye
}

TEST_F(PointerTest, WhatMovesOrVanishesUnderARestingPointer) {
    GameObject& a = card("a", {100, 100, 100, 100});
    listen(a);
    pointAt({150, 150});
    // What lies under the pointer is looked up again each frame, so an object that moves away and
    // back causes exit and enter.
    a.transform().setPosition({1000, 500, 0});
    frames();
    a.transform().setPosition({150, 150, 0});
    frames();
    EXPECT_EQ(taken(), "a+ a- a+ ");

    press("mouse/left");
    a.setActive(false);
    frames();
    a.setActive(true);
    frames();
    release("mouse/left");
    EXPECT_EQ(taken(), "a:down a+ "); // its press is forgotten
}

TEST_F(PointerTest, ARestingPointerIsOnNothingWhileKeysAreUsed) {
    listen(card("a", {100, 100, 100, 100}));
    pointAt({150, 150});
    // Using a key takes the pointer off what it rests on. A move of one pixel brings it back, and
    // so does a press, which sends the enter before the down.
    tap("keyboard/right");
    EXPECT_EQ(taken(), "a+ a- ");
    pointAt({151, 150});
    EXPECT_EQ(taken(), "a+ ");
    tap("keyboard/enter");
    press("mouse/left");
    release("mouse/left");
    EXPECT_EQ(taken(), "a- a+ a:down a:up a:click ") << "a click needs no movement";
}

TEST_F(PointerTest, ALockedCursorTouchesNothing) {
    GameObject& a = card("a", {100, 100, 100, 100});
    listen(a);
    GameObject& b = card("b", {300, 100, 100, 100});
    listen(b);
    pointAt({150, 150});
    press("mouse/left");
    taken();
    // Locking lets go of the held press with an up but no click, then leaves the object.
    Cursor::setLocked(true);
    frames();
    EXPECT_EQ(taken(), "a:up a- ");
    // Puts b under the pointer's old place, which must stay silent until the cursor is unlocked.
    b.transform().setPosition(a.transform().position());
    release("mouse/left");
    tap("mouse/left");
    EXPECT_EQ(taken(), "");
    Cursor::setLocked(false);
    frames();
    EXPECT_EQ(taken(), "b+ ");
}

TEST_F(PointerTest, SwitchingTheMapOffEndsADrag) {
    listen(card("a", {100, 100, 100, 100}));
    pointAt({150, 150});
    press("mouse/left");
    pointAt({170, 150});
    taken();
    // The drag is closed in order, end before up, with no click. Later moves are unheard, so not
    // even an exit follows.
    InputActions::current()->map("Ui").disable();
    frames();
    EXPECT_EQ(taken(), "a:end a:up ");
    pointAt({800, 800});
    EXPECT_EQ(taken(), "");
}

TEST_F(PointerTest, APressReachesNoControlOnceSomebodyHasSwitchedItsMapOff) {
    Button &a = control("a", {100, 100, 100, 100}), &b = control("b", {300, 100, 100, 100});
    int clicks = 0;
    const auto clicked = b.onClick.on([&] { ++clicks; });
    InputMap& map = InputActions::current()->map("Ui");
    // Navigate starts from a, whose right neighbour is b; Submit starts on b, whose click would be
    // counted. Either would show if the key still got through.
    for (const auto& [action, key] : {std::pair{"Navigate", "keyboard/right"}, {"Submit", "keyboard/enter"}}) {
        (action == std::string_view("Submit") ? b : a).select();
        frames();
        const std::string before = selectedName();
        {
            // This handler switches the map off while the key's own action is being told. The
            // inner block ends the subscription, so the last enter finds the map still on and
            // clicks.
            const auto heard = map.action(action).performed.on([&](InputAction&) { map.disable(); });
            tap(key);
        }
        EXPECT_EQ(selectedName(), before);
        EXPECT_EQ(clicks, 0);
        map.enable();
    }
    tap("keyboard/enter");
    EXPECT_EQ(clicks, 1);
}

TEST_F(PointerTest, AMapSwitchedOffAndOnAgainClicksNothing) {
    listen(card("a", {100, 100, 100, 100}));
    pointAt({150, 150});
    press("mouse/left");
    taken();
    // No frame runs between off and on, so the map looks untouched afterwards; the press must
    // still be given up and the later release make no click.
    InputActions::current()->map("Ui").disable();
    InputActions::current()->map("Ui").enable();
    frames();
    release("mouse/left");
    EXPECT_EQ(taken(), "a:up ");
}

TEST_F(PointerTest, LosingTheFocusPutsDownWhatIsHeldAndClicksNothing) {
    listen(card("a", {100, 100, 100, 100}));
    pointAt({150, 150});
    press("mouse/left");
    taken();
    SDL_Event away{};
    away.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_FOCUS_LOST};
    // Hands the window event directly to the input code, as if the system had sent it. The held
    // button is let go, so the late release below adds nothing and the next press starts afresh.
    detail::handleInputEvent(away);
    frames();
    EXPECT_EQ(taken(), "a:up ");
    release("mouse/left"); // told late, or never
    press("mouse/left");
    release("mouse/left");
    EXPECT_EQ(taken(), "a:down a:up a:click ");
}

TEST_F(PointerTest, TheTopmostGraphicIsHit) {
    GameObject& low = card("low", {0, 0, 400, 400});
    GameObject& high = card("high", {100, 100, 100, 100});
    auto top = [](Vec2 at) {
        const auto hits = EventSystem::hits(at);
        return hits.empty() ? std::string() : hits.front()->name;
    };
    // Hits are listed from front to back, and of two siblings the later one lies in front.
    EXPECT_EQ(EventSystem::hits({150, 150}), (std::vector<GameObject*>{&high, &low}));

    low.transform().setAsLastSibling();
    EXPECT_EQ(top({150, 150}), "low");
    high.add<Canvas>().order = 1;
    EXPECT_EQ(top({150, 150}), "high");
    GameObject& flying = card("flying", {100, 100, 50, 50});
    flying.transform().setParent(nullptr, true); // above every canvas
    EXPECT_EQ(top({110, 110}), "flying");

    flying.get<Image>()->raycastTarget = false;
    // A canvas that is off takes its graphics out of the search altogether: once low stops
    // blocking too, nothing is found here, although high still lies at this point.
    high.get<Canvas>()->setEnabled(false);
    EXPECT_EQ(top({150, 150}), "low");
    low.add<CanvasGroup>().blocksRaycasts = false;
    EXPECT_EQ(top({150, 150}), "");
}

TEST_F(PointerTest, CollidersAnswerWhereNoPanelCoversThem) {
    GameObject& eye = GameObject::create("Camera");
    eye.tag = "MainCamera";
    eye.transform().setPosition({0, 0, -10});
    Camera& camera = eye.add<Camera>();
    auto stone = [&](std::string name, Vec3 at, int priority = 0) -> GameObject& {
        GameObject& object = GameObject::create(std::move(name));
        object.transform().setPosition(at);
        object.add<BoxCollider2D>().priority = priority;
        listen(object);
        return object;
    };
    // The camera looks from z -10, so of equal priorities the one at 0 wins over the one at 5. A
    // higher priority wins even from 8, and a panel comes before any of them.
    stone("far", {0, 0, 5});
    GameObject& near = stone("near", {0, 0, 0});
    pointAt({960, 540});
    EXPECT_EQ(taken(), "near+ ");
    GameObject& preferred = stone("preferred", {0, 0, 8}, 1);
    frames();
    EXPECT_EQ(taken(), "near- preferred+ ");
    listen(card("panel", {900, 500, 100, 100}));
    frames();
    EXPECT_EQ(taken(), "preferred- panel+ ");

    // Along the view, not straight through the screen: the same place lies further out on a nearer plane.
    preferred.setActive(false);
    camera.orthographic = false;
    near.transform().setPosition({3, 1, 4});
    // The box spans x 2.5 to 3.5 on the plane at z 4, so 3.4 is in and 3.6 is out. Measuring on
    // another plane would shift both points under perspective.
    EXPECT_EQ(Physics2D::atScreen(camera.worldToScreen({3.4f, 1.4f, 4}).xy()), near.get<Collider2D>());
    EXPECT_EQ(Physics2D::atScreen(camera.worldToScreen({3.6f, 1.4f, 4}).xy()), nullptr);
}

TEST_F(PointerTest, WithoutAnEventSystemNothingHappens) {
    Button& button = control("button", {100, 100, 100, 100});
    // With the event system gone, clicks and select have no effect, and the static queries answer
    // null or false instead of failing.
    destroy(*findByName("Events"));
    frames();
    int clicks = 0;
    button.onClick.on([&] { ++clicks; }).detach();
    click(button.object());
    button.select();
    EXPECT_EQ(clicks, 0);
    EXPECT_FALSE(EventSystem::exists());
    EXPECT_EQ(EventSystem::selected(), nullptr);
    EXPECT_FALSE(EventSystem::pointerOverUi());
}

}
}
