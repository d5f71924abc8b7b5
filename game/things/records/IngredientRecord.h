#pragma once

#include "game/config/GameEnums.h"
#include "game/things/records/IRecordList.h"

// What can be poured.
struct IngredientRecord {
    static constexpr TextTable kTexts = TextTable::Ingredients;

    IngredientCategory Category{};
    std::string NameKey, DescriptionKey;
    int32_t NumericValue = 0; // its place in lists
    int32_t TextVariant = 0;
};

class IIngredientService : public IRecordList<IngredientRecord> {};
