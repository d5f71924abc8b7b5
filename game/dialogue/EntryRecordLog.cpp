/*
 * Follows the line signal and keeps each story line twice: complete in entries_, and as owner, id
 * and name variants in the saved game. Add writes to both lists and then trims both. Rebuild goes
 * the other way and makes entries_ anew from the saved list, looking up each node and its text
 * again.
 */
#include "game/dialogue/EntryRecordLog.h"

#include "engine/dialogue/DialogueDatabase.h"
#include "game/config/GameConfig.h"
#include "game/dialogue/texts/TextTokenResolver.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/persistence/ISaveService.h"
#include "game/things/records/ArticyObjectRecord.h"
#include "game/things/texts/IDisplayNameService.h"

void EntryRecordLog::Initialise() {
    listening_ = lines_.AddListener([this](const EntryRecord& entry) { Add(entry); });
}

void EntryRecordLog::Add(const EntryRecord& entry) {
    // What guests say while a drink is mixed is no part of the story.
    if (dynamic_cast<db::ReactionLine*>(DialogueDatabase::instance().find(entry.ObjectId))) return;
    // Only the newest entry is compared, by words and speaker and not by ObjectId. Two nodes in a
    // row with the same words become one entry, but the same words after another line are kept.
    const bool isRepeated =
        !entries_.empty() && entries_.back().Text == entry.Text && entries_.back().SpeakerKey == entry.SpeakerKey;
    if (isRepeated) return;

    entries_.push_back(entry);
    saves_.GameState().LogEntries.push_back({speakerOf(entry), entry.ObjectId, entry.NameVariants});
    trim();
}

// An unknown speaker is logged as an error, yet the line is still saved, with an empty owner.
NameVariantPair EntryRecordLog::speakerOf(const EntryRecord& entry) const {
    if (entry.IsNarration()) return {};
    if (const ArticyObjectRecord* speaker = characters_.Find(entry.SpeakerKey))
        return {speaker->Id, names_.GetCurrentNameVariant(speaker->ObjectKey)};
    Log::error("the log does not know who says " + entry.TextKey + ": " + entry.SpeakerKey);
    return {};
}

void EntryRecordLog::trim() {
    // With a capacity of 3, entries a b c d and saved x a b c d, where x is gone from the story: a
    // leaves both lists, then x is cut from the front, and both hold b c d. The id must be read
    // before pop_front.
    const size_t capacity = size_t(GameConfig::instance().EntryLogCapacity);
    std::vector<PairListRecord>& saved = saves_.GameState().LogEntries;
    if (entries_.size() > capacity) {
        const auto oldest = std::ranges::find(saved, entries_.front().ObjectId, &PairListRecord::EntryId);
        if (oldest != saved.end()) saved.erase(oldest);
        entries_.pop_front();
    }
    // Lines that the story no longer has are only in the saved list.
    const size_t kept = std::max(capacity, entries_.size());
    if (saved.size() > kept) saved.erase(saved.begin(), saved.end() - ptrdiff_t(kept));
}

void EntryRecordLog::Rebuild() {
    entries_.clear();
    for (const PairListRecord& saved : saves_.GameState().LogEntries)
        if (auto entry = Build(saved)) entries_.push_back(std::move(*entry));
}

// Nothing for a line that the story no longer has.
std::optional<EntryRecord> EntryRecordLog::Build(const PairListRecord& saved) const {
    const DatabaseObject* line = DialogueDatabase::instance().find(saved.EntryId);
    const auto* spoken = dynamic_cast<const db::SpokenLine*>(line);
    if (!spoken && !dynamic_cast<const db::Narration*>(line)) return std::nullopt;

    // The saved name variants go into the text again, so only the language may differ from what
    // was read.
    EntryRecord entry{.TextKey = line->technicalName(), .ObjectId = saved.EntryId, .NameVariants = saved.Tokens};
    entry.Text = texts_.TextOf(entry.TextKey, saved);
    const float pace = saves_.Settings().TypingPace();
    if (!spoken) {
        entry.SpeakerKey = kReservedSpeakerId;
        entry.TypingSpeed = GameConfig::instance().TypewriterBaseSpeed * pace;
        return entry;
    }

    const auto* speaker = dynamic_cast<const db::Character*>(spoken->speaker());
    if (!speaker) {
        Log::error("nobody says " + entry.TextKey + "; the log leaves it out");
        return std::nullopt;
    }
    entry.SpeakerKey = speaker->guest().key();
    // The name goes by the variant saved with the line, whereas a new line takes the speaker's
    // current one.
    entry.SpeakerName = names_.GetNamePair(speaker->id(), saved.Owner.Value).First;
    entry.TypingSpeed = speaker->guest().secondsPerLetter() * pace;
    return entry;
}
