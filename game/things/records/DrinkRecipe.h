#pragma once

#include "game/dialogue_db/StoryTypes.h"
#include "game/things/records/IRecordList.h"
#include "game/things/records/TasteProfile.h"

#include <vector>

struct DrinkRecipe {
    static constexpr TextTable kTexts = TextTable::Recipes;

    uint64_t Id = 0;
    std::string CatalogueKey;
    std::string NameKey, DescriptionKey;
    TasteProfile Profile{}; // what a drink must taste of
    bool UnlockedByDefault = false, UnlockedByDefaultInMode1 = false;
    bool SpecialLineAllowed = false; // sometimes, when it is mixed
    int32_t TextVariant = 0;         // 0: may enter the list of discovered drinks

    bool MatchesObject(const db::Recipe& recipe) const; // by its taste alone
};

// Every recipe. IRecipeBook knows which the player has.
class IDrinkRecipeService : public IRecordList<DrinkRecipe> {};

class IRecipeBook : public IUnlockableRecords<DrinkRecipe> {};
