/*
 * Turns a character and a name variant into a pair of names. The key or id is first resolved to a
 * record, whose whole name text is then fetched, cut at the separators and read two parts at a
 * time. For the current name, the variant comes from the running game's entries.
 */
#include "game/things/texts/CharacterTextProvider.h"

#include "game/persistence/ISaveService.h"
#include "game/things/records/ArticyObjectRecord.h"
#include "game/things/texts/RecordTexts.h"

using namespace engine;

static constexpr char kSeparator = '|';
static const NamePair kNameless{"???", "???"};

static std::vector<std::string> cut(const std::string& names) {
    std::vector<std::string> parts;
    size_t from = 0;
    for (size_t end; (end = names.find(kSeparator, from)) != names.npos; from = end + 1)
        parts.push_back(names.substr(from, end - from));
    // The rest after the last separator is a part too, even when empty, so the result has at least
    // one part.
    parts.push_back(names.substr(from));
    return parts;
}

NamePair CharacterTextProvider::GetCurrentNamePair(std::string_view characterKey) {
    return GetNamePairByKey(characterKey, GetCurrentNameVariant(characterKey));
}

int CharacterTextProvider::GetCurrentNameVariant(std::string_view characterKey) {
    const FixedString32 key = characterKey; // longer keys are never found
    for (const IdListEntry& entry : saves_.GameState().CharacterEntries)
        if (entry.CharacterId == key) return entry.NameVariant;
    // Without an entry the first pair applies.
    return 0;
}

NamePair CharacterTextProvider::GetNamePair(uint64_t characterId, int variant) {
    for (const ArticyObjectRecord& character : characters_.GetAll())
        if (character.Id == characterId) return namePairOf(character, variant);
    throw InvalidOperation("the story has no character " + std::to_string(characterId));
}

NamePair CharacterTextProvider::GetNamePairByKey(std::string_view characterKey, int variant) {
    if (const ArticyObjectRecord* character = characters_.Find(characterKey)) return namePairOf(*character, variant);
    throw InvalidOperation("the story has no character " + std::string(characterKey));
}

NamePair CharacterTextProvider::namePairOf(const ArticyObjectRecord& character, int variant) {
    const std::vector<std::string> parts = cut(texts_.NameOf(character));
    // The whole division drops a last part that has no partner: with five parts, variants 0 and 1
    // exist and 2 gives the nameless pair. Variant 1 takes parts 2 and 3.
    if (variant < 0 || size_t(variant) >= parts.size() / 2) return kNameless;
    return {parts[size_t(variant) * 2], parts[size_t(variant) * 2 + 1]};
}
