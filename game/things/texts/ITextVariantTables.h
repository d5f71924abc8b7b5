#pragma once

#include <array>
#include <string>
#include <string_view>

enum class TextTable {
    CollectionItems,
    Recipes,
    MixingItems,
    KeyedTexts,
    Stages,
    Pieces,
    Rumors,
    Reserved8,
    Ingredients,
    Characters,
    Entries,
    Reactions,
};
constexpr std::array<std::string_view, 12> enumNames(TextTable) { // in the files
    return {"collectionItems", "recipes",   "mixingItems", "keyedTexts", "stages",         "rumorPieces",
            "rumors",          "reserved8", "ingredients", "characters", "journalEntries", "reactions"};
}

// What the player reads of the story's objects. `textVariant` is that of the object (the set of texts its game mode
// has), `column` the current language's: LanguageEntry::DatabaseLanguage, for FindByText TextLanguage. What has no text
// is its own text.
class ITextVariantTables {
  public:
    virtual ~ITextVariantTables() = default;
    virtual void Load() = 0; // once; until then every key is its own text

    virtual std::string GetText(TextTable table, std::string_view key, int column, int textVariant) const = 0;
    // What somebody says: in either game mode.
    virtual std::string FindByText(std::string_view key, int column) const = 0;
};
