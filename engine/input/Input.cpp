/*
 * Keeps the keyboard, mouse and gamepads in one object made on first use and turns reports into
 * changes of their controls. Queued reports run in dispatchInput, after beginFrame has dropped
 * what belonged to the last frame. setButton and setStick return at once when nothing changed;
 * otherwise they store the value and let updateActions tell the actions. Pad paths are resolved to
 * the pad used last, so the same path can mean another pad after a press.
 */
#include "engine/input/Input.h"

#include "engine/core/Log.h"
#include "engine/core/Phases.h"
#include "engine/input/Devices.h"
#include "engine/input/InputEvents.h"
#include "engine/input/KeyTable.h"
#include "engine/system/Screen.h"

#include <algorithm>
#include <utility>

namespace engine {

namespace {

struct Devices {
    Keyboard keyboard;
    Mouse mouse;
    // Each pad has its own allocation, so references to it and its controls hold while the list
    // grows.
    std::vector<std::unique_ptr<Gamepad>> pads; // unplugged ones too: they may come back
    Gamepad* pad = nullptr;                     // the one used last
    // These point into the object itself, so a Devices must stay where it was made.
    std::vector<Device*> connected{&keyboard, &mouse};

    std::vector<std::function<void()>> queued;
    // A button pressed, released and pressed again within one frame stands in wentDown twice.
    std::vector<Control*> wentDown, wentUp;
    // Where feedPointer last put the pointer; the next delta is measured from there.
    Vec2 fedPointer;
    std::string text;
    bool textEditing = false, takenAway = false;
    float stickDeadZone = 0.125f;
    Event<Device&, DeviceChange> changed;
    Event<Control&> anyButton;
};

// The place of a name in its list is both the ControlId index and the place of its Control in
// controls_, so the order must be the same for all users. The lists themselves stand in the order
// of DeviceKind.
const std::vector<std::string_view>& controlNames(DeviceKind kind) {
    static const std::vector<std::string_view> names[] = {
        [] {
            std::vector<std::string_view> keys;
            for (size_t i = 0; i < kSignKeys.size(); ++i) keys.push_back(kSignKeys.substr(i, 1));
            // A named key that is already among the signs is left out, or it would get a second
            // Control that no search by name finds.
            for (const KeyEntry& key : kNamedKeys)
                if (std::ranges::find(keys, key.name) == keys.end()) keys.push_back(key.name);
            return keys;
        }(),
        {"left", "middle", "right", "back", "forward", "position", "delta", "scroll"},
        {"south", "east", "west", "north", "leftShoulder", "rightShoulder", "leftTrigger", "rightTrigger", "dpadUp",
         "dpadDown", "dpadLeft", "dpadRight", "select", "start", "home", "leftStickPress", "rightStickPress",
         "leftStick", "rightStick"},
    };
    return names[size_t(kind)];
}

std::string_view folderOf(DeviceKind kind) {
    constexpr std::string_view folders[] = {"keyboard/", "mouse/", "pad/"};
    return folders[size_t(kind)];
}

std::unique_ptr<Devices>& slot() {
    static auto* slot = new std::unique_ptr<Devices>; // handlers may end after every static object
    return *slot;
}

Devices& devices() {
    if (slot()) return *slot();
    slot() = std::make_unique<Devices>();
    InputAccess::addControls(slot()->keyboard);
    InputAccess::addControls(slot()->mouse);
    return *slot();
}

}

// ---- Controls -----------------------------------------------------------------------------------------------------

void InputAccess::addControls(Device& device) {
    for (std::string_view name : controlNames(device.kind()))
        device.controls_.push_back(std::make_unique<Control>(std::string(folderOf(device.kind())) += name, device));
}

// "mouse/left" gives {Mouse, 0}; an unknown folder or name gives nothing. Only the name lists are
// read, so pad paths resolve even while no pad is plugged in.
std::optional<ControlId> InputAccess::idOf(std::string_view path) {
    for (DeviceKind kind : {DeviceKind::Keyboard, DeviceKind::Mouse, DeviceKind::Gamepad}) {
        if (!path.starts_with(folderOf(kind))) continue;
        const auto& names = controlNames(kind);
        const auto found = std::ranges::find(names, path.substr(folderOf(kind).size()));
        if (found != names.end()) return ControlId{kind, size_t(found - names.begin())};
    }
    return {};
}

// A pad id means whichever pad was used last, so look it up afresh instead of keeping the pointer.
Control* InputAccess::control(ControlId id) {
    Device* device = &devices().keyboard;
    if (id.device == DeviceKind::Mouse) device = &devices().mouse;
    if (id.device == DeviceKind::Gamepad) device = devices().pad;
    return device ? device->controls_[id.index].get() : nullptr;
}

// The name must be in the list for the device's kind. It is not checked, and an unknown one would
// index past the last control.
Control* InputAccess::control(Device& device, std::string_view name) {
    const auto& names = controlNames(device.kind());
    return device.controls_[size_t(std::ranges::find(names, name) - names.begin())].get();
}

const std::vector<Control*>& InputAccess::wentDown() { return devices().wentDown; }
const std::vector<Control*>& InputAccess::wentUp() { return devices().wentUp; }
bool InputAccess::textEditing() { return devices().textEditing; }
void InputAccess::queue(std::function<void()> happening) { devices().queued.push_back(std::move(happening)); }

void InputAccess::use(Device& device) {
    if (device.kind() == DeviceKind::Gamepad) devices().pad = static_cast<Gamepad*>(&device);
}

void InputAccess::setButton(Control& control, bool down) {
    // Repeated reports of the same state end here, so wentDown and anyButton get real changes
    // only.
    if (control.pressed_ == down) return;
    control.pressed_ = down;
    control.value_ = {down ? 1.0f : 0.0f, 0};
    (down ? devices().wentDown : devices().wentUp).push_back(&control);
    if (down) {
        // Must come before updateActions, because bindings read only the current pad.
        use(control.device());
        devices().anyButton.emit(control);
    }
    updateActions();
}

// Brings a push within the dead zone to zero and shortens one longer than 1. With the default
// 0.125, (0.1, 0) becomes zero, (0.2, 0) stays as it is, and (1, 1), of length 1.41, becomes about
// (0.71, 0.71). The control must belong to a Gamepad, since its device is cast to one.
void InputAccess::setStick(Control& control, Vec2 value) {
    const float length = value.length();
    if (length <= devices().stickDeadZone) value = {};
    if (length > 1) value = value / length;
    if (control.value_ == value) return;
    control.value_ = value;
    // Only a push makes its pad the current one; a return to rest does not.
    if (value != Vec2{}) use(control.device());
    auto& pad = static_cast<Gamepad&>(control.device());
    if (&control == InputAccess::control(pad, "leftStick")) pad.leftStick_ = value;
    updateActions();
}

void InputAccess::movePointer(Vec2 position, Vec2 delta) {
    Mouse& mouse = devices().mouse;
    // While locked the position stands still, but the delta goes on adding up over all moves of
    // the frame.
    if (!Cursor::locked()) mouse.position_ = position;
    mouse.delta_ += delta;
    control(mouse, "position")->value_ = mouse.position_;
    control(mouse, "delta")->value_ = mouse.delta_;
    updateActions();
}

void InputAccess::scroll(Vec2 steps) {
    control(devices().mouse, "scroll")->value_ += steps;
    updateActions();
}

void InputAccess::typeText(std::string_view utf8) { devices().text += utf8; }

// What holds for one frame only.
void InputAccess::beginFrame() {
    Devices& all = devices();
    all.wentDown.clear();
    all.wentUp.clear();
    all.text.clear();
    all.mouse.delta_ = {};
    bool moved = false;
    // |= does not short-circuit, so both values are reset even if the first had moved. Actions
    // bound to them must then hear of the zero, or they would stay active.
    for (const char* name : {"delta", "scroll"}) moved |= std::exchange(control(all.mouse, name)->value_, {}) != Vec2{};
    if (moved) updateActions();
}

// ---- Gamepads coming and going ------------------------------------------------------------------------------------

Gamepad& InputAccess::connectPad(const std::string& name, PadKind kind) {
    Devices& all = devices();
    // An unplugged pad of the same name is used again, with its controls and their addresses. One
    // that is still connected does not match, so two alike get an object each.
    auto known = std::ranges::find_if(all.pads, [&](auto& pad) { return !pad->connected_ && pad->name_ == name; });
    const bool back = known != all.pads.end();
    if (!back) {
        known = all.pads.insert(known, std::make_unique<Gamepad>());
        addControls(**known);
    }
    Gamepad& pad = **known;
    pad.name_ = name;
    pad.pad_ = kind;
    pad.connected_ = true;
    all.connected.push_back(&pad);
    if (!all.pad) all.pad = &pad;
    all.changed.emit(pad, back ? DeviceChange::Reconnected : DeviceChange::Added);
    return pad;
}

// Going through setButton puts the releases into wentUp and tells the actions. A stick that is
// merely pushed is not pressed, so it keeps its value here.
void InputAccess::takeAway(Device& device) {
    devices().takenAway = true;
    for (auto& control : device.controls_) setButton(*control, false);
    devices().takenAway = false;
}
bool InputAccess::isTakenAway() { return devices().takenAway; }

void InputAccess::disconnectPad(Gamepad& pad) {
    if (!pad.connected_) return;
    // The controls go to rest while this pad is still the current one; after the switch the
    // actions would no longer see its values change.
    takeAway(pad);
    for (auto& control : pad.controls_) setStick(*control, {});
    Devices& all = devices();
    pad.connected_ = false;
    std::erase(all.connected, &pad);
    if (all.pad == &pad) {
        const auto other = std::ranges::find_if(all.pads, [](auto& one) { return one->connected(); });
        all.pad = other == all.pads.end() ? nullptr : other->get();
    }
    // Told last, so that handlers find the list and the current pad up to date.
    all.changed.emit(pad, DeviceChange::Disconnected);
}

// ---- For the game ---------------------------------------------------------------------------------------------------

namespace Input {

const std::vector<Device*>& devices() { return engine::devices().connected; }
Mouse* mouse() { return &engine::devices().mouse; }
Gamepad* gamepad() { return engine::devices().pad; }
Event<Device&, DeviceChange>& deviceChanged() { return engine::devices().changed; }
Event<Control&>& anyButton() { return engine::devices().anyButton; }
// A higher limit can bring a pushed stick to rest at once. A lower one does not bring back a push
// already zeroed; that takes a new report.
void setStickDeadZone(float length) {
    engine::devices().stickDeadZone = length;
    for (auto& pad : engine::devices().pads)
        for (const char* name : {"leftStick", "rightStick"}) { // one that is pushed now may be at rest by that
            Control& stick = *InputAccess::control(*pad, name);
            InputAccess::setStick(stick, stick.value());
        }
}
std::string typedText() { return engine::devices().text; }

Control* find(std::string_view path) {
    const auto id = InputAccess::idOf(path);
    return id ? InputAccess::control(*id) : nullptr;
}

namespace {
template <class Change> void feed(std::string_view path, Change change) {
    // The path is copied because the caller's text may be gone when this runs. It is looked up
    // only then, so a pad plugged in by an earlier entry of the queue is found.
    InputAccess::queue([path = std::string(path), change] {
        if (Control* control = find(path))
            change(*control);
        else
            Log::error("no device has \"" + path + "\"");
    });
}
}

void feedButton(std::string_view control, bool down) {
    feed(control, [down](Control& button) { InputAccess::setButton(button, down); });
}
void feedStick(std::string_view control, Vec2 value) {
    feed(control, [value](Control& stick) {
        if (stick.device().kind() == DeviceKind::Gamepad)
            InputAccess::setStick(stick, value);
        else
            Log::error("\"" + stick.path() + "\" is no stick");
    });
}
void feedPointer(Vec2 position) {
    InputAccess::queue([position] {
        // Feeding (10, 10) and then (15, 8) gives a delta of (5, -2).
        const Vec2 before = std::exchange(engine::devices().fedPointer, position);
        InputAccess::movePointer(position, position - before);
    });
}
void feedScroll(Vec2 steps) {
    InputAccess::queue([steps] { InputAccess::scroll(steps); });
}
void feedText(std::string_view utf8) {
    InputAccess::queue([text = std::string(utf8)] { InputAccess::typeText(text); });
}
void plugPad(PadKind kind) {
    // The name depends on the kind alone, so plugging in the same kind after unplugging it
    // reconnects the earlier pad.
    InputAccess::queue([kind] { InputAccess::connectPad("written " + std::to_string(int(kind)), kind); });
}
void unplugPad() {
    InputAccess::queue([] {
        if (Gamepad* pad = gamepad()) InputAccess::disconnectPad(*pad);
    });
}

void setTextEditing(bool editing) {
    // The flag changes before settleActions, which reads it: actions held by keys end when editing
    // starts, and keys still held when it stops begin nothing.
    if (std::exchange(engine::devices().textEditing, editing) == editing) return;
    detail::showTextInput(editing);
    InputAccess::settleActions();
}

}

// ---- Phases -----------------------------------------------------------------------------------------------------

void phases::dispatchInput() {
    InputAccess::beginFrame();
    detail::openControllers();
    detail::pumpEvents();
    // The queue is taken out first, so whatever a handler feeds meanwhile waits for the next frame
    // and cannot disturb this loop.
    for (auto& happening : std::exchange(devices().queued, {})) detail::guarded("input", nullptr, happening);
}

// Returns how many handlers were still attached, which is why they are counted before the events
// are replaced.
int phases::clearInput() {
    Devices& all = devices();
    const size_t handlers = all.changed.handlerCount() + all.anyButton.handlerCount();
    all.changed = {};
    all.anyButton = {};
    Input::setTextEditing(false);
    Cursor::setVisible(true);
    Cursor::setLocked(false);
    return int(handlers) + InputAccess::clearActions();
}

// Pointers to devices and controls end here; the next call of devices() builds new ones.
void detail::closeDevices() {
    closeControllers();
    slot().reset();
}

}
