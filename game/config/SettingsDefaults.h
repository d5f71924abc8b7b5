#pragma once

#include "engine/assets/Asset.h"

using namespace engine;

// One value for each setting but the language, whose default is the system's.
struct SettingsDefaults : ConfigAsset<SettingsDefaults> {
    static constexpr auto kPath = "config/settings-defaults.json";

    float BusVolume1 = 1, BusVolume2 = 1, BusVolume3 = 1;
    int32_t TextSpeedIndex = 0, DisplayModeIndex = 0, ReservedInt = 0;
    bool VSync = true;
    float InputSlider = 0.5f, PointerSpeed = 0.5f;
    int32_t InputOption = 0, TextOption = 0, MenuOption = 0;
    bool SpeakerTextAffixes = false, JournalOption = false, ToggleOption = false, SkipSeenLinesOnly = true;

    static constexpr auto kFields =
        fields<&SettingsDefaults::BusVolume1, &SettingsDefaults::BusVolume2, &SettingsDefaults::BusVolume3,
               &SettingsDefaults::TextSpeedIndex, &SettingsDefaults::DisplayModeIndex, &SettingsDefaults::ReservedInt,
               &SettingsDefaults::VSync, &SettingsDefaults::InputSlider, &SettingsDefaults::PointerSpeed,
               &SettingsDefaults::InputOption, &SettingsDefaults::TextOption, &SettingsDefaults::MenuOption,
               &SettingsDefaults::SpeakerTextAffixes, &SettingsDefaults::JournalOption, &SettingsDefaults::ToggleOption,
               &SettingsDefaults::SkipSeenLinesOnly>();
};
