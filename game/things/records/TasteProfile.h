#pragma once

#include <array>
#include <cstdint>

// An amount for each IngredientCategory.
using TasteProfile = std::array<int32_t, 5>;
