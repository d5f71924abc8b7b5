#include "engine/input/Keys.h"

#include "engine/input/Devices.h"
#include "engine/input/KeyTable.h"

#include <algorithm>

namespace engine {

namespace {

constexpr int kFirstMouseButton = 323;

Control* mouseButton(int button) { // 0 left, 1 right, 2 middle
    constexpr const char* names[] = {"mouse/left", "mouse/right", "mouse/middle", "mouse/back", "mouse/forward"};
    return button >= 0 && button < int(std::size(names)) ? Input::find(names[button]) : nullptr;
}

Control* controlOf(KeyCode key) {
    const int code = int(key);
    if (code >= kFirstMouseButton) return mouseButton(code - kFirstMouseButton);
    if (code > 0 && code < 128 && kSignKeys.find(char(code)) != std::string_view::npos)
        return Input::find(std::string("keyboard/") + char(code));
    const auto named = std::ranges::find(kNamedKeys, code, &KeyEntry::code);
    return named == std::end(kNamedKeys) || !code ? nullptr : Input::find("keyboard/" + std::string(named->name));
}

bool among(const std::vector<Control*>& changed, const Control* control) {
    return std::ranges::find(changed, control) != changed.end();
}
bool isHeld(const Control* control) { return control && control->pressed(); }

float keysAndStick(const char* less, const char* lessKey, const char* more, const char* moreKey, float stick) {
    auto held = [](const char* first, const char* second) {
        return float(isHeld(Input::find(first)) || isHeld(Input::find(second)));
    };
    const float keys = held(more, moreKey) - held(less, lessKey);
    return keys != 0 ? keys : stick;
}

}

namespace Keys {

bool anyDown() { return !InputAccess::wentDown().empty(); }
bool down(KeyCode key) { return among(InputAccess::wentDown(), controlOf(key)); }
bool up(KeyCode key) { return among(InputAccess::wentUp(), controlOf(key)); }
bool held(KeyCode key) { return isHeld(controlOf(key)); }
bool mouseDown(int button) { return among(InputAccess::wentDown(), mouseButton(button)); }
bool mouseUp(int button) { return among(InputAccess::wentUp(), mouseButton(button)); }
bool mouseHeld(int button) { return isHeld(mouseButton(button)); }
Vec2 pointer() { return Input::mouse()->position(); }

bool buttonDown(std::string_view action) {
    return std::ranges::any_of(InputAccess::controlsOf(action),
                               [](Control* control) { return among(InputAccess::wentDown(), control); });
}

float axis(Axis axis) {
    const Vec2 stick = Input::gamepad() ? Input::gamepad()->leftStick() : Vec2{};
    switch (axis) {
    case Axis::Horizontal:
        return keysAndStick("keyboard/a", "keyboard/left", "keyboard/d", "keyboard/right", stick.x);
    case Axis::Vertical:
        return keysAndStick("keyboard/s", "keyboard/down", "keyboard/w", "keyboard/up", stick.y);
    case Axis::MouseX:
        return Input::mouse()->delta().x;
    case Axis::MouseY:
        return Input::mouse()->delta().y;
    case Axis::Scroll:
        return Input::find("mouse/scroll")->value().y;
    }
    return 0;
}

}

}
