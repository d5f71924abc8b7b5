#pragma once

#include "game/config/GameEnums.h"
#include "game/dialogue/records/IRecordList.h"

#include <string_view>

// What the journal explains about a kind of mixing item.
struct KeyedTextRecord {
    ItemKind Kind{};
    std::string Key;
    std::string NameKey, DescriptionKey;
    std::string Name, Description;
    std::string BodyText;
    int32_t TextVariant = 0;
};

class IKeyedTextRecordService : public IRecordList<KeyedTextRecord> {};

// The same records with their texts in the current language.
class IKeyedTextProvider {
  public:
    virtual ~IKeyedTextProvider() = default;
    virtual std::span<KeyedTextRecord> GetRecords() = 0;
    virtual KeyedTextRecord* Get(std::string_view key) = 0; // null when there is none
};
