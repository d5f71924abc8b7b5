/*
 * Lets a test work the mixing table as a player would, with the mouse or with keys and pad,
 * depending on the hand in use. The larger actions share one course: take a thing, carry it to a
 * place on the table, wait for the effect and let go. Tests should call these and leave the choice
 * of input to them.
 */
#pragma once

#include "engine/render/Camera.h"
#include "game/mixing/IDrinkMixingService.h"
#include "game/mixing/table/DrinkMixingTable.h"
#include "game/mixing/table/IngredientBottle.h"
#include "tests/game/composition/PlayerFixture.h"

// A player who can mix drinks.
struct TableHands : virtual PlayerFixture {
    bool isAtTable() { return appState().CurrentAppState() == AppStateId::DrinkMixing; }
    IDrinkMixingService& mix() { return root().CurrentState()->Resolve<IDrinkMixingService>(); }

    // The fill is the level to reach, not the amount to add, so a second bottle needs the new
    // total. It lets go up to 0.02 early: for 0.6 the wait ends at 0.58.
    void pour(std::string_view bottle, float fill) {
        take(bottle);
        carryTo(bottle, {1.14f, 1.9f});
        EXPECT_TRUE(until([&] { return mix().Fill() >= fill - 0.02f; }, 20)) << bottle;
        letGo();
    }
    void emptyGlass() {
        take("Glass");
        carryTo("Glass", {6.4f, 0.8f});
        const auto& glass = *findObjects<DrinkMixingTableView>().front();
        EXPECT_TRUE(until([&] { return glass.IsEmpty(); }, 20));
        // Checked before letting go, so the level must already be reset while the glass is in the
        // hand.
        EXPECT_EQ(mix().Fill(), 0) << "while it is still held";
        letGo();
        run(1);
    }
    void putUnderGlass(std::string_view item) {
        take(item);
        carryTo(item, {1.14f, -0.3f});
        run(0.5f);
        letGo();
    }
    void take(std::string_view name) {
        if (hand == Hand::Mouse) return grab(name);
        const Transform& wanted = thing(name).transform();
        const auto& things = root().CurrentState()->Resolve<SharedList<IInteractable>>();
        for (int i = 0; i < 12; ++i) { // from one to the next towards it
            const auto focused = things.Find([](const IInteractable& one) { return one.IsFocused(); });
            if (focused && &focused->Transform() == &wanted) return pickUp();
            // With nothing focused yet, the way is measured from the middle of the world.
            const Vec2 from = focused ? focused->Transform().position().xy() : Vec2{};
            const Vec3 way = Vec3(wanted.position().xy() - from).normalized();
            // Rounding turns the way into one of eight directions: (3, 1) becomes about (0.95,
            // 0.32) and moves right, while (2, 2) becomes (0.71, 0.71) and moves diagonally.
            moveFocus({std::round(way.x), std::round(way.y)});
        }
        FAIL() << "nobody gets hold of " << name << " by keys";
    }
    void serve() { hand == Hand::Mouse ? click(*findByName("Serve")) : tapOn("", "keyboard/enter", "pad/north"); }

    void pointAtWorld(Vec2 place) { pointAt(Camera::main()->worldToScreen(place).xy()); }
    void grab(std::string_view name) {
        pointAtWorld(thing(name).transform().position().xy() + Vec2{0, 0.3f}); // some stand on their middle
        frames(2);
        press("mouse/left");
        frames(2);
    }
    void letGo() {
        // Keys have no release, so the press that picks a thing up also puts it down.
        hand == Hand::Mouse ? release("mouse/left") : pickUp();
        run(0.5f);
    }

    void moveFocus(Vec2 way) {
        steer(way);
        frames(2);
        // The stick goes back to rest so that one call stays one step.
        steer({});
        run(0.3f);
    }

    static TableThingView& thing(std::string_view name) { // panels have parts of the same names
        const auto things = findObjects<TableThingView>();
        const auto found = std::ranges::find(things, name, [](const auto* one) { return one->object().name; });
        if (found == things.end()) throw InvalidOperation("nothing on the table is called " + std::string(name));
        return **found;
    }

  private:
    void pickUp() { tapOn("", "keyboard/space", "pad/south"); }
    // The mouse already holds the thing and only has to move, so the name matters just for keys
    // and pad.
    void carryTo(std::string_view name, Vec2 to) {
        if (hand == Hand::Mouse) return pointAtWorld(to);
        carry(thing(name).transform(), to);
    }
};
