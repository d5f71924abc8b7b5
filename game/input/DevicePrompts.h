#pragma once

#include "engine/assets/Asset.h"
#include "engine/render/Sprite.h"
#include "game/config/InputEnums.h"

#include <vector>

using namespace engine;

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
    PreviousPage,
    NextPage,
    ChooseRecipe,
    Answer,
    Notice,
};
constexpr auto enumNames(PromptAction) {
    return std::to_array<std::string_view>({"Select", "Back", "Previous", "Next", "Secondary", "Menu", "Journal",
                                            "Advance", "PickUp", "Submit", "Serve", "Hint", "Move", "PreviousPage",
                                            "NextPage", "ChooseRecipe", "Answer", "Notice"});
}

struct DevicePromptEntry {
    PromptAction Id{};
    std::vector<Ref<Sprite>> Sprites;
    std::vector<Ref<Sprite>> AlternativeSprites; // where the player has swapped confirm and back; else empty

    const std::vector<Ref<Sprite>>& SpritesFor(int inputOption) const {
        return inputOption == 1 && !AlternativeSprites.empty() ? AlternativeSprites : Sprites;
    }

    static constexpr auto kFields =
        fields<&DevicePromptEntry::Id, &DevicePromptEntry::Sprites, &DevicePromptEntry::AlternativeSprites>();
};

// The pictures of one family of gamepads.
struct DevicePromptSet {
    GamepadFamily Family{};
    std::vector<DevicePromptEntry> Entries;

    const DevicePromptEntry* Find(PromptAction action) const; // null when there is none

    static constexpr auto kFields = fields<&DevicePromptSet::Family, &DevicePromptSet::Entries>();
};

// Its pictures are loaded with it.
struct DevicePromptCatalogue : Asset {
    std::vector<DevicePromptSet> IconSets;

    const DevicePromptSet* Find(GamepadFamily family) const; // null when there is none

    static constexpr auto kFields = fields<&DevicePromptCatalogue::IconSets>();
};
