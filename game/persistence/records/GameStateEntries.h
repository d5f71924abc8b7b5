#pragma once

#include "engine/records/Codec.h"
#include "game/config/GameEnums.h"

#include <limits>

using namespace engine;

// The elements of GameStateRecord's lists. An entry is found by its first member; the first match counts.
// Texts that are compared with a stored one must be made a FixedString first, so that both are cut alike.

// A character who is at the inn.
struct VisitorEntry {
    FixedString64 CharacterId;
    int32_t ArrivalValue = 0;
    int32_t VariantIndexA = 0, VariantIndexB = 0; // of the character's looks
    int32_t SeatIndex = -1;                       // -1: none yet
    bool StateFlag = false;
    bool InFocus = false;              // the camera frames the visitor
    FixedString64 ServedDrinkKey = {}; // empty: nothing stands there

    static constexpr auto kMembers =
        Members{&VisitorEntry::CharacterId,   &VisitorEntry::ArrivalValue,  &VisitorEntry::VariantIndexA,
                &VisitorEntry::VariantIndexB, &VisitorEntry::SeatIndex,     &VisitorEntry::StateFlag,
                &VisitorEntry::InFocus,       &VisitorEntry::ServedDrinkKey};
};

// What the journal has collected about a character.
struct IdListEntry {
    FixedString64 CharacterId;
    std::optional<uint64_t> LinkedId = {};
    int32_t NameVariant = 0;
    OptionalList<uint64_t> CollectedIds = {}; // oldest first
    ObjectFlags KnownFlags = ObjectFlags::None;
    bool Read = false; // the journal has shown the latest

    static constexpr auto kMembers =
        Members{&IdListEntry::CharacterId,  &IdListEntry::LinkedId,   &IdListEntry::NameVariant,
                &IdListEntry::CollectedIds, &IdListEntry::KnownFlags, &IdListEntry::Read};
};

// Named on/off flags of a character.
struct KeyedFlagsRecord {
    FixedString64 Id;
    OrderedMap<FixedString32, bool> Flags = {};

    static constexpr auto kMembers = Members{&KeyedFlagsRecord::Id, &KeyedFlagsRecord::Flags};
};

struct NamedFlagEntry {
    FixedString64 Name;
    bool Done = false;

    static constexpr auto kMembers = Members{&NamedFlagEntry::Name, &NamedFlagEntry::Done};
};

struct KnownBaseItemEntry {
    uint64_t ItemId = 0;
    bool Unlocked = true, Seen = false;

    static constexpr auto kMembers =
        Members{&KnownBaseItemEntry::ItemId, &KnownBaseItemEntry::Unlocked, &KnownBaseItemEntry::Seen};
};

struct KnownRecipeEntry {
    uint64_t ItemId = 0;
    bool Unlocked = true, Seen = false;

    static constexpr auto kMembers =
        Members{&KnownRecipeEntry::ItemId, &KnownRecipeEntry::Unlocked, &KnownRecipeEntry::Seen};
};

// A piece of a rumor and its place on the boards.
struct BoardPieceState {
    static constexpr Vec2 kNotPlaced{std::numeric_limits<float>::max(), std::numeric_limits<float>::max()};

    uint64_t PieceId = 0;
    Vec2 BoardPosition = kNotPlaced; // from the bottom left, in board widths and heights
    bool Seen = false;

    static constexpr auto kMembers =
        Members{&BoardPieceState::PieceId, &BoardPieceState::BoardPosition, &BoardPieceState::Seen};
};

// What the journal and the rumor board remember about an object of the story.
struct ObjectStateEntry {
    uint64_t ObjectId = 0;
    bool Enabled = false;
    FixedString64 Name = {};
    bool Mark = false, FlagB = false, FlagC = false;

    static constexpr auto kMembers =
        Members{&ObjectStateEntry::ObjectId, &ObjectStateEntry::Enabled, &ObjectStateEntry::Name,
                &ObjectStateEntry::Mark,     &ObjectStateEntry::FlagB,   &ObjectStateEntry::FlagC};
};

struct NameVariantPair {
    uint64_t Id = 0;
    int32_t Value = 0;

    static constexpr bool kRaw = true;
    static constexpr auto kMembers = Members{&NameVariantPair::Id, &NameVariantPair::Value};
    bool operator==(const NameVariantPair&) const = default;
};

// One line of the journal's log: who said what, and the name variants that stood in the text.
struct PairListRecord {
    NameVariantPair Owner;
    uint64_t EntryId = 0;
    std::vector<NameVariantPair> Tokens = {};

    static constexpr auto kMembers = Members{&PairListRecord::Owner, &PairListRecord::EntryId, &PairListRecord::Tokens};
};

struct SingleIntRecord {
    int32_t Value = 0;

    static constexpr auto kMembers = Members{&SingleIntRecord::Value};
};
