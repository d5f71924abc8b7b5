#include "game/config/GameConfig.h"

#include "game/config/GameInputActions.h"

#include <algorithm>

using namespace engine;

float SpeedRange::At(float setting) const { return Min + (Max - Min) * std::clamp(setting, 0.0f, 1.0f); }

GameConfig::GameConfig() = default;
GameConfig::~GameConfig() = default;

void GameConfig::afterLoad() {
    constexpr int32_t kMostLines = 1000; // a saved game has room for them beside all else
    if (EntryLogCapacity >= 0 && EntryLogCapacity <= kMostLines) return;
    Log::error(path() + ": entryLogCapacity must be 0 to " + std::to_string(kMostLines));
    EntryLogCapacity = std::clamp(EntryLogCapacity, 0, kMostLines);
}

GameInputActions& GameConfig::InputActions() const {
    if (!inputActions_) inputActions_ = std::make_unique<GameInputActions>();
    return *inputActions_;
}

const LanguageEntry& GameConfig::LanguageAt(int index) const {
    const bool known = index >= 0 && static_cast<size_t>(index) < Languages.size();
    return Languages.at(known ? index : 0);
}

int GameConfig::SystemLanguageIndex() const {
    const std::string language = Locales::systemLanguage();
    const auto found = std::ranges::find_if(
        Languages, [&](const LanguageEntry& entry) { return std::ranges::count(entry.SystemLanguages, language) > 0; });
    return found == Languages.end() ? 0 : static_cast<int>(found - Languages.begin());
}
