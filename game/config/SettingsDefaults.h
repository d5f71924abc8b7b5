#pragma once

#include "engine/assets/Asset.h"

// One value for each setting but the language, whose default is the system's.
struct SettingsDefaults : engine::ConfigAsset<SettingsDefaults> {
    static constexpr auto kPath = "config/settings-defaults.json";

    float BusVolume1 = 1, BusVolume2 = 1, BusVolume3 = 1;
    int32_t TextSpeedIndex = 0, DisplayModeIndex = 0, ReservedInt = 0;
    bool VSync = true;
    float InputSlider = 0.5f, PointerSpeed = 0.5f;
    int32_t InputOption = 0, TextOption = 0, MenuOption = 0;
    bool SpeakerTextAffixes = false, JournalOption = false, ToggleOption = false, SkipSeenLinesOnly = true;

    static constexpr auto kFields = engine::fieldsOf(
        engine::field("busVolume1", &SettingsDefaults::BusVolume1),
        engine::field("busVolume2", &SettingsDefaults::BusVolume2),
        engine::field("busVolume3", &SettingsDefaults::BusVolume3),
        engine::field("textSpeedIndex", &SettingsDefaults::TextSpeedIndex),
        engine::field("displayModeIndex", &SettingsDefaults::DisplayModeIndex),
        engine::field("reservedInt", &SettingsDefaults::ReservedInt), engine::field("vSync", &SettingsDefaults::VSync),
        engine::field("inputSlider", &SettingsDefaults::InputSlider),
        engine::field("pointerSpeed", &SettingsDefaults::PointerSpeed),
        engine::field("inputOption", &SettingsDefaults::InputOption),
        engine::field("textOption", &SettingsDefaults::TextOption),
        engine::field("menuOption", &SettingsDefaults::MenuOption),
        engine::field("speakerTextAffixes", &SettingsDefaults::SpeakerTextAffixes),
        engine::field("journalOption", &SettingsDefaults::JournalOption),
        engine::field("toggleOption", &SettingsDefaults::ToggleOption),
        engine::field("skipSeenLinesOnly", &SettingsDefaults::SkipSeenLinesOnly));
};
