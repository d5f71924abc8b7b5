#pragma once

#include "game/dialogue_db/StoryTypes.h"
#include "game/things/records/DrinkRecipe.h"

#include <span>
#include <vector>

class IDrinkMixingService;

// Which drink it is, by its taste; null when nobody knows it. Of equal recipes the first counts.
const DrinkRecipe* FindMatchingRecipe(const IDrinkMixingService& mix, std::span<const DrinkRecipe> recipes);

// What a guest would like to have, when several drinks will do: the requests of their rumor.
std::vector<db::Request*> RequestsOf(const db::RumorGroup* group); // without a group there are none
