#pragma once

#include "engine/assets/Asset.h"
#include "engine/assets/Locales.h"

#include <vector>

using namespace engine;

// What is told before a new story, one text at a time.
struct TextListConfig : ConfigAsset<TextListConfig> {
    static constexpr auto kPath = "config/prologue.json";

    std::vector<LocalizedString> Texts;

    static constexpr auto kFields = fields<&TextListConfig::Texts>();
};
