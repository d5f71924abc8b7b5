/*
 * Translates a story category into the game's by its number alone, so both enums have to number
 * the categories alike.
 */
#include "game/things/IngredientCategoryMap.h"

#include "engine/core/Log.h"

using namespace engine;

std::optional<IngredientCategory> IngredientCategoryMap::FromArticy(db::ArticyIngredientCategory category) {
    using db::ArticyIngredientCategory;
    if (category == ArticyIngredientCategory::None) return std::nullopt;
    if (category >= ArticyIngredientCategory{} && category < ArticyIngredientCategory::None)
        return IngredientCategory(category);
    // None has returned quietly above, so only a number below zero or beyond None is logged.
    Log::error("there is no ingredient category " + std::to_string(int(category)));
    return std::nullopt;
}
