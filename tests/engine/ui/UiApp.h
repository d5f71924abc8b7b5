/*
 * Gives UI tests a running application with input actions, an event system and a canvas, and
 * helpers that place objects by screen rectangle. SetUp writes the input file before booting and
 * enables its action map before it adds the event system. The helpers rely on the canvas pointer
 * that SetUp fills in.
 */
#pragma once

#include "engine/input/InputActions.h"
#include "engine/test/TestApp.h"
#include "engine/ui/Controls.h"
#include "engine/ui/EventSystem.h"

namespace engine {

// A screen of 1920 x 1080 with an event system, a canvas, and the actions that drive the UI.
struct UiApp : TestApp {
    void SetUp() override {
        // The "ui" entries refer to actions as map name, slash, action name, so "Ui/Point" has to
        // match the action "Point" in the map "Ui" below.
        write("input.json", R"({
          "ui": { "point": "Ui/Point", "click": "Ui/Click", "navigate": "Ui/Navigate", "submit": "Ui/Submit", "scroll": "Ui/Scroll" },
          "maps": [ { "name": "Ui", "actions": [
              { "name": "Point", "type": "vector2", "bindings": [ { "path": "mouse/position" } ] },
              { "name": "Click", "type": "pressRelease", "bindings": [ { "path": "mouse/left" } ] },
              { "name": "Navigate", "type": "vector2", "bindings": [ { "path": "keyboard/arrows" }, { "path": "pad/leftStick" } ] },
              { "name": "Submit", "bindings": [ { "path": "keyboard/enter" }, { "path": "pad/south" } ] },
              { "name": "Scroll", "type": "vector2", "bindings": [ { "path": "mouse/scroll" } ] } ] } ] })");
        boot();
        Assets::get<InputActions>("input.json")->map("Ui").enable();
        GameObject::create("Events").add<EventSystemModule>();
        canvas = &GameObject::createUi("Canvas");
        canvas->add<Canvas>();
        frames();
    }

    // Its rectangle on the screen, from the bottom left.
    GameObject& add(std::string name, Rect area, GameObject* parent = nullptr) {
        // Without a parent the object stands outside the canvas; control() is what fills in the
        // canvas.
        GameObject& object = GameObject::createUi(std::move(name), parent ? &parent->transform() : nullptr);
        object.rect()->setSize(area.size());
        // The position is the centre: {100, 100, 100, 50} gives a size of 100 x 50 at (150, 125).
        object.transform().setPosition(area.center());
        return object;
    }
    // Hands back the control and not its object, which is reached through object().
    template <class T = Button> T& control(std::string name, Rect area, GameObject* parent = nullptr) {
        GameObject& object = add(std::move(name), area, parent ? parent : canvas);
        object.add<Image>();
        return object.add<T>();
    }
    // An object with an empty name could not be told from no selection.
    static std::string selectedName() { return EventSystem::selected() ? EventSystem::selected()->name : ""; }

    GameObject* canvas = nullptr;
};

}
