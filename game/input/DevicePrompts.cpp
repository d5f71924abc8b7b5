#include "game/input/DevicePrompts.h"

#include <algorithm>

const DevicePromptEntry* DevicePromptSet::Find(PromptAction action) const {
    const auto found = std::ranges::find(Entries, action, &DevicePromptEntry::Id);
    return found == Entries.end() ? nullptr : &*found;
}

const DevicePromptSet* DevicePromptCatalogue::Find(GamepadFamily family) const {
    const auto found = std::ranges::find(IconSets, family, &DevicePromptSet::Family);
    return found == IconSets.end() ? nullptr : &*found;
}
