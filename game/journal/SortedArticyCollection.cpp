/*
 * Copies the journal entries of the dialogue database into models once, on construction, in the
 * order the database yields them. Names and descriptions are stored as text keys, built from the
 * technical name and a suffix.
 */
#include "game/journal/SortedArticyCollection.h"

#include "engine/dialogue/DialogueDatabase.h"
#include "game/dialogue_db/RecordTextKeys.h"
#include "game/dialogue_db/TemplateObjects.h"

using namespace engine;

SortedArticyCollection::SortedArticyCollection() {
    for (const db::JournalEntry* object : DialogueDatabase::instance().all<db::JournalEntry>()) {
        const auto& entry = object->journalEntry();
        // Null when the group is of another kind, hence the test before its key is read.
        const auto* rumor = dynamic_cast<const db::RumorGroup*>(entry.group());
        entries_.push_back({
            .Id = entry.entryId(),
            .NameKey = object->technicalName() + std::string(db::kNameKeySuffix),
            .DescriptionKey = object->technicalName() + std::string(db::kDescriptionKeySuffix),
            .LinkKey = rumor ? rumor->rumorGroup().groupKey() : "",
            .Kind = static_cast<int32_t>(object->edition().textSet()),
        });
    }
}
