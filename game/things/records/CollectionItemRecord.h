#pragma once

#include "game/things/records/IRecordList.h"

// A keepsake of the journal's collection. The settings show their texts as samples.
struct CollectionItemRecord {
    static constexpr TextTable kTexts = TextTable::CollectionItems;

    std::string NameKey, DescriptionKey;
    int32_t Kind = 0;         // position of its icon
    int32_t NumericValue = 0; // its place in lists
    int32_t TextVariant = 0;
};

class ICollectionItemService : public IRecordList<CollectionItemRecord> {};
