#include "game/inn/CharacterRecordService.h"

#include "engine/core/Log.h"
#include "engine/dialogue/DialogueDatabase.h"
#include "game/dialogue/texts/IDisplayNameService.h"
#include "game/dialogue/texts/ITextVariantTables.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/persistence/ISaveService.h"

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

std::span<ArticyObjectRecord> CharacterRecordService::GetCharacters() {
    const int column = saves_.Settings().DatabaseLanguage();
    const std::vector<IdListEntry>& entries = saves_.GameState().CharacterEntries;
    for (ArticyObjectRecord& character : records_.GetAll()) {
        const auto entry = std::ranges::find(entries, FixedString64(character.ObjectKey), &IdListEntry::CharacterId);
        character.IsMet = entry != entries.end();
        // The records outlast the game: what another one was told must not stay.
        character.KnownFlags = character.IsMet ? entry->KnownFlags : ObjectFlags::None;
        character.FreeText = character.IsMet ? noteOf(*entry) : "";

        const NamePair names = names_.GetCurrentNamePair(character.ObjectKey);
        character.Name = names.First;
        character.TextA = names.Second;

        const auto textOf = [&](const std::string& key) {
            return texts_.GetText(TextTable::Characters, key, column, character.TextVariant);
        };
        character.TextB = textOf(character.TextKeyB);
        character.TextC = textOf(character.TextKeyC);
        character.TextD = textOf(character.TextKeyD);
        character.TextE = textOf(character.TextKeyE);
        character.TextF = textOf(character.TextKeyF);
        character.TextG = textOf(character.TextKeyG);
        character.TextH = textOf(character.TextKeyH);
        for (NumberedTextEntry& saying : character.NumberedTexts) saying.Text = textOf(saying.Key);
    }
    return records_.GetAll();
}
