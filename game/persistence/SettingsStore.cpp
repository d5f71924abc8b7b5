#include "game/persistence/SettingsStore.h"

#include "engine/core/Log.h"
#include "game/config/GameConfig.h"
#include "game/config/SettingsDefaults.h"

#include <cmath>

using namespace engine;

namespace {

template <class T> struct DefaultOf {
    SettingKey key;
    T SettingsDefaults::*field;
};
constexpr DefaultOf<int32_t> kIntDefaults[] = {
    {SettingKey::TextSpeedIndex, &SettingsDefaults::TextSpeedIndex},
    {SettingKey::DisplayModeIndex, &SettingsDefaults::DisplayModeIndex},
    {SettingKey::ReservedInt, &SettingsDefaults::ReservedInt},
    {SettingKey::InputOption, &SettingsDefaults::InputOption},
    {SettingKey::TextOption, &SettingsDefaults::TextOption},
    {SettingKey::MenuOption, &SettingsDefaults::MenuOption},
};
constexpr DefaultOf<float> kFloatDefaults[] = {
    {SettingKey::BusVolume1, &SettingsDefaults::BusVolume1},
    {SettingKey::BusVolume2, &SettingsDefaults::BusVolume2},
    {SettingKey::BusVolume3, &SettingsDefaults::BusVolume3},
    {SettingKey::InputSlider, &SettingsDefaults::InputSlider},
    {SettingKey::PointerSpeed, &SettingsDefaults::PointerSpeed},
};
constexpr DefaultOf<bool> kBoolDefaults[] = {
    {SettingKey::VSync, &SettingsDefaults::VSync},
    {SettingKey::SpeakerTextAffixes, &SettingsDefaults::SpeakerTextAffixes},
    {SettingKey::JournalOption, &SettingsDefaults::JournalOption},
    {SettingKey::ToggleOption, &SettingsDefaults::ToggleOption},
    {SettingKey::SkipSeenLinesOnly, &SettingsDefaults::SkipSeenLinesOnly},
};

template <class T, size_t N> T entryAt(const std::array<T, N>& entries, int index) {
    return entries[size_t(std::clamp(index, 0, int(N) - 1))]; // a file may hold anything
}

template <class T, size_t N>
T read(OrderedMap<SettingKey, T>& values, SettingKey key, const DefaultOf<T> (&defaults)[N]) {
    if (const T* value = values.find(key); value && std::isfinite(float(*value))) return *value;
    for (const auto& [known, field] : defaults)
        if (known == key) return values[key] = SettingsDefaults::instance().*field;
    Log::error("setting " + std::to_string(int(key)) + " has no default of the type it is read with");
    return T();
}

}

float SettingsStore::TypingPace() {
    return entryAt(GameConfig::instance().TypewriterSpeedFactors, GetInt(SettingKey::TextSpeedIndex));
}

int32_t SettingsStore::TextSize() {
    return entryAt(GameConfig::instance().TextSizeOptions, GetInt(SettingKey::TextOption));
}

int32_t SettingsStore::TextLanguage() { return GameConfig::instance().LanguageAt(Language()).TextLanguage; }
int32_t SettingsStore::DatabaseLanguage() { return GameConfig::instance().LanguageAt(Language()).DatabaseLanguage; }

int32_t SettingsStore::GetInt(SettingKey key) {
    if (key == SettingKey::LanguageIndex && !IntValues.contains(key))
        SetLanguage(GameConfig::instance().SystemLanguageIndex());
    return read(IntValues, key, kIntDefaults);
}

float SettingsStore::GetFloat(SettingKey key) { return read(FloatValues, key, kFloatDefaults); }

bool SettingsStore::GetBool(SettingKey key) { return read(BoolValues, key, kBoolDefaults); }
