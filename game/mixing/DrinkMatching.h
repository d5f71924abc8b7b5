#pragma once

#include "game/dialogue_db/StoryTypes.h"
#include "game/things/records/DrinkRecipe.h"

#include <optional>
#include <span>
#include <vector>

class IDrinkMixingService;

// Which drink it is, by its taste; null when nobody knows it. Of equal recipes the first counts.
const DrinkRecipe* FindMatchingRecipe(const IDrinkMixingService& mix, std::span<const DrinkRecipe> recipes);

// What a guest would like to have, when several drinks will do: the requests of their rumor.
std::vector<db::Request*> RequestsOf(const db::RumorGroup* group); // without a group there are none

// What becomes of a drink that is served. Whoever has ordered a certain one takes any that has a name, and says then
// whether it was the right one; else it has to answer a request.
struct DrinkVerdict {
    const DrinkRecipe* Recipe = nullptr; // null when it has no name
    std::optional<int> Request = {};     // which one it answers, the first if several; not when one was ordered
    bool BaseMatches = false;
    bool IsTaken = false;
};
DrinkVerdict JudgeDrink(const IDrinkMixingService& mix, bool isOrdered, const std::vector<db::Request*>& requests,
                        std::span<const DrinkRecipe> recipes);
