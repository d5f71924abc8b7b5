#pragma once

#include "engine/input/Input.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace engine {

class Asset;
class InputAction;

// One name for each key, button and stick; every gamepad has its own set.
struct ControlId {
    DeviceKind device = DeviceKind::Keyboard;
    size_t index = 0;
};

// The inner side of devices and actions.
struct InputAccess {
    // What devices report waits here until the input phase and is then acted upon in order.
    static void queue(std::function<void()> happening);

    static void beginFrame();
    static void setButton(Control& control, bool down);
    static void setStick(Control& control, Vec2 value);
    static void movePointer(Vec2 position, Vec2 delta);
    static void scroll(Vec2 steps);
    static void typeText(std::string_view utf8);
    static Gamepad& connectPad(const std::string& name, PadKind kind);
    static void disconnectPad(Gamepad& pad);
    static void takeAway(Device& device); // whatever of it is held goes up, though nobody let it go
    static bool isTakenAway();            // while that happens: it clicks nothing

    static void addControls(Device& device);
    static void use(Device& device);
    static std::optional<ControlId> idOf(std::string_view path);
    static Control* control(ControlId id); // null without such a device
    static Control* control(Device& device, std::string_view name);
    static const std::vector<Control*>& wentDown(); // in this frame
    static const std::vector<Control*>& wentUp();
    static bool textEditing();

    static void updateActions(); // after a control has changed
    static void settleActions(); // after a change of what counts: controls held now begin nothing
    static int clearActions();
    static std::vector<Control*> controlsOf(std::string_view action);

    static void update(InputAction& action);
    static void settle(InputAction& action);
    static void cancel(InputAction& action);
    static std::unique_ptr<Asset> loadActions(const std::string& path);
};

}
