#pragma once

#include "game/persistence/records/GameStateEntries.h"

#include <string>
#include <string_view>
#include <vector>

// The speaker of lines that nobody in the room says.
inline constexpr std::string_view kReservedSpeakerId = "Narrator";

// One line as it was shown. Names and tokens are resolved; the keys allow it to be read in another language.
struct EntryRecord {
    std::string SpeakerKey;  // the character's key, or kReservedSpeakerId
    std::string SpeakerName; // empty for narration
    std::string TextKey;     // technical name of the object that says it
    uint64_t ObjectId = 0;
    std::string Text;
    float TypingSpeed = 0;                          // seconds per character
    bool SkipNarrationPopup = false;                // a reaction at the mixing table: its notice popup shows it instead
    std::vector<NameVariantPair> NameVariants = {}; // of the characters the text names

    bool IsNarration() const { return SpeakerKey == kReservedSpeakerId; }
};
