#include "game/config/GameConfig.h"

#include "engine/assets/Locales.h"

#include <algorithm>

const LanguageEntry& GameConfig::LanguageAt(int index) const {
    const bool known = index >= 0 && static_cast<size_t>(index) < Languages.size();
    return Languages.at(known ? index : 0);
}

int GameConfig::SystemLanguageIndex() const {
    const std::string language = engine::Locales::systemLanguage();
    const auto found = std::ranges::find_if(
        Languages, [&](const LanguageEntry& entry) { return std::ranges::count(entry.SystemLanguages, language) > 0; });
    return found == Languages.end() ? 0 : static_cast<int>(found - Languages.begin());
}
