#pragma once

#include "game/config/GameEnums.h"
#include "game/things/records/IRecordList.h"

#include <string_view>

// What the journal explains about a kind of mixing item.
struct KeyedTextRecord {
    static constexpr TextTable kTexts = TextTable::KeyedTexts;

    ItemKind Kind{};
    std::string Key;
    std::string NameKey, DescriptionKey;
    std::string BodyText;
    int32_t TextVariant = 0;
};

class IKeyedTextRecordService : public IRecordList<KeyedTextRecord> {};

// The same records by their key.
class IKeyedTextProvider {
  public:
    virtual ~IKeyedTextProvider() = default;
    virtual std::span<const KeyedTextRecord> GetRecords() = 0;
    virtual const KeyedTextRecord* Get(std::string_view key) = 0; // null when there is none
};
