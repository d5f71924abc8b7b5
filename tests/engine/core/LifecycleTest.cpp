/*
 * Checks the order in which components wake, run and end, how objects are found, reparented and
 * kept over a restart, and the rotation arithmetic under the transforms. Witness components write
 * their object's name and the callback's name into a file-wide list, which the tests take and
 * compare after running frames. The fixture boots an application and clears that list before a
 * test begins. The Math tests use neither.
 */
#include "engine/core/Types.h"
#include "engine/test/TestApp.h"

#include "engine/core/Scene.h"
#include "engine/core/Transform.h"

using namespace engine;

namespace {

// Kept outside the fixture because add<Witness>() passes no pointer to it, and because callbacks
// that run while a fixture is torn down still need a list to write to.
std::vector<std::string> calls;

struct Witness : Component {
    void note(const char* what) { calls.push_back(object().name + " " + what); }
    void awake() override { note("awake"); }
    void onEnable() override { note("onEnable"); }
    void start() override { note("start"); }
    void update() override { note("update"); }
    void onDisable() override { note("onDisable"); }
    void onDestroy() override { note("onDestroy"); }
};
struct Idle : Component {};

// Deliberately no Component, so finding a Door through it needs a cast across to its other base.
struct IDoor {
    virtual ~IDoor() = default;
};
struct Door : Component, IDoor {};

struct LifecycleTest : TestApp {
    void SetUp() override {
        boot();
        calls.clear();
    }
    std::vector<std::string> takeCalls() { return std::exchange(calls, {}); }
};

using Calls = std::vector<std::string>;

TEST_F(LifecycleTest, ComponentsWakeStartAndUpdateInOrder) {
    GameObject& inn = GameObject::create("Inn");
    GameObject& hidden = GameObject::create("Hidden", &inn.transform());
    hidden.setActive(false);
    GameObject& table = GameObject::create("Table", &inn.transform());
    table.add<Witness>();
    hidden.add<Witness>();
    inn.add<Witness>();
    // Waking happens on add, even on an inactive object, but onEnable waits for activity: Hidden
    // has only woken. The order is that of the add calls, not of the tree.
    EXPECT_EQ(takeCalls(), (Calls{"Table awake", "Table onEnable", "Hidden awake", "Inn awake", "Inn onEnable"}));

    frames();
    // Starts follow the order of waking, so Table comes before Inn; updates follow the tree, so
    // the parent Inn comes before Table.
    EXPECT_EQ(takeCalls(), (Calls{"Table start", "Inn start", "Inn update", "Table update"}));

    hidden.setActive(true);
    frames();
    // Hidden starts only now, in its first active frame, and updates before Table because it is
    // the earlier sibling.
    EXPECT_EQ(takeCalls(), (Calls{"Hidden onEnable", "Hidden start", "Inn update", "Hidden update", "Table update"}));

    table.transform().setAsFirstSibling();
    // Disabling one component silences that component alone; the children of its object still
    // update, now with Table first.
    inn.get<Witness>()->setEnabled(false);
    frames();
    EXPECT_EQ(takeCalls(), (Calls{"Inn onDisable", "Table update", "Hidden update"}));
}

TEST_F(LifecycleTest, DestroyedObjectsAreDeadAtOnceAndFreedAtFrameEnd) {
    GameObject& inn = GameObject::create("Inn");
    GameObject& table = GameObject::create("Table", &inn.transform());
    inn.add<Witness>();
    Ref<Witness> onTable = table.add<Witness>();
    frames();
    takeCalls();

    destroy(inn);
    // The Ref reads as null although the memory stays until the frame ends, which is why inn can
    // still be asked for its children below. Destroying the parent was enough to kill the Ref to
    // the child's component.
    EXPECT_FALSE(onTable);
    EXPECT_THROW(onTable->note("never"), NullReference);
    EXPECT_EQ(inn.childCount(), 1);
    EXPECT_EQ(findByName("Table"), nullptr);
    frames();
    EXPECT_EQ(takeCalls(), (Calls{"Inn onDisable", "Inn onDestroy", "Table onDisable", "Table onDestroy"}));
    EXPECT_TRUE(Scenes::active().roots().empty());
}

TEST_F(LifecycleTest, ObjectsMayBeDestroyedWhileOthersEnd) {
    struct Last : Component {
        Ref<GameObject> next;
        void onDestroy() override {
            if (next) destroy(*next);
        }
    };
    GameObject& first = GameObject::create("First");
    GameObject& second = GameObject::create("Second");
    second.add<Witness>();
    first.add<Last>().next = second;
    destroy(first);
    // The parent is already marked as destroyed but not yet freed, so the reference is usable; a
    // child added now must end with it.
    GameObject& late = GameObject::create("Late", &first.transform());
    const Ref<GameObject> lateRef = late;
    frames();
    // First destroys Second from its own onDestroy, and Second still ends within the same frame.
    EXPECT_EQ(takeCalls().back(), "Second onDestroy");
    EXPECT_FALSE(lateRef);
    EXPECT_TRUE(Scenes::active().roots().empty());
}

TEST_F(LifecycleTest, WhatIsMadeWhileOthersEndIsEndedToo) {
    struct Scattering : Component {
        void onDestroy() override {
            // One object is made beneath the dying one and must go with it; the other is made at
            // the root and outlives it.
            GameObject::create("Below", &transform()).add<Witness>();
            GameObject::create("Beside").add<Witness>();
        }
    };
    GameObject::create("Cup").add<Scattering>();
    destroy(*findByName("Cup"));
    frames();
    EXPECT_EQ(takeCalls().back(), "Below onDestroy");
    ASSERT_EQ(Scenes::active().roots().size(), 1u) << "what stands beside it stays";

    GameObject::create("Cup").add<Scattering>();
    takeCalls();
    App::restart();
    frames();
    // One Beside was left over from the first cup and the other is made during the restart itself,
    // so 1 + 1 = 2.
    EXPECT_EQ(std::ranges::count(takeCalls(), "Beside onDestroy"), 2) << "but not in a scene that goes";
    EXPECT_TRUE(Scenes::active().roots().empty());
}

TEST_F(LifecycleTest, ADelayedDestroyWaits) {
    const Ref<GameObject> object = GameObject::create("Spark");
    destroy(*object, 0.5f);
    run(0.4f);
    EXPECT_TRUE(object);
    // 0.4 + 0.2 = 0.6 seconds have now passed, more than the 0.5 asked for.
    run(0.2f);
    EXPECT_FALSE(object);
}

TEST_F(LifecycleTest, OneFailingCallbackLeavesTheFrameGoing) {
    struct Broken : Component {
        void update() override { throw InvalidOperation("no beer"); }
    };
    GameObject::create("Cellar").add<Broken>();
    GameObject::create("Bar").add<Witness>();
    // Cellar was made first and so updates first; Bar's update afterwards shows that the exception
    // stopped only one callback.
    expectError("Cellar: update: no beer");
    frames();
    EXPECT_EQ(takeCalls().back(), "Bar update");
}

TEST_F(LifecycleTest, QueriesFindBasesAndInterfaces) {
    GameObject& house = GameObject::create("House");
    GameObject& room = GameObject::create("Room", &house.transform());
    room.add<Idle>();
    Door& door = room.add<Door>();
    EXPECT_EQ(house.get<IDoor>(), nullptr);
    EXPECT_EQ(house.getInChildren<IDoor>(), &door);
    // The transform is itself a component and the first one on the object, so a query for the
    // common base finds it.
    EXPECT_EQ(room.get<Component>(), &room.transform());
    Ref<IDoor> ref = room.get<IDoor>();
    room.setActive(false);
    // This search skips inactive objects, while passing true below includes them.
    EXPECT_TRUE(findObjects<Door>().empty());
    EXPECT_EQ(house.allInChildren<Door>(true).size(), 1u);
    destroy(door);
    EXPECT_EQ(room.get<Door>(), nullptr);
    EXPECT_EQ(ref, nullptr);
    frames();
    // The door was hidden from queries at once but leaves the list only with the frame; the
    // transform and Idle remain.
    EXPECT_EQ(room.components().size(), 2u);
}

TEST_F(LifecycleTest, ChangingTheParentKeepsTheChosenPose) {
    Transform& shelf = GameObject::create("Shelf").transform();
    shelf.setPosition({10, 0, 0});
    shelf.setEuler({0, 0, 90});
    shelf.setLocalScale({2, 2, 2});
    Transform& cup = GameObject::create("Cup").transform();
    cup.setPosition({1, 2, 3});

    // With true the world pose stays, so the local values must undo the shelf: scale 1 / 2 = 0.5
    // and a turn of -90 degrees.
    cup.setParent(&shelf, true);
    EXPECT_NEAR((cup.position() - Vec3{1, 2, 3}).length(), 0, 1e-4f);
    EXPECT_NEAR(cup.euler().z, 0, 1e-2f);
    EXPECT_NEAR(cup.localScale().x, 0.5f, 1e-4f);

    // With false the local values stay as they are, and -90 degrees reads back as 270.
    cup.setParent(nullptr, false);
    EXPECT_NEAR(cup.localScale().x, 0.5f, 1e-4f);
    EXPECT_NEAR(cup.localEuler().z, 270, 1e-2f);

    // A scale of zero cannot be undone by division; the cup is expected at the shelf's position,
    // without NaN.
    shelf.setLocalScale({0, 0, 0});
    cup.setParent(&shelf, true);
    EXPECT_EQ(cup.position(), shelf.position());
    EXPECT_FALSE(std::isnan(cup.localPosition().x));
    // The cup is now the shelf's child, so this would close a loop in the tree.
    EXPECT_THROW(shelf.setParent(&cup, true), InvalidOperation);
}

TEST_F(LifecycleTest, TurningForHoursLeavesTheSizeAlone) {
    Transform& globe = GameObject::create("Globe").transform();
    // Rounding errors of half a million turns would add up to a visible change of length if
    // nothing held them back.
    for (int i = 0; i < 500'000; ++i) globe.rotate({0, 0.37f, 0.11f});
    EXPECT_NEAR(globe.toWorld({1, 0, 0}).length(), 1, 1e-4f);
}

TEST_F(LifecycleTest, PersistentObjectsSurviveARestart) {
    const Ref<GameObject> music = GameObject::create("Music");
    const Ref<GameObject> guest = GameObject::create("Guest");
    music->setPersistent();
    App::restart();
    frames();
    EXPECT_TRUE(music);
    EXPECT_FALSE(guest);
    EXPECT_EQ(findByName("Music"), music.get());
}

TEST(Math, AnglesReadBackAsWritten) {
    for (Vec3 angles : {Vec3{0, 0, 0}, Vec3{10, 20, 30}, Vec3{300, 200, 100}, Vec3{0, 180, 0}, Vec3{0, 0, 270}}) {
        // Turned axes are compared instead of angles, since different angles can mean the same
        // turn: (0, 180, 0) equals (180, 0, 180).
        const Quat turn = Quat::fromEuler(angles), back = Quat::fromEuler(turn.euler());
        for (Vec3 axis : {Vec3{1, 0, 0}, Vec3{0, 1, 0}, Vec3{0, 0, 1}})
            EXPECT_NEAR((turn * axis - back * axis).length(), 0, 1e-4f)
                << angles.x << " " << angles.y << " " << angles.z;
    }
    EXPECT_NEAR(Quat::fromEuler({0, 0, 270}).euler().z, 270, 1e-3f);
    EXPECT_NEAR((Quat::fromEuler({0, 0, 90}) * Vec3{1, 0, 0} - Vec3{0, 1, 0}).length(), 0, 1e-5f);
}

TEST(Math, LookingTurnsForwardAndUp) {
    for (Vec3 direction : {Vec3{0, 0, 1}, Vec3{0, 0, -1}, Vec3{1, 0, 0}, Vec3{1, 2, -3}, Vec3{0, 1, 0}, Vec3{0, -1, 0}})
        for (Vec3 up : {Vec3{0, 1, 0}, Vec3{1, 0, 0}, Vec3{1, 1, 1}}) {
            const Quat turn = Quat::looking(direction, up);
            EXPECT_NEAR((turn * Vec3{0, 0, 1} - direction.normalized()).length(), 0, 1e-3f);
            const Vec3 side = cross(up, direction.normalized());
            const float along = dot(turn * Vec3{1, 0, 0}, side.normalized());
            // The turned x axis must point along up × forward; for up (0, 1, 0) and forward (0, 0,
            // 1) that is (1, 0, 0). Where up is parallel to the direction there is no side, so the
            // product is 0 and only the forward axis is really tested.
            EXPECT_NEAR(along, side.length() > 1e-3f ? 1 : 0, 1e-3f);
        }
}

}
