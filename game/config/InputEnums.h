#pragma once

#include <array>
#include <cstdint>
#include <string_view>

enum class InputMode : int32_t { KeyboardMouse, Gamepad };

enum class GamepadFamily : int32_t { DualShock, XInput, SwitchPro, Other, None };
constexpr auto enumNames(GamepadFamily) {
    return std::to_array<std::string_view>({"DualShock", "XInput", "SwitchPro", "Other", "None"});
}

// The maps of config/input.json, by name.
enum class InputMapId : int32_t { Default, InGame, Journal, DrinkMixing, Rumor, Inn, Tutorial, DefaultUI };
constexpr auto enumNames(InputMapId) {
    return std::to_array<std::string_view>(
        {"Default", "InGame", "Journal", "DrinkMixing", "Rumor", "Inn", "Tutorial", "DefaultUI"});
}
