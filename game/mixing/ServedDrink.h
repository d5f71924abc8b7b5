#pragma once

#include "framework/Signal.h"
#include "game/config/GameEnums.h"

#include <vector>

struct DrinkRecipe;
struct MixingItemRecord;

// A drink that was ordered and has been accepted.
struct ServedDrink {
    std::vector<IngredientCategory> MainCategories, SideCategories;
    const DrinkRecipe* Recipe = nullptr;
    const MixingItemRecord* BaseItem = nullptr; // null when there is none
};

namespace sig {
struct ServedDrinkSignal : Signal<ServedDrink> {};
}
