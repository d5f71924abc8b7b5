#pragma once

#include "game/dialogue/records/ArticyObjectRecord.h"

// Everybody in the story, as the running game knows them and in the current language.
class ICharacterRecordService {
  public:
    virtual ~ICharacterRecordService() = default;
    virtual std::span<ArticyObjectRecord> GetCharacters() = 0;
};
