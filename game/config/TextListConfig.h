#pragma once

#include "engine/assets/Asset.h"
#include "engine/assets/Locales.h"

#include <vector>

// What is told before a new story, one text at a time.
struct TextListConfig : engine::ConfigAsset<TextListConfig> {
    static constexpr auto kPath = "config/prologue.json";

    std::vector<engine::LocalizedString> Texts;

    static constexpr auto kFields = engine::fields<&TextListConfig::Texts>();
};
