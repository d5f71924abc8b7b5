#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Math.h"
#include "game/config/GameEnums.h"

#include <algorithm>

using namespace engine;

struct CategoryColour {
    IngredientCategory Category{};
    engine::Color Colour;
    static constexpr auto kFields = fields<&CategoryColour::Category, &CategoryColour::Colour>();
};

// How drinks pour, count and look. A glass holds PortionsPerDrink portions.
struct MixingConfig : ConfigAsset<MixingConfig> {
    static constexpr auto kPath = "config/mixing.json";

    int32_t MainCategoryMinCount = 3, SideCategoryMinCount = 2; // portions that make a main and a side taste
    int32_t PortionsPerDrink = 5;
    float KeepShareOnFinish = 0.6f, KeepShareOnRewind = 0.8f; // more than this share of a portion counts as all of it
    float StopDelay = 3, PortionHoldTime = 0.5f, PortionEffectTime = 0.5f, SettleDelay = 0.7f; // seconds
    float StreamSecondsPerUnit = 0, PourAmountPerTick = 0;
    float HeldItemDepthOffset = 0;
    std::string HeldItemSortingLayer;
    std::vector<CategoryColour> CategoryColours;
    float ServeFinishDelay = 0; // from the glass on the guest's table to their answer

    Color ColourOf(IngredientCategory category) const {
        const auto found = std::ranges::find(CategoryColours, category, &CategoryColour::Category);
        return found == CategoryColours.end() ? Color() : found->Colour;
    }

    static constexpr auto kFields =
        fields<&MixingConfig::MainCategoryMinCount, &MixingConfig::SideCategoryMinCount,
               &MixingConfig::PortionsPerDrink, &MixingConfig::KeepShareOnFinish, &MixingConfig::KeepShareOnRewind,
               &MixingConfig::StopDelay, &MixingConfig::PortionHoldTime, &MixingConfig::PortionEffectTime,
               &MixingConfig::SettleDelay, &MixingConfig::StreamSecondsPerUnit, &MixingConfig::PourAmountPerTick,
               &MixingConfig::HeldItemDepthOffset, &MixingConfig::HeldItemSortingLayer, &MixingConfig::CategoryColours,
               &MixingConfig::ServeFinishDelay>();
};
