#pragma once

#include "engine/assets/Asset.h"

#include <string>
#include <vector>

struct LanguageEntry {
    std::string DisplayName;
    int32_t DatabaseLanguage = 0; // column of the story's text tables
    int32_t TextLanguage = 0;     // column when an entry is searched by its text
    std::string DateFormat;
    std::vector<std::string> SystemLanguages; // two-letter codes
    bool ShortOptionNames = false, AutoPickOption = false;

    static constexpr auto kFields =
        engine::fieldsOf(engine::field("displayName", &LanguageEntry::DisplayName),
                         engine::field("databaseLanguage", &LanguageEntry::DatabaseLanguage),
                         engine::field("textLanguage", &LanguageEntry::TextLanguage),
                         engine::field("dateFormat", &LanguageEntry::DateFormat),
                         engine::field("systemLanguages", &LanguageEntry::SystemLanguages),
                         engine::field("shortOptionNames", &LanguageEntry::ShortOptionNames),
                         engine::field("autoPickOption", &LanguageEntry::AutoPickOption));
};

struct GameConfig : engine::ConfigAsset<GameConfig> {
    static constexpr auto kPath = "config/game.json";

    std::vector<LanguageEntry> Languages; // in the order of text/locales.json

    // The entry for a language setting; the first one for an index that a damaged or foreign settings file holds.
    const LanguageEntry& LanguageAt(int index) const;
    int SystemLanguageIndex() const;

    static constexpr auto kFields = engine::fieldsOf(engine::field("languages", &GameConfig::Languages));
};
