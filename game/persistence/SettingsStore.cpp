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

template <class T, size_t N> std::optional<T> find(const DefaultOf<T> (&defaults)[N], SettingKey key) {
    for (const auto& [known, field] : defaults)
        if (known == key) return SettingsDefaults::instance().*field;
    return std::nullopt;
}

template <class T>
T read(OrderedMap<SettingKey, T>& values, SettingKey key, std::optional<T> (*defaultOf)(SettingKey)) {
    if (const T* value = values.find(key); value && std::isfinite(float(*value))) return *value;
    if (const auto value = defaultOf(key)) return values[key] = *value;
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

std::optional<int32_t> SettingsStore::TryGetDefaultInt(SettingKey key) {
    if (key == SettingKey::LanguageIndex) return GameConfig::instance().SystemLanguageIndex();
    return find(kIntDefaults, key);
}
std::optional<float> SettingsStore::TryGetDefaultFloat(SettingKey key) { return find(kFloatDefaults, key); }
std::optional<bool> SettingsStore::TryGetDefaultBool(SettingKey key) { return find(kBoolDefaults, key); }

int32_t SettingsStore::GetInt(SettingKey key) { return read(IntValues, key, TryGetDefaultInt); }
float SettingsStore::GetFloat(SettingKey key) { return read(FloatValues, key, TryGetDefaultFloat); }
bool SettingsStore::GetBool(SettingKey key) { return read(BoolValues, key, TryGetDefaultBool); }
