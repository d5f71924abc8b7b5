/*
 * Turns changes of controls into the started, performed and canceled events of named actions.
 * loadActions builds maps, actions and bindings from a JSON file, and the file loaded last is the
 * one that hears of control changes. After each change, update compares the value of every action
 * in the enabled maps with its remembered state and emits what follows. When instead the rules
 * change, by enabling a map, a mask, a device restriction or text editing, settle runs, so that
 * controls already held do not start anything.
 */
#include "engine/input/InputActions.h"

#include "engine/core/Log.h"
#include "engine/core/Phases.h"
#include "engine/input/Devices.h"

#include <algorithm>

namespace engine {

namespace {

enum class ActionType { Button, PressRelease, Vector2 };
// The names stand in the order of the enum's values.
constexpr std::array<std::string_view, 3> enumNames(ActionType) { return {"button", "pressRelease", "vector2"}; }

struct ActionEntry {
    std::string name;
    ActionType type = ActionType::Button;
    std::vector<InputBinding> bindings;
    static constexpr auto kFields = fields<&ActionEntry::name, &ActionEntry::type, &ActionEntry::bindings>();
};
struct MapEntry {
    std::string name;
    std::vector<ActionEntry> actions;
    static constexpr auto kFields = fields<&MapEntry::name, &MapEntry::actions>();
};
// The shape of the JSON file. An entry of ui leads from a use such as "click" to an action written
// as "map/action".
struct ActionsFile {
    std::vector<ControlScheme> schemes;
    std::map<std::string, std::string> ui;
    std::vector<MapEntry> maps;
    static constexpr auto kFields = fields<&ActionsFile::schemes, &ActionsFile::ui, &ActionsFile::maps>();
};

// One control, or four that make two axes: up, down, left, right.
struct Binding {
    std::string group;
    // Ids instead of Control pointers, so that a pad binding follows the pad used last.
    std::vector<ControlId> parts;
};

// Turns a path for four controls into its parts, in the order up, down, left, right that
// State::valueOf counts on. Every other path stands for itself.
std::vector<std::string> partsOf(const std::string& path) {
    if (path == "keyboard/wasd") return {"keyboard/w", "keyboard/s", "keyboard/a", "keyboard/d"};
    if (path == "keyboard/arrows") return {"keyboard/up", "keyboard/down", "keyboard/left", "keyboard/right"};
    if (path == "pad/dpad") return {"pad/dpadUp", "pad/dpadDown", "pad/dpadLeft", "pad/dpadRight"};
    return {path};
}

// Does not own the object: loadActions sets it and the destructor of InputActions clears it. While
// it is null, control changes reach no action.
InputActions*& loadedLast() {
    static InputActions* actions = nullptr;
    return actions;
}

enum class Direction { None, Left, Right, Up, Down };
// The longer axis wins and a tie goes to the vertical one: (-0.8, 0.3) is Left, (0.5, 0.5) is Up.
// Only an exact zero gives None.
Direction mainDirection(Vec2 value) {
    if (value == Vec2{}) return Direction::None;
    if (std::abs(value.x) > std::abs(value.y)) return value.x < 0 ? Direction::Left : Direction::Right;
    return value.y < 0 ? Direction::Down : Direction::Up;
}

// The pointer is always somewhere; that is no holding.
bool canBeHeld(const Control& control) { return control.device().kind() != DeviceKind::Mouse || control.pressed(); }

}

// Shared, so that update can keep it alive through its handlers. The pointers to the file and the
// map do not own them.
struct InputAction::State {
    ActionType type = ActionType::Button;
    std::vector<Binding> bindings;
    const InputActions* actions = nullptr;
    const InputMap* map = nullptr;
    bool active = false;
    Direction direction = Direction::None;
    std::vector<Control*> ignored; // were held before they counted; until they are let go

