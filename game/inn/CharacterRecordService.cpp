#include "game/inn/CharacterRecordService.h"

#include "engine/core/Log.h"
#include "engine/dialogue/DialogueDatabase.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/persistence/ISaveService.h"
#include "game/things/texts/IDisplayNameService.h"

#include <algorithm>

using namespace engine;

// The line with which somebody was introduced.
static std::string noteOf(const IdListEntry& entry) {
    if (!entry.LinkedId) return "";
    if (const auto* node = dynamic_cast<db::Introduction*>(DialogueDatabase::instance().find(*entry.LinkedId)))
        return node->introduction().nameNote();
    Log::warning("the story has no introduction " + std::to_string(*entry.LinkedId));
    return "";
}

std::vector<CharacterRecord> CharacterRecordService::GetCharacters() {
    const std::vector<IdListEntry>& entries = saves_.GameState().CharacterEntries;
    std::vector<CharacterRecord> characters;
    for (const ArticyObjectRecord& record : records_.GetAll()) {
        CharacterRecord& character = characters.emplace_back(CharacterRecord{record});
        const NamePair names = names_.GetCurrentNamePair(record.ObjectKey);
        character.Name = names.First;
        character.OtherName = names.Second;
        const auto entry = std::ranges::find(entries, FixedString64(record.ObjectKey), &IdListEntry::CharacterId);
        character.IsMet = entry != entries.end();
        if (!character.IsMet) continue;
        character.KnownFlags = entry->KnownFlags;
        character.FreeText = noteOf(*entry);
    }
    return characters;
}
