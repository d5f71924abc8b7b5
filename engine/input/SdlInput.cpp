#include "engine/core/Log.h"
#include "engine/input/Devices.h"
#include "engine/input/InputEvents.h"
#include "engine/input/KeyTable.h"
#include "engine/system/Screen.h"

#include <SDL.h>

#include <algorithm>
#include <unordered_map>
#include <utility>

namespace engine {

namespace {

struct OpenPad {
    SDL_GameController* controller;
    Gamepad* pad;
};
struct Hardware {
    // A key's release is that of its press, whatever it means by now.
    std::unordered_map<SDL_Scancode, Control*> heldKeys;
    std::unordered_map<SDL_JoystickID, OpenPad> pads;
    uint32_t lostReleases = 0; // of mouse buttons, which went to another window
    bool padsTried = false, cursorVisible = true, cursorLocked = false;
    std::string clipboard; // without a window
};
Hardware& hardware() {
    static auto* hardware = new Hardware;
    return *hardware;
}

// By what is printed on the key, or by its place where the layout has other letters there.
std::string keyName(const SDL_Keysym& pressed) {
    if (pressed.sym > 0 && pressed.sym < 128 && kSignKeys.find(char(pressed.sym)) != std::string_view::npos)
        return {char(pressed.sym)};
    for (const KeyEntry& entry : kNamedKeys)
        if (entry.code && entry.key == pressed.sym) return std::string(entry.name);
    if (pressed.scancode >= SDL_SCANCODE_A && pressed.scancode <= SDL_SCANCODE_Z)
        return {char('a' + (pressed.scancode - SDL_SCANCODE_A))};
    if (pressed.scancode >= SDL_SCANCODE_1 && pressed.scancode <= SDL_SCANCODE_0)
        return {char('0' + (pressed.scancode - SDL_SCANCODE_1 + 1) % 10)};
    return "other";
}

void onKey(const SDL_KeyboardEvent& event) {
    auto& held = hardware().heldKeys;
    if (event.type == SDL_KEYUP) {
        if (auto key = held.extract(event.keysym.scancode)) InputAccess::setButton(*key.mapped(), false);
        return;
    }
    if (event.repeat) return;
    Control* key = Input::find("keyboard/" + keyName(event.keysym));
    held[event.keysym.scancode] = key;
    InputAccess::setButton(*key, true);
}

void onMouseMotion(const SDL_MouseMotionEvent& event) {
    const Vec2 moved{float(event.xrel), float(-event.yrel)};
    InputAccess::movePointer(detail::windowToLogical({float(event.x), float(event.y)}), moved / detail::screenScale());
}

void onMouseButton(const SDL_MouseButtonEvent& event) {
    constexpr const char* names[] = {"mouse/left", "mouse/middle", "mouse/right", "mouse/back", "mouse/forward"};
    if (event.button < 1 || event.button > std::size(names)) return;
    Control& button = *Input::find(names[event.button - 1]);
    if (hardware().lostReleases & SDL_BUTTON(event.button))
        InputAccess::setButton(button, true); // the press that was kept back
    hardware().lostReleases &= ~SDL_BUTTON(event.button);
    InputAccess::setButton(button, event.state == SDL_PRESSED);
}

// With the focus gone, nobody may tell of a mouse button's release; keys do go up. The library then believes the button
// to be held and keeps its next press to itself.
void onFocus(uint8_t change) {
    if (change == SDL_WINDOWEVENT_FOCUS_LOST) InputAccess::takeAway(*Input::mouse());
    if (change == SDL_WINDOWEVENT_FOCUS_GAINED)
        hardware().lostReleases = SDL_GetMouseState(nullptr, nullptr) & ~SDL_GetGlobalMouseState(nullptr, nullptr);
}

// ---- Gamepads -------------------------------------------------------------------------------------------------------

PadKind kindOf(SDL_GameController* controller) {
    switch (SDL_GameControllerGetType(controller)) {
    case SDL_CONTROLLER_TYPE_PS3:
    case SDL_CONTROLLER_TYPE_PS4:
    case SDL_CONTROLLER_TYPE_PS5:
        return PadKind::PlayStation;
    case SDL_CONTROLLER_TYPE_XBOX360:
    case SDL_CONTROLLER_TYPE_XBOXONE:
        return PadKind::Xbox;
    case SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_PRO:
        return PadKind::SwitchPro;
    default:
        return PadKind::Other;
    }
}

void onPadAdded(int deviceIndex) {
    SDL_GameController* controller = SDL_GameControllerOpen(deviceIndex);
    if (!controller) return Log::warning(std::string("a gamepad cannot be used: ") + SDL_GetError());
    SDL_Joystick* joystick = SDL_GameControllerGetJoystick(controller);
    const SDL_JoystickID id = SDL_JoystickInstanceID(joystick);
    if (hardware().pads.contains(id)) return SDL_GameControllerClose(controller); // opened twice
    char guid[33];
    SDL_JoystickGetGUIDString(SDL_JoystickGetGUID(joystick), guid, sizeof guid);
    const char* serial = SDL_GameControllerGetSerial(controller);
    hardware().pads[id] = {controller,
                           &InputAccess::connectPad(std::string(guid) + (serial ? serial : ""), kindOf(controller))};
}

void onPadRemoved(SDL_JoystickID id) {
    auto gone = hardware().pads.extract(id);
    if (!gone) return;
    InputAccess::disconnectPad(*gone.mapped().pad);
    SDL_GameControllerClose(gone.mapped().controller);
}

void onPadButton(const SDL_ControllerButtonEvent& event) {
    constexpr const char* names[] = {"south",           "east",         "west",          "north",
                                     "select",          "home",         "start",         "leftStickPress",
                                     "rightStickPress", "leftShoulder", "rightShoulder", "dpadUp",
                                     "dpadDown",        "dpadLeft",     "dpadRight"}; // in SDL's order
    const auto found = hardware().pads.find(event.which);
    if (found == hardware().pads.end() || event.button >= std::size(names)) return;
    InputAccess::setButton(*InputAccess::control(*found->second.pad, names[event.button]), event.state == SDL_PRESSED);
}

void onPadAxis(const SDL_ControllerAxisEvent& event) {
    const auto found = hardware().pads.find(event.which);
    if (found == hardware().pads.end()) return;
    auto& [controller, pad] = found->second;
    auto axis = [&](SDL_GameControllerAxis which) {
        return float(SDL_GameControllerGetAxis(controller, which)) / 32767;
    };

    if (event.axis == SDL_CONTROLLER_AXIS_TRIGGERLEFT || event.axis == SDL_CONTROLLER_AXIS_TRIGGERRIGHT) {
        const bool left = event.axis == SDL_CONTROLLER_AXIS_TRIGGERLEFT;
        Control& trigger = *InputAccess::control(*pad, left ? "leftTrigger" : "rightTrigger");
        const float threshold = trigger.pressed() ? 0.3f : 0.5f; // a trembling finger presses once
        return InputAccess::setButton(trigger, float(event.value) / 32767 > threshold);
    }
    const bool left = event.axis == SDL_CONTROLLER_AXIS_LEFTX || event.axis == SDL_CONTROLLER_AXIS_LEFTY;
    const Vec2 value = left ? Vec2{axis(SDL_CONTROLLER_AXIS_LEFTX), -axis(SDL_CONTROLLER_AXIS_LEFTY)}
                            : Vec2{axis(SDL_CONTROLLER_AXIS_RIGHTX), -axis(SDL_CONTROLLER_AXIS_RIGHTY)};
    InputAccess::setStick(*InputAccess::control(*pad, left ? "leftStick" : "rightStick"), value);
}

void act(const SDL_Event& event) {
    switch (event.type) {
    case SDL_WINDOWEVENT:
        return onFocus(event.window.event);
    case SDL_KEYDOWN:
    case SDL_KEYUP:
        return onKey(event.key);
    case SDL_TEXTINPUT:
        return InputAccess::typeText(event.text.text);
    case SDL_MOUSEMOTION:
        return onMouseMotion(event.motion);
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        return onMouseButton(event.button);
    case SDL_MOUSEWHEEL:
        return InputAccess::scroll({event.wheel.preciseX, event.wheel.preciseY});
    case SDL_CONTROLLERDEVICEADDED:
        return onPadAdded(event.cdevice.which);
    case SDL_CONTROLLERDEVICEREMOVED:
        return onPadRemoved(event.cdevice.which);
    case SDL_CONTROLLERBUTTONDOWN:
    case SDL_CONTROLLERBUTTONUP:
        return onPadButton(event.cbutton);
    case SDL_CONTROLLERAXISMOTION:
        return onPadAxis(event.caxis);
    }
}

}

namespace detail {

void handleInputEvent(const SDL_Event& event) {
    InputAccess::queue([event] { act(event); });
}

void openControllers() {
    if (!window() || std::exchange(hardware().padsTried, true)) return;
    SDL_SetHint(SDL_HINT_GAMECONTROLLER_USE_BUTTON_LABELS, "0"); // buttons are named by their place
    if (SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER) == 0) return;
    Log::warning(std::string("no gamepads: ") + SDL_GetError());
}

void closeControllers() {
    for (auto& [id, open] : std::exchange(hardware().pads, {})) SDL_GameControllerClose(open.controller);
    hardware().heldKeys.clear();
    hardware().padsTried = false;
    if (SDL_WasInit(SDL_INIT_GAMECONTROLLER)) SDL_QuitSubSystem(SDL_INIT_GAMECONTROLLER);
}

void showTextInput(bool on) {
    if (!window()) return;
    if (on)
        SDL_StartTextInput();
    else
        SDL_StopTextInput();
}

}

namespace Cursor {
void setVisible(bool visible) {
    hardware().cursorVisible = visible;
    if (detail::window()) SDL_ShowCursor(visible ? SDL_ENABLE : SDL_DISABLE);
}
bool visible() { return hardware().cursorVisible; }
void setLocked(bool locked) {
    hardware().cursorLocked = locked;
    if (detail::window()) SDL_SetRelativeMouseMode(locked ? SDL_TRUE : SDL_FALSE);
}
bool locked() { return hardware().cursorLocked; }
}

namespace Clipboard {
std::string get() {
    if (!detail::window()) return hardware().clipboard;
    char* text = SDL_GetClipboardText();
    std::string copy = text ? text : "";
    SDL_free(text);
    return copy;
}
void set(std::string_view text) {
    hardware().clipboard = text;
    if (detail::window() && SDL_SetClipboardText(hardware().clipboard.c_str()) != 0)
        Log::warning(std::string("the clipboard cannot be set: ") + SDL_GetError());
}
}

}
