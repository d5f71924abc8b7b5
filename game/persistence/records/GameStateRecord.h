#pragma once

#include "game/persistence/records/ArticyStateRecord.h"
#include "game/persistence/records/GameStateEntries.h"
#include "game/persistence/records/SaveTimestamp.h"

#include <string_view>

using namespace engine;

// Everything about one game in progress. The whole game reads and changes the running one in place.
struct GameStateRecord {
    ::ScreenId ScreenId = ::ScreenId::Title;
    ::MusicId MusicId{};
    uint64_t StageObjectId = 0; // the stage of the story
    SaveTimestamp SavedAt;
    int32_t SoundParameterValue = -1; // -1: none
    uint64_t FlowObjectId = 0;        // where the conversation stands
    uint64_t ResumeNodeId = 0;        // where it starts next, when not 0
    uint64_t ReferencedObjectId = 0;  // the selected rumor group
    bool RecordFlag = false;          // unused, kept for the file

    std::vector<VisitorEntry> Visitors;
    std::vector<IdListEntry> CharacterEntries;
    std::vector<KeyedFlagsRecord> CharacterFlags;
    std::vector<NamedFlagEntry> NamedFlags;
    std::vector<KnownBaseItemEntry> KnownBaseItems;
    std::vector<KnownRecipeEntry> KnownRecipes;
    std::vector<BoardPieceState> BoardEntries;
    std::vector<ObjectStateEntry> ObjectStates;
    std::vector<uint64_t> HeldCandidateIds;     // requests that come back on a later evening
    std::vector<uint64_t> ResolvedCandidateIds; // those that have
    std::vector<PairListRecord> LogEntries;
    std::vector<uint64_t> DiscoveredRecipes;
    std::vector<uint64_t> DiscoveredBaseItems; // things to put under a drink
    SingleIntRecord VariantIndex;
    ArticyStateRecord ArticyState;

    bool TakeLooks(const GameStateRecord& later); // what was looked at and moved in the journal; false: nothing new
    bool IsSameHourAs(const GameStateRecord& other) const; // whatever was looked at since, and whenever it was saved

    VisitorEntry* FindVisitor(std::string_view characterId);                // null when they are not here
    OrderedMap<FixedString32, bool>& FlagsOf(std::string_view characterId); // none at first
    bool HasFlag(std::string_view characterId, std::string_view name) const;
    ObjectStateEntry* FindObjectState(uint64_t objectId); // null when there is none
    NamedFlagEntry* FindNote(std::string_view name);      // that a guest has left; null when there is none
    void MarkEntryFlag(uint64_t objectId);                // without an entry for the object nothing happens
    bool GetEntryFlag(uint64_t objectId) const;
    bool GetEntryEnabled(uint64_t objectId) const;
    bool ContainsThirdId(uint64_t id) const;  // in DiscoveredRecipes
    bool ContainsFourthId(uint64_t id) const; // in DiscoveredBaseItems

    static constexpr std::string_view kStoredName = "GameStateRecord";
    static constexpr auto kMembers = Members{&GameStateRecord::ScreenId,
                                             &GameStateRecord::MusicId,
                                             &GameStateRecord::StageObjectId,
                                             &GameStateRecord::SavedAt,
                                             &GameStateRecord::SoundParameterValue,
                                             &GameStateRecord::FlowObjectId,
                                             &GameStateRecord::ResumeNodeId,
                                             &GameStateRecord::ReferencedObjectId,
                                             &GameStateRecord::RecordFlag,
                                             &GameStateRecord::Visitors,
                                             &GameStateRecord::CharacterEntries,
                                             &GameStateRecord::CharacterFlags,
                                             &GameStateRecord::NamedFlags,
                                             &GameStateRecord::KnownBaseItems,
                                             &GameStateRecord::KnownRecipes,
                                             &GameStateRecord::BoardEntries,
                                             &GameStateRecord::ObjectStates,
                                             &GameStateRecord::HeldCandidateIds,
                                             &GameStateRecord::ResolvedCandidateIds,
                                             &GameStateRecord::LogEntries,
                                             &GameStateRecord::DiscoveredRecipes,
                                             &GameStateRecord::DiscoveredBaseItems,
                                             &GameStateRecord::VariantIndex,
                                             &GameStateRecord::ArticyState};
};
