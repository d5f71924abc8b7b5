#pragma once

#include "game/persistence/records/GameStateEntries.h"

#include <string>
#include <string_view>
#include <vector>

class IArticyObjectRecordService;
class IDisplayNameService;
class IOptionTextTokens;
class ISaveService;
class ITextVariantTables;
struct ArticyObjectRecord;

// What the player reads of a line: in the current language, with the words for the player and the names of characters.
//   "{Ottoline1} nods to {them}."   →   "The umbrella lady nods to her."
// A character's name token is their key and one more character, or two digits; which ones makes no difference.
class TextTokenResolver {
  public:
    TextTokenResolver(ISaveService& saves, ITextVariantTables& tables, IArticyObjectRecordService& characters,
                      IOptionTextTokens& words, IDisplayNameService& names)
        : saves_(saves), tables_(tables), characters_(characters), words_(words), names_(names) {}

    // The text of an object of the story, by its technical name. `named` receives the characters in it, each with the
    // variant of their name.
    std::string TextOf(std::string_view textKey, std::vector<NameVariantPair>* named = nullptr) const;
    // The same text as it was said: with the names that this line of the log was saved with.
    std::string TextOf(std::string_view textKey, const PairListRecord& saved) const;

    std::string Resolve(std::string_view text, std::vector<NameVariantPair>* named = nullptr) const;

    std::string NarratorName() const; // for what nobody in the room says

  private:
    using NameOf = std::function<std::string(const ArticyObjectRecord&)>;
    std::string rawTextOf(std::string_view textKey) const;
    std::string replaceTokens(std::string_view text, const NameOf& nameOf) const;
    const ArticyObjectRecord& characterOf(std::string_view token) const;

    ISaveService& saves_;
    ITextVariantTables& tables_;
    IArticyObjectRecordService& characters_;
    IOptionTextTokens& words_;
    IDisplayNameService& names_;
};
