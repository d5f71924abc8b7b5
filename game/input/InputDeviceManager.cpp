#include "game/input/InputDeviceManager.h"

#include "engine/core/Log.h"
#include "engine/time/Timers.h"
#include "engine/ui/EventSystem.h"
#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/persistence/ISaveService.h"

#include <algorithm>

namespace {

// They reach the game while the player is busy with the desktop.
constexpr std::string_view kIgnoredControls[] = {"keyboard/leftMeta", "keyboard/rightMeta", "keyboard/printScreen"};

constexpr size_t kInputMapCount = enumNames(InputMapId{}).size();

// Numbers in the file's list of schemes, by the setting InputOption.
constexpr int kSchemeOfOption[] = {1, 4};

GamepadFamily familyOf(const Device& device) {
    const auto* gamepad = dynamic_cast<const Gamepad*>(&device);
    if (!gamepad) return GamepadFamily::Other;
    switch (gamepad->pad()) {
    case PadKind::PlayStation:
        return GamepadFamily::DualShock;
    case PadKind::Xbox:
        return GamepadFamily::XInput;
    case PadKind::SwitchPro:
        return GamepadFamily::SwitchPro;
    case PadKind::Other:
        break;
    }
    return GamepadFamily::Other;
}

bool isNothingSelected() { return EventSystem::exists() && !EventSystem::selected(); }

}

InputDeviceManager::InputDeviceManager(sig::AppStateChangedSignal& stateChanged,
                                       sig::AppStateChangingSignal& stateChanging, sig::PromptStyleSignal& promptStyle,
                                       ISaveService& saves)
    : stateChanged_(stateChanged), stateChanging_(stateChanging), saves_(saves),
      input_(GameConfig::instance().InputActions()) {
    Log::info("the player's devices are watched");
    subscriptions_ += promptStyle.AddListener([this](int option) { applyControlScheme(option); });
    ReapplyControlScheme();
    subscriptions_ += input_[DefaultActions::Back].performed.on([this](InputAction&) { back_.Fire(); });
    subscriptions_ += input_[DefaultUIActions::Navigate].performed.on([this](InputAction&) { needSelection(); });
    subscriptions_ += input_[DefaultUIActions::Select].performed.on([this](InputAction&) { needSelection(); });
    watchDevices();
}

void InputDeviceManager::watchDevices() {
    for (std::string_view path : kIgnoredControls)
        if (const Control* control = Input::find(path)) ignoredControls_.push_back(control);
    subscriptions_ += Input::anyButton().on([this](Control& control) { onAnyButton(control); });
    subscriptions_ +=
        Input::deviceChanged().on([this](Device& device, DeviceChange change) { onDeviceChanged(device, change); });
    if (!GameConfig::instance().PointerWatcherDisabled) subscriptions_ += everyFrame([this] { watchPointer(); });
    subscriptions_ += everyFrame([this] {
        watchStick();
        followHands();
    });
    RescanDevices();
}

void InputDeviceManager::RescanDevices() {
    const auto& devices = Input::devices();
    const auto known =
        std::ranges::find_if(devices, [](const Device* device) { return familyOf(*device) != GamepadFamily::Other; });
    if (known != devices.end()) adopt(**known);
}

void InputDeviceManager::adopt(Device& device) {
    gamepad_ = &device;
    family_ = familyOf(device);
    if (family_ == GamepadFamily::Other) family_ = GamepadFamily::XInput; // most have its letters
    if (prompted_) use(DeviceKind::Gamepad);                              // it was plugged in to be used
    gamepadConnected_.Fire();
}

void InputDeviceManager::onDeviceChanged(Device& device, DeviceChange change) {
    const bool isKnown = familyOf(device) != GamepadFamily::Other;
    if (change != DeviceChange::Disconnected) {
        const bool isWanted = !gamepad_ || familyOf(*gamepad_) == GamepadFamily::Other;
        if (isKnown && isWanted) adopt(device);
        return;
    }
    if (!isKnown && gamepad_ != &device) return;
    gamepad_ = nullptr;
    family_ = GamepadFamily::None;
    gamepadDisconnected_.Fire();
    RescanDevices(); // another one may still be there
}

void InputDeviceManager::onAnyButton(const Control& control) {
    if (std::ranges::count(ignoredControls_, &control)) return;
    use(control.device().kind());
    anyButtonPressed_.Fire();
    if (control.device().kind() != DeviceKind::Gamepad) return;
    if (!gamepad_) adopt(control.device()); // also one of a kind that the game does not know
    switchToGamepad();
}

// Keys take over a menu that the mouse has left without selection. The press that asks for one does not confirm it.
void InputDeviceManager::needSelection() {
    if (!isNothingSelected()) return;
    selecting_ = nextFrame([this] {
        if (isNothingSelected()) selectionRequested_.Fire();
    });
}

bool IsMouseMoving() {
    const Mouse* mouse = Input::mouse();
    return mouse && mouse->delta().length() > GameConfig::instance().PointerSwitchThreshold;
}

