#pragma once

#include "game/things/records/ArticyObjectRecord.h"

// Somebody as the running game knows them, by their present names in the player's language.
struct CharacterRecord : ArticyObjectRecord {
    bool IsMet = false;
    ObjectFlags KnownFlags{};    // facts the player was told
    std::string Name, OtherName; // in lists, and in full
    std::string FreeText;        // key of the line with which they were introduced; may be empty
};

// Everybody in the story.
class ICharacterRecordService {
  public:
    virtual ~ICharacterRecordService() = default;
    virtual std::vector<CharacterRecord> GetCharacters() = 0;
};
