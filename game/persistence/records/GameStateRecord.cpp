#include "game/persistence/records/GameStateRecord.h"

#include <algorithm>

namespace {

template <class Entries> auto findState(Entries& entries, uint64_t objectId) {
    const auto found = std::ranges::find(entries, objectId, &ObjectStateEntry::ObjectId);
    return found == entries.end() ? nullptr : &*found;
}

}

bool GameStateRecord::TakeLooks(const GameStateRecord& later) {
    bool isAnyNew = false;
    const auto take = [&](auto list, auto id, auto... looks) {
        for (auto& entry : this->*list) {
            const auto& entries = later.*list;
            const auto now = std::ranges::find(entries, entry.*id, id);
            if (now == entries.end()) continue;
            isAnyNew |= ((entry.*looks != (*now).*looks) || ...);
            ((entry.*looks = (*now).*looks), ...);
        }
    };
    take(&GameStateRecord::CharacterEntries, &IdListEntry::CharacterId, &IdListEntry::Read);
    take(&GameStateRecord::KnownBaseItems, &KnownBaseItemEntry::ItemId, &KnownBaseItemEntry::Seen);
    take(&GameStateRecord::KnownRecipes, &KnownRecipeEntry::ItemId, &KnownRecipeEntry::Seen);
    take(&GameStateRecord::BoardEntries, &BoardPieceState::PieceId, &BoardPieceState::BoardPosition,
         &BoardPieceState::Seen);
    take(&GameStateRecord::ObjectStates, &ObjectStateEntry::ObjectId, &ObjectStateEntry::FlagB,
         &ObjectStateEntry::FlagC);
    return isAnyNew;
}

bool GameStateRecord::IsSameHourAs(const GameStateRecord& other) const {
    GameStateRecord copy = *this;
    copy.SavedAt = other.SavedAt;
    copy.TakeLooks(other);
    // Nor does it matter whether the card that tells of a settled rumor has come yet.
    for (ObjectStateEntry& rumor : copy.ObjectStates) rumor.Mark = other.GetEntryFlag(rumor.ObjectId);
    return encode(&copy) == encode(&other);
}

VisitorEntry* GameStateRecord::FindVisitor(std::string_view characterId) {
    const auto visitor = std::ranges::find(Visitors, FixedString64(characterId), &VisitorEntry::CharacterId);
    return visitor == Visitors.end() ? nullptr : &*visitor;
}

OrderedMap<FixedString32, bool>& GameStateRecord::FlagsOf(std::string_view characterId) {
    const FixedString64 id = characterId;
    const auto known = std::ranges::find(CharacterFlags, id, &KeyedFlagsRecord::Id);
    return known != CharacterFlags.end() ? known->Flags : CharacterFlags.emplace_back(KeyedFlagsRecord{id}).Flags;
}

bool GameStateRecord::HasFlag(std::string_view characterId, std::string_view name) const {
    const auto known = std::ranges::find(CharacterFlags, FixedString64(characterId), &KeyedFlagsRecord::Id);
    const bool* flag = known == CharacterFlags.end() ? nullptr : known->Flags.find(FixedString32(name));
    return flag && *flag;
}

ObjectStateEntry* GameStateRecord::FindObjectState(uint64_t objectId) { return findState(ObjectStates, objectId); }

NamedFlagEntry* GameStateRecord::FindNote(std::string_view name) {
    const auto note = std::ranges::find(NamedFlags, FixedString64(name), &NamedFlagEntry::Name);
    return note == NamedFlags.end() ? nullptr : &*note;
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
