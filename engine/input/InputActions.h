#pragma once

#include "engine/assets/Asset.h"
#include "engine/input/Input.h"

namespace engine {

class InputAction {
  public:
    const std::string& name() const { return name_; }
    Event<InputAction&> started, performed, canceled;
    Vec2 readVec2() const; // zero when idle or disabled
    bool pressed() const;
    bool enabled() const; // as its map is

  private:
    friend struct InputAccess;
    friend class InputMap;
    std::string name_;
    struct State;
    std::shared_ptr<State> state_;
};

// Hears every action of the maps it is added to, until it is removed or destroyed.
class InputListener : public Object {
  public:
    virtual void started(InputAction&) {}
    virtual void performed(InputAction&) {}
    virtual void canceled(InputAction&) {}
};

class InputMap {
  public:
    const std::string& name() const { return name_; }
    void enable();
    void disable(); // cancels its running actions
    bool enabled() const { return enabled_; }
    InputAction& action(std::string_view name); // throws when unknown, like the next
    InputAction& action(int fromOne);
    int actionCount() const { return int(actions_.size()); }

    void addListener(InputListener& listener); // once, however often it is called
    void removeListener(const InputListener& listener);
    void setListener(InputListener* listener); // in place of all others; null: none

  private:
    friend struct InputAccess;
    std::string name_;
    bool enabled_ = false;
    std::vector<std::pair<Ref<InputListener>, Bag>> listeners_;
    std::vector<std::unique_ptr<InputAction>> actions_;
};

struct InputBinding {
    std::string path, group;
    InputAction* action = nullptr; // that it belongs to
    static constexpr auto kFields = fields<&InputBinding::path, &InputBinding::group>();
};

struct ControlScheme {
    std::string name, group;
    static constexpr auto kFields = fields<&ControlScheme::name, &ControlScheme::group>();
};

// Maps, actions, bindings and schemes of a file; its six UI actions drive the event system.
//   { "schemes": [ { "name": "Keyboard", "group": "keyboard" } ],
//     "ui": { "point": "Menu/Point", "click": "Menu/Click", "navigate": …, "submit": …, "cancel": …, "scroll": … },
//     "maps": [ { "name": "Menu", "actions": [
//       { "name": "Click", "type": "pressRelease", "bindings": [ { "path": "mouse/left", "group": "keyboard" } ] } ] }
//       ] }
// `button` performs on press; `pressRelease` besides cancels on release; `vector2` performs when its value leaves zero
// and when its main direction changes, and cancels at zero. "keyboard/wasd", "keyboard/arrows" and "pad/dpad" make two
// axes of four buttons. A binding without group always counts.
class InputActions : public Asset {
  public:
    InputActions();
    ~InputActions() override;
    InputMap& map(std::string_view name); // throws when unknown
    const std::vector<std::unique_ptr<InputMap>>& maps() const { return maps_; }
    void enable(); // all maps
    void disable();

    std::vector<InputAction*> actions() const; // of all maps, in the file's order
    bool contains(const InputAction& action) const;
    InputAction* findAction(std::string_view name, bool mustExist = false) const; // "Menu/Click", or the first "Click"
    const std::vector<InputBinding>& bindings() const { return bindings_; }
    const InputBinding* findBinding(std::string_view path, std::string_view group = {}) const; // null when unknown

    const std::vector<ControlScheme>& schemes() const { return schemes_; }
    void maskByGroup(std::string_view group); // hides the bindings of other groups; empty: none
    const std::string& mask() const { return mask_; }
    void restrictTo(std::vector<const Device*> devices); // only these count; empty: all
    bool hears(const Device& device) const;
    static InputActions* current(); // the one loaded last

    // What the UI listens to; null when the file names none.
    struct UiActions {
        InputAction *point = nullptr, *click = nullptr, *navigate = nullptr, *submit = nullptr, *cancel = nullptr,
                    *scroll = nullptr;
    };
    const UiActions& ui() const { return ui_; }

  private:
    friend struct InputAccess;
    std::vector<std::unique_ptr<InputMap>> maps_;
    std::vector<ControlScheme> schemes_;
    UiActions ui_;
    std::vector<InputBinding> bindings_;
    std::string mask_;
    std::vector<const Device*> devices_;
};

}
