/*
 * Declares the translation from the story's ingredient categories to the game's.
 */
#pragma once

#include "game/config/GameEnums.h"

#include <optional>

namespace IngredientCategoryMap {
std::optional<IngredientCategory> FromArticy(db::ArticyIngredientCategory category); // nothing for None
}
