/*
 * Plays the game through a single device and fails a test when a control cannot be reached or
 * never reacts. The device in hand is the state the other methods branch on, so takeUp comes first
 * unless the keyboard will do. Using a control means waiting until it reacts and nothing covers
 * it, then clicking it or moving the selection there press by press and confirming. Before each
 * press the way is searched anew from whatever is selected at that moment.
 */
#pragma once

#include "engine/core/InputList.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Selectable.h"
#include "tests/game/composition/GameFixture.h"

enum class Hand { Mouse, Keyboard, Gamepad };
constexpr auto enumNames(Hand) { return std::to_array<std::string_view>({"mouse", "keyboard", "gamepad"}); }

// A player with one device in hand, who gets nowhere but by its buttons.
struct PlayerFixture : GameFixture {
    Hand hand = Hand::Keyboard;

    void takeUp(Hand device) {
        // Taking up the gamepad while it is already in hand plugs in no second one.
        if (device == Hand::Gamepad && hand != device) plugPad(PadKind::Xbox);
        if (device == Hand::Mouse) { // the first movement only brings the pointer back
            pointAt({20, 20});
            pointAt({20, 540});
        }
        hand = device;
    }

    // The same thing on each device.
    void tapOn(const char* mouse, const char* keyboard, const char* gamepad) {
        tap(hand == Hand::Mouse ? mouse : hand == Hand::Keyboard ? keyboard : gamepad);
    }
    void steer(Vec2 way) {
        if (hand == Hand::Gamepad) return Input::feedStick("pad/leftStick", way);
        // All four keys are set on each call, so a new direction lets go of the old one and a zero
        // vector releases everything. The mouse hand steers with these keys too.
        Input::feedButton("keyboard/left", way.x < 0);
        Input::feedButton("keyboard/right", way.x > 0);
        Input::feedButton("keyboard/up", way.y > 0);
        Input::feedButton("keyboard/down", way.y < 0);
    }

    // Clicks the control of this name, or walks to it and confirms.
    void use(std::string_view name) {
        ASSERT_TRUE(until([&] { return findByName(name); })) << "there is no " << name;
        use(*findByName(name));
    }
    void use(GameObject& object) {
        const auto controls = object.allInChildren<Selectable>();
        ASSERT_FALSE(controls.empty()) << object.path() << " is no control";
        const Selectable& control = *controls.front();
        // A control that is still covered or not yet reacting is waited for, not pressed too
        // early.
        ASSERT_TRUE(until([&] { return control.reacts() && isUppermost(control); }))
            << object.path() << " never reacts";
        if (hand == Hand::Mouse) return click(control.object());
        // The limit ends a walk that leads nowhere, since wayTo answers Down even when there is no
        // way.
        for (int steps = 0; !control.isSelected(); ++steps) {
            ASSERT_LT(steps, 30) << "nobody gets from " << selectedPath() << " to " << object.path() << " by keys";
            tapTowards(control);
        }
        // The mouse has returned above, so its argument is never used here.
        tapOn("", "keyboard/enter", "pad/south");
    }

    // What is held, up or down first, until it has come to this place.
    void carry(const engine::Transform& held, Vec2 to) {
        const auto push = [&](Vec2 way) {
            const auto isThere = [&] {
                // The sign along the direction decides, so overshooting counts as arriving:
                // heading right for x = 300, 290 gives -10 and goes on, 304 gives 4 and stops.
                const Vec2 beyond = held.position().xy() - to;
                return beyond.x * way.x + beyond.y * way.y >= 0;
            };
            steer(way);
            EXPECT_TRUE(until(isThere, 6)) << held.object().path();
            steer({});
            frames(2);
        };
        push({0, held.position().y < to.y ? 1.0f : -1.0f});
        // The side is chosen only now, from where the first push has left the object.
        push({held.position().x < to.x ? 1.0f : -1.0f, 0});
    }

  private:
    static std::string selectedPath() { return EventSystem::selected() ? EventSystem::selected()->path() : "nothing"; }
    static bool isUppermost(const Selectable& control) {
        const auto hits = EventSystem::hits(InputList::placeOnScreen(control.object()));
        return hits.empty() || hits.front()->transform().isUnder(control.transform());
    }
    void tapTowards(const Selectable& control) {
        // Both tables are indexed by the value of Direction and must keep its order.
        constexpr const char* kKeys[] = {"keyboard/left", "keyboard/right", "keyboard/up", "keyboard/down"};
        constexpr const char* kPad[] = {"pad/dpadLeft", "pad/dpadRight", "pad/dpadUp", "pad/dpadDown"};
        const size_t way = size_t(wayTo(control));
        tap(hand == Hand::Keyboard ? kKeys[way] : kPad[way]);
        run(0.1f);
    }
    // The first step of the shortest way from the selected control.
    static Direction wayTo(const Selectable& control) {
        GameObject* selected = EventSystem::selected();
        std::vector<std::pair<Selectable*, Direction>> reached;
        if (selected) reached.emplace_back(selected->get<Selectable>(), Direction::Down);
        for (size_t i = 0; i < reached.size(); ++i) {
            // A copy, because emplace_back below may move the elements of the vector that serves
            // as both queue and visited list.
            const auto [from, firstStep] = reached[i];
            if (from == &control) return firstStep;
            for (Direction way : {Direction::Left, Direction::Right, Direction::Up, Direction::Down}) {
                Selectable* next = from ? from->neighbour(way) : nullptr;
                const bool isNew =
                    next &&
                    std::ranges::find(reached, next, &std::pair<Selectable*, Direction>::first) == reached.end();
                // Later finds inherit the first step: if B is right of the selected A and C is
                // below B, C is stored with Right.
                if (isNew) reached.emplace_back(next, i == 0 ? way : firstStep);
            }
        }
        return Direction::Down;
    }
};
