#pragma once

#include "engine/assets/Locales.h"
#include "game/config/GameEnums.h"
#include "game/input/DevicePrompts.h"

// One thing the player can do on a screen, and when to say so.
struct ControlHintItem {
    PromptAction IconId{};
    LocalizedString Label;
    bool ShowOnOpen = false; // with its screen
    int32_t Order = 0;       // from the left
    std::vector<std::string> ShowKeys, HideKeys;

    static constexpr auto kFields =
        fields<&ControlHintItem::IconId, &ControlHintItem::Label, &ControlHintItem::ShowOnOpen, &ControlHintItem::Order,
               &ControlHintItem::ShowKeys, &ControlHintItem::HideKeys>();
};

struct ControlHintGroup {
    ScreenId Screen{};
    std::vector<ControlHintItem> Items;

    static constexpr auto kFields = fields<&ControlHintGroup::Screen, &ControlHintGroup::Items>();
};

struct ControlHints : ConfigAsset<ControlHints> {
    static constexpr auto kPath = "config/control-hints.json";

    std::vector<ControlHintGroup> Groups;
    const std::vector<ControlHintItem>& Of(ScreenId screen) const; // of its first group; none: empty

    static constexpr auto kFields = fields<&ControlHints::Groups>();
};
