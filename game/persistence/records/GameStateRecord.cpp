#include "game/persistence/records/GameStateRecord.h"

#include <algorithm>

namespace {

template <class Entries> auto findState(Entries& entries, uint64_t objectId) {
    const auto found = std::ranges::find(entries, objectId, &ObjectStateEntry::ObjectId);
    return found == entries.end() ? nullptr : &*found;
}

}

void GameStateRecord::MarkEntryFlag(uint64_t objectId) {
    if (auto* entry = findState(ObjectStates, objectId)) entry->Mark = true;
}

bool GameStateRecord::GetEntryFlag(uint64_t objectId) const {
    const auto* entry = findState(ObjectStates, objectId);
    return entry && entry->Mark;
}

bool GameStateRecord::GetEntryEnabled(uint64_t objectId) const {
    const auto* entry = findState(ObjectStates, objectId);
    return entry && entry->Enabled;
}

bool GameStateRecord::ContainsThirdId(uint64_t id) const { return std::ranges::count(DiscoveredRecipes, id) > 0; }

bool GameStateRecord::ContainsFourthId(uint64_t id) const { return std::ranges::count(DiscoveredBaseItems, id) > 0; }