    // With no mask every binding counts, and a binding without a group counts under every mask.
    bool counts(const Binding& binding) const {
        return actions->mask().empty() || binding.group.empty() || binding.group == actions->mask();
    }
    // Gives zero for whatever must not be heard: keys during text editing, devices outside the
    // restriction, ignored controls, and pad controls when there is no pad.
    Vec2 valueOf(ControlId id) const {
        if (id.device == DeviceKind::Keyboard && InputAccess::textEditing()) return {};
        const Control* control = InputAccess::control(id);
        const bool isHeard = control && actions->hears(control->device()) && !std::ranges::count(ignored, control);
        return isHeard ? control->value() : Vec2{};
    }
    Vec2 valueOf(const Binding& binding) const {
        if (binding.parts.size() == 1) return valueOf(binding.parts[0]);
        auto part = [&](size_t index) { return valueOf(binding.parts[index]).x; };
        // Each part is a button giving 1 or 0, so opposite ones cancel out. W and D together make
        // (1, 1), which is shortened to about (0.71, 0.71), so that diagonals are no longer than
        // straight pushes.
        const Vec2 value{part(3) - part(2), part(0) - part(1)};
        return value.length() > 1 ? value / value.length() : value;
    }
    // The first binding in file order with enough value wins; values are not added up. A stick at
    // 0.4 does not press a button action, one at 0.6 does, while a vector2 action takes anything
    // above zero.
    Vec2 value() const {
        for (const Binding& binding : bindings) {
            if (!counts(binding)) continue;
            const Vec2 value = valueOf(binding);
            const bool enough = type == ActionType::Vector2 ? value != Vec2{} : value.length() >= 0.5f;
            if (enough) return value;
        }
        return {};
    }
};

// Worked out from the controls at each call, not from the last event.
Vec2 InputAction::readVec2() const { return state_->map->enabled() ? state_->value() : Vec2{}; }
bool InputAction::pressed() const { return state_->active; }
bool InputAction::enabled() const { return state_->map->enabled(); }

// ---- What a change of a control means -------------------------------------------------------------------------------

void InputAccess::update(InputAction& action) {
    const auto state = action.state_; // a handler may end the action's life
    // Must come before the value is read: a control that has been let go is forgotten here, so its
    // next press counts again.
    std::erase_if(state->ignored, [](Control* control) { return control->value() == Vec2{}; });
    const Vec2 value = state->value();
    if (value == Vec2{}) {
        if (state->active) cancel(action);
        return;
    }
    const Direction direction = state->type == ActionType::Vector2 ? mainDirection(value) : Direction::None;
    // State is stored before any event goes out, so a handler that causes another update does not
    // start the action twice.
    const bool begins = !std::exchange(state->active, true);
    // A held vector2 action is performed again only when its main direction changes. From (0.9,
    // 0.1) to (0.8, 0.3) it stays Right and nothing is told; on to (0.2, 0.9) it becomes Up and
    // performed goes out.
    const bool turns = std::exchange(state->direction, direction) != direction;
    if (begins) action.started.emit(action);
    // Active is asked again because a started handler may have disabled the map, which cancels the
    // action.
    if ((begins || turns) && state->active) action.performed.emit(action);
}

// Resets the state before emitting, so handlers already see the action as not pressed. Actions of
// type button end silently.
void InputAccess::cancel(InputAction& action) {
    action.state_->active = false;
    action.state_->direction = Direction::None;
    if (action.state_->type != ActionType::Button) action.canceled.emit(action);
}

// An active action goes through update, which ends it if its control no longer counts. For an
// inactive one, every held control is put on the ignored list until it returns to zero.
void InputAccess::settle(InputAction& action) {
    const auto state = action.state_;
    if (state->active) return update(action);
    for (const Binding& binding : state->bindings)
        for (ControlId id : binding.parts)
            if (Control* control = InputAccess::control(id);
                control && control->value() != Vec2{} && canBeHeld(*control))
                state->ignored.push_back(control);
    const Vec2 value = state->value();
    // What is left now comes from the pointer or wheel, which are not ignored. The action becomes
    // active without an event, so the next update does not report a start.
    state->active = value != Vec2{};
    state->direction = state->type == ActionType::Vector2 ? mainDirection(value) : Direction::None;
}

namespace {
template <class Visit> void forEnabledActions(Visit visit) {
    if (!loadedLast()) return;
    for (auto& map : loadedLast()->maps())
        for (int i = 1; i <= map->actionCount(); ++i)
            if (map->enabled()) visit(map->action(i)); // a handler may have switched it off
}
}

void InputAccess::updateActions() { forEnabledActions(update); }
void InputAccess::settleActions() { forEnabledActions(settle); }

// Looks by the action's name alone, so actions of that name in several maps all contribute,
// enabled or not. Mask and restriction play no part, and pad controls are left out while there is
// no pad.
std::vector<Control*> InputAccess::controlsOf(std::string_view action) {
    std::vector<Control*> found;
    if (!loadedLast()) return found;
    for (auto& map : loadedLast()->maps_)
        for (auto& candidate : map->actions_) {
            if (candidate->name_ != action) continue;
            for (const Binding& binding : candidate->state_->bindings)
                for (ControlId id : binding.parts)
                    if (Control* part = control(id)) found.push_back(part);
        }
    return found;
}

int InputAccess::clearActions() {
    if (!loadedLast()) return 0;
    size_t handlers = 0;
    // Events and listeners are emptied before disable, so the cancelling it does reaches no
    // handler.
    for (auto& map : loadedLast()->maps_) {
        for (auto& action : map->actions_)
            for (auto* event : {&action->started, &action->performed, &action->canceled}) {
                handlers += event->handlerCount();
                *event = {};
            }
        map->listeners_.clear();
        map->disable();
    }
    loadedLast()->mask_.clear();
    loadedLast()->devices_.clear();
    return int(handlers);
}

// ---- Maps -------------------------------------------------------------------------------------------------------

void InputMap::enable() {
    // Enabling twice does nothing the second time, so controls pressed since the first are not
    // ignored.
    if (std::exchange(enabled_, true)) return;
    for (auto& action : actions_) InputAccess::settle(*action);
}

void InputMap::disable() {
    // The map already counts as disabled when the canceled handlers run.
    if (!std::exchange(enabled_, false)) return;
    for (auto& action : actions_) {
        // The list can go, since enable collects the held controls anew.
        action->state_->ignored.clear();
        if (action->state_->active) InputAccess::cancel(*action);
    }
}

InputAction& InputMap::action(std::string_view name) {
    for (auto& action : actions_)
        if (action->name_ == name) return *action;
    throw ArgumentError("the input map " + name_ + " has no action " + std::string(name));
}

// Counts from 1 to actionCount(); anything else throws.
InputAction& InputMap::action(int fromOne) {
    if (fromOne < 1 || fromOne > actionCount())
        throw ArgumentError("the input map " + name_ + " has no action " + std::to_string(fromOne));
    return *actions_[size_t(fromOne - 1)];
}

// Adding a listener twice has no effect, or it would hear each event twice.
void InputMap::addListener(InputListener& listener) {
    for (const auto& [known, _] : listeners_)
        if (known == &listener) return;
    Bag heard;
    auto tell = [&](Event<InputAction&>& event, void (InputListener::*phase)(InputAction&)) {
        // The Ref is tested at each call, so a listener that is gone is skipped.
        heard += event.on([to = Ref(listener), phase](InputAction& action) {
            if (to) (to.get()->*phase)(action);
        });
    };
    for (auto& action : actions_) {
        tell(action->started, &InputListener::started);
        tell(action->performed, &InputListener::performed);
        tell(action->canceled, &InputListener::canceled);
    }
    listeners_.emplace_back(listener, std::move(heard));
}

void InputMap::removeListener(const InputListener& listener) {
    // Erasing the entry also destroys the Bag that holds the handlers from addListener.
    std::erase_if(listeners_, [&](const auto& entry) { return entry.first == &listener; });
}

// Replaces all listeners by this one; null just removes them.
void InputMap::setListener(InputListener* listener) {
    listeners_.clear();
    if (listener) addListener(*listener);
}

InputActions::InputActions() = default;
InputActions::~InputActions() {
    // Another file may have been loaded since; dropping the older one must not unset the newer.
    if (loadedLast() == this) loadedLast() = nullptr;
}
InputActions* InputActions::current() { return loadedLast(); }

InputMap& InputActions::map(std::string_view name) {
    for (auto& map : maps_)
        if (map->name() == name) return *map;
    throw ArgumentError("there is no input map " + std::string(name));
}

void InputActions::enable() {
    for (auto& map : maps_) map->enable();
}
void InputActions::disable() {
    for (auto& map : maps_) map->disable();
}

std::vector<InputAction*> InputActions::actions() const {
    std::vector<InputAction*> all;
    for (auto& map : maps_)
        for (int i = 1; i <= map->actionCount(); ++i) all.push_back(&map->action(i));
    return all;
}

bool InputActions::contains(const InputAction& action) const { return std::ranges::count(actions(), &action); }

// Takes "jump" or "game/jump". A plain name found in several maps gives the first in file order.
// Without a match it throws if mustExist is set, else returns null.
InputAction* InputActions::findAction(std::string_view name, bool mustExist) const {
    for (auto& map : maps_)
        for (int i = 1; i <= map->actionCount(); ++i)
            if (InputAction& action = map->action(i);
                name == action.name() || name == map->name() + "/" + action.name())
                return &action;
    if (mustExist) throw ArgumentError("there is no input action " + std::string(name));
    return nullptr;
}

// Compares the path as the file writes it: a binding to "keyboard/wasd" is not found by
// "keyboard/w". An empty group accepts any.
const InputBinding* InputActions::findBinding(std::string_view path, std::string_view group) const {
    for (const InputBinding& binding : bindings_)
        if (binding.path == path && (group.empty() || binding.group == group)) return &binding;
    return nullptr;
}

bool InputActions::hears(const Device& device) const {
    return devices_.empty() || std::ranges::count(devices_, &device);
}

// An empty list lifts the restriction. Devices are compared by address.
void InputActions::restrictTo(std::vector<const Device*> devices) {
    devices_ = std::move(devices);
    InputAccess::settleActions();
}

void InputActions::maskByGroup(std::string_view group) {
    if (mask_ == group) return;
    mask_ = group;
    InputAccess::settleActions();
}

// ---- The file ---------------------------------------------------------------------------------------------------

std::unique_ptr<Asset> InputAccess::loadActions(const std::string& path) {
    // Without the JSON there is no object, and the file loaded before stays current.
    const auto json = Assets::get<JsonFile>(path);
    if (!json) return nullptr;
    ActionsFile file;
    FieldReader reader(path);
    readField(json->json, file, reader);

    auto actions = std::make_unique<InputActions>();
    actions->schemes_ = std::move(file.schemes);
    for (MapEntry& mapEntry : file.maps) {
        // Maps and actions have an allocation each, so the addresses kept in states, bindings and
        // ui hold while the lists grow.
        InputMap& map = *actions->maps_.emplace_back(std::make_unique<InputMap>());
        map.name_ = std::move(mapEntry.name);
        for (ActionEntry& entry : mapEntry.actions) {
            InputAction& action = *map.actions_.emplace_back(std::make_unique<InputAction>());
            // Needs entry.name, so it must come before the next line moves it away.
            FieldReader::Place place(reader, map.name_ + "/" + entry.name);
            action.name_ = std::move(entry.name);
            action.state_ = std::make_shared<InputAction::State>();
            action.state_->type = entry.type;
            action.state_->actions = actions.get();
            action.state_->map = &map;
            for (InputBinding& bound : entry.bindings) {
                Binding binding{.group = bound.group};
                for (const std::string& part : partsOf(bound.path))
                    if (const auto id = idOf(part)) binding.parts.push_back(*id);
                // A binding with no known control is reported and left out; the rest of the file
                // still loads.
                if (binding.parts.empty())
                    reader.error("no device has \"" + bound.path + "\"");
                else
                    action.state_->bindings.push_back(std::move(binding));
                bound.action = &action;
                // Moved last, as path and group are read above.
                actions->bindings_.push_back(std::move(bound));
            }
        }
    }

    auto& ui = actions->ui_;
    const std::map<std::string_view, InputAction**> uses{{"point", &ui.point},       {"click", &ui.click},
                                                         {"navigate", &ui.navigate}, {"submit", &ui.submit},
                                                         {"cancel", &ui.cancel},     {"scroll", &ui.scroll}};
    for (auto& [use, name] : file.ui) {
        const auto known = uses.find(use);
        // "menu/click" splits at 4 into map "menu" and action "click". Without a slash the limit
        // is the length, so the whole text is the map name and the action name is empty.
        const size_t slash = std::min(name.find('/'), name.size());
        try {
            if (known == uses.end()) throw ArgumentError("the UI has no use for \"" + use + "\"");
            *known->second = &actions->map(name.substr(0, slash)).action(name.substr(std::min(slash + 1, name.size())));
        } catch (const ArgumentError& error) {
            // A wrong entry is reported and leaves the others untouched.
            reader.error(error.what());
        }
    }
    // Takes over only once everything is built, so control changes do not reach a half-filled
    // object.
    loadedLast() = actions.get();
    return actions;
}

void phases::registerInputTypes() { Assets::registerLoader(typeid(InputActions), InputAccess::loadActions); }

}
