#pragma once

#include "engine/assets/Asset.h"
#include "engine/render/Sprite.h"
#include "game/input/InputEnums.h"

#include <vector>

// What a control prompt asks the player to do.
enum class PromptAction : int32_t {
    Select,
    Back,
    Previous,
    Next,
    Secondary,
    Menu,
    Journal,
    Advance,
    PickUp,
    Submit,
    Serve,
    Hint,
    Move,
};
constexpr auto enumNames(PromptAction) {
    return std::to_array<std::string_view>({"Select", "Back", "Previous", "Next", "Secondary", "Menu", "Journal",
                                            "Advance", "PickUp", "Submit", "Serve", "Hint", "Move"});
}

struct DevicePromptEntry {
    PromptAction Id{};
    std::vector<engine::Ref<engine::Sprite>> Sprites;
    std::vector<engine::Ref<engine::Sprite>> AlternativeSprites; // for the other prompt style; may be empty

    static constexpr auto kFields =
        engine::fields<&DevicePromptEntry::Id, &DevicePromptEntry::Sprites, &DevicePromptEntry::AlternativeSprites>();
};

// The pictures of one family of gamepads.
struct DevicePromptSet {
    GamepadFamily Family{};
    std::vector<DevicePromptEntry> Entries;

    const DevicePromptEntry* Find(PromptAction action) const; // null when there is none

    static constexpr auto kFields = engine::fields<&DevicePromptSet::Family, &DevicePromptSet::Entries>();
};

// Its pictures are loaded with it.
struct DevicePromptCatalogue : engine::Asset {
    std::vector<DevicePromptSet> IconSets;

    const DevicePromptSet* Find(GamepadFamily family) const; // null when there is none

    static constexpr auto kFields = engine::fields<&DevicePromptCatalogue::IconSets>();
};
