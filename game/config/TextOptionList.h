#pragma once

#include "engine/assets/Asset.h"
#include "engine/assets/Locales.h"

#include <array>
#include <vector>

using namespace engine;

// Words for the player, and the number the story knows them by.
struct TextOption {
    std::array<LocalizedString, 6> Words;
    int32_t Value = 0;

    const LocalizedString& FirstText() const { return Words[0]; } // what the option is called
    const LocalizedString& SecondText() const { return Words[1]; }

    static constexpr auto kFields = fields<&TextOption::Words, &TextOption::Value>();
};

// The options in the order shown.
struct TextOptionList : ConfigAsset<TextOptionList> {
    static constexpr auto kPath = "config/text-options.json";
    std::vector<TextOption> Options;
    LocalizedString Narrator; // who tells the story, whatever the player is called

    static constexpr auto kFields = fields<&TextOptionList::Options, &TextOptionList::Narrator>();
};
