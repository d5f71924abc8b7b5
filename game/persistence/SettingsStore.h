#pragma once

#include "engine/records/Codec.h"

#include <array>
#include <optional>
#include <string_view>

using namespace engine;

// Stored in the settings file: numbers never change. Each key is used with one type only.
enum class SettingKey : int32_t {
    LanguageIndex,      // int
    BusVolume1,         // float: everything
    BusVolume2,         // float: music
    BusVolume3,         // float: all other sounds
    TextSpeedIndex,     // int
    DisplayModeIndex,   // int
    ReservedInt,        // int: unused, kept for the file
    VSync,              // bool
    InputSlider,        // float: how far a stick must be pushed
    PointerSpeed,       // float: how fast things are carried
    InputOption,        // int: which button of a gamepad confirms, the lower (0) or the right one
    TextOption,         // int: the size of what is said
    SpeakerTextAffixes, // bool: flourishes around what is said
    JournalOption,      // bool: the journal lists pictures without names
    MenuOption,         // int: whether the title's owl is awake
    ToggleOption,       // bool: skipping ahead is offered
    SkipSeenLinesOnly,  // bool
};
constexpr auto enumNames(SettingKey) {
    return std::to_array<std::string_view>({"LanguageIndex", "BusVolume1", "BusVolume2", "BusVolume3", "TextSpeedIndex",
                                            "DisplayModeIndex", "ReservedInt", "VSync", "InputSlider", "PointerSpeed",
                                            "InputOption", "TextOption", "SpeakerTextAffixes", "JournalOption",
                                            "MenuOption", "ToggleOption", "SkipSeenLinesOnly"});
}

// The player's settings. A setting that was never set gets its default when it is first read, and keeps it.
struct SettingsStore {
    OrderedMap<SettingKey, int32_t> IntValues;
    OrderedMap<SettingKey, float> FloatValues;
    OrderedMap<SettingKey, bool> BoolValues;

    // Nothing for a key of another type.
    static std::optional<int32_t> TryGetDefaultInt(SettingKey key);
    static std::optional<float> TryGetDefaultFloat(SettingKey key);
    static std::optional<bool> TryGetDefaultBool(SettingKey key);

    int32_t GetInt(SettingKey key);
    float GetFloat(SettingKey key);
    bool GetBool(SettingKey key);
    void SetInt(SettingKey key, int32_t value) { IntValues[key] = value; }
    void SetFloat(SettingKey key, float value) { FloatValues[key] = value; }
    void SetBool(SettingKey key, bool value) { BoolValues[key] = value; }

    // May lie outside the list of languages: read entries through GameConfig::LanguageAt.
    int32_t Language() { return GetInt(SettingKey::LanguageIndex); }
    int32_t DatabaseLanguage(); // column of the story's text tables
    int32_t TextLanguage();     // the same for what is said
    float TypingPace();         // how long a letter takes compared with the usual
    int32_t TextSize();         // of what is said
    void SetLanguage(int32_t index) { SetInt(SettingKey::LanguageIndex, index); }

    static constexpr std::string_view kStoredName = "SettingsStore";
    static constexpr auto kMembers =
        Members{&SettingsStore::IntValues, &SettingsStore::FloatValues, &SettingsStore::BoolValues};
};