bool IsMouseHeld() {
    const Control* button = Input::find("mouse/left");
    return button && button->pressed();
}

void InputDeviceManager::watchStick() {
    const auto* gamepad = dynamic_cast<const Gamepad*>(gamepad_);
    if (gamepad && gamepad->leftStick().length() > GameConfig::instance().GamepadSwitchThreshold) switchToGamepad();
}

void InputDeviceManager::watchPointer() {
    if (!IsMouseMoving()) return;
    use(DeviceKind::Mouse);
    switchToPointer();
}

void InputDeviceManager::use(DeviceKind device) {
    if (device == DeviceKind::Mouse) pointedAt_ = Time::time();
    if (std::exchange(used_, device) != device) applyStickDeadZone();
}

// Whoever plays with one hand on the mouse and one on the keys sees no prompts come and go: they wait until the mouse
// has been let go.
void InputDeviceManager::followHands() {
    constexpr float kLetGo = 3; // seconds
    if (IsMouseHeld()) pointedAt_ = Time::time();
    auto wanted = prompted_;
    if (IsPointing())
        wanted.reset();
    else if (used_ == DeviceKind::Gamepad)
        wanted = family_;
    else if (used_ == DeviceKind::Keyboard && (prompted_ || Time::time() - pointedAt_ >= kLetGo))
        wanted = GamepadFamily::None;
    if (std::exchange(prompted_, wanted) != wanted) promptsChanged_.Fire();
}

void InputDeviceManager::switchToGamepad() {
    if (!Cursor::locked()) HideCursor(); // also where the mouse has never been moved
    use(DeviceKind::Gamepad);
    if (mode_ == InputMode::Gamepad) return;
    mode_ = InputMode::Gamepad;
    needSelection();
    modeChanged_.Fire(mode_);
}

void InputDeviceManager::switchToPointer() {
    if (mode_ == InputMode::KeyboardMouse) return;
    EventSystem::select(nullptr);
    mode_ = InputMode::KeyboardMouse;
    ShowCursor();
    modeChanged_.Fire(mode_);
}

void InputDeviceManager::ShowCursor() {
    Cursor::setVisible(true);
    Cursor::setLocked(false);
}

void InputDeviceManager::HideCursor() {
    Cursor::setVisible(false);
    Cursor::setLocked(true);
}

void InputDeviceManager::SetAppState(AppStateId state) {
    back_.MarkUsed();
    if (IsPointing()) EventSystem::select(nullptr);
    state_ = state;
    stateChanging_.Fire(state);
    stateChanged_.Fire(state);
}

void InputDeviceManager::EnableMap(InputMapId map) { input_.Map(map).enable(); }
void InputDeviceManager::DisableMap(InputMapId map) { input_.Map(map).disable(); }
bool InputDeviceManager::IsMapEnabled(InputMapId map) const { return input_.Map(map).enabled(); }

void InputDeviceManager::DisableAllMaps() {
    back_.MarkUsed();
    for (size_t map = 0; map < kInputMapCount; ++map) DisableMap(InputMapId(map));
}

std::vector<InputMapId> InputDeviceManager::GetEnabledMaps() const {
    std::vector<InputMapId> enabled;
    for (size_t map = 0; map < kInputMapCount; ++map)
        if (IsMapEnabled(InputMapId(map))) enabled.push_back(InputMapId(map));
    return enabled;
}

void InputDeviceManager::EnableOnlyMaps(const std::vector<InputMapId>& maps) {
    DisableAllMaps();
    for (InputMapId map : maps) EnableMap(map);
}

void InputDeviceManager::ReapplyControlScheme() {
    applyControlScheme(saves_.Settings().GetInt(SettingKey::InputOption));
    applyStickDeadZone();
}

// A worn stick never quite rests. Beside the mouse and the keys, only a push that takes over from them counts.
void InputDeviceManager::applyStickDeadZone() {
    const float chosen = lerp(0.03f, 0.22f, saves_.Settings().GetFloat(SettingKey::InputSlider));
    const bool isInUse = used_ == DeviceKind::Gamepad;
    Input::setStickDeadZone(isInUse ? chosen : GameConfig::instance().GamepadSwitchThreshold);
}

void InputDeviceManager::applyControlScheme(int option) {
    if (option < 0 || size_t(option) >= std::size(kSchemeOfOption)) return;
    input_.Asset().maskByGroup(input_.Scheme(kSchemeOfOption[option]).group);
}

const DevicePromptSet* InputDeviceManager::CurrentPrompts() const {
    return prompts_ && prompted_ ? prompts_->Find(*prompted_) : nullptr;
}

const DevicePromptSet* InputDeviceManager::GetPromptSet(GamepadFamily otherwise) const {
    const GamepadFamily family = gamepad_ ? family_ : otherwise;
    if (!prompts_ || family == GamepadFamily::Other) return nullptr;
    return prompts_->Find(family);
}
