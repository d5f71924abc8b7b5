#pragma once

#include "game/config/GameEnums.h"
#include "game/things/records/IRecordList.h"
#include "game/things/records/TasteProfile.h"

#include <string_view>
#include <vector>

// What can stand under a drink.
struct MixingItemRecord {
    static constexpr TextTable kTexts = TextTable::MixingItems;

    uint64_t Id = 0;
    std::string ItemKey;
    std::string NameKey, DescriptionKey;
    TasteProfile Profile{}; // what it adds to the drink
    ::ItemKind ItemKind{};
    bool UnlockedByDefaultInMode1 = false;
    int32_t TextVariant = 0;
};

// Every mixing item. IArticyRecordService knows which the player has.
class IMixingItemService : public IRecordList<MixingItemRecord> {};

class IArticyRecordService : public IUnlockableRecords<MixingItemRecord> {
  public:
    virtual const MixingItemRecord* GetByKey(std::string_view itemKey) = 0; // null when there is none
};
