#pragma once

#include "framework/Signal.h"
#include "game/config/GameEnums.h"
#include "game/dialogue_db/StoryTypes.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct DrinkRecipe;
struct MixingItemRecord;
struct RumorPiece;

struct RequestedTaste {
    IngredientCategory Main{};
    std::optional<IngredientCategory> Side = {};
    bool operator==(const RequestedTaste&) const = default;
};

// What dialogue, mixing table, inn, rumor board and journal share about the running evening: the guest's order, and the
// rumors. A rumor group consists of pieces; with all three collected it is ready to be put together on the board.
// All but the order is kept in the running game's record and nowhere else.
class IArticyCollectionService {
  public:
    virtual ~IArticyCollectionService() = default;

    // The order. Who asks for a drink writes it, who serves reads it.
    std::string ServedDrinkKey; // of the drink just served
    bool RequestActive = false; // a certain drink, or nothing less than these tastes, was ordered
    std::optional<RequestedTaste> RequestedCategories;
    const DrinkRecipe* RequestedRecipe = nullptr;
    const MixingItemRecord* RequestedMixingItem = nullptr;
    bool WasSkipping = false; // known lines, when the drink was ordered: so the inn goes on with it

    virtual void Reset() = 0; // no order and nothing served, when another game begins or is loaded

    // Where a new story starts: the first is that of game mode 0.
    virtual void UseFirstStartObject() = 0;
    virtual void UseSecondStartObject() = 0;
    virtual bool FirstStartObjectActive() const = 0;
    virtual db::Conversation* StartObject() const = 0; // null before one was chosen

    // The group the story is about at the moment.
    virtual EventSignal& SelectionChanged() = 0;       // also fired when the same one is selected again
    virtual db::RumorGroup* SelectedGroup() const = 0; // null when it is about none
    virtual void SelectGroup(uint64_t id) = 0;         // throws when there is no such group
    virtual void ClearSelection() = 0;

    // Requests that were served and are resolved on a later evening.
    virtual std::vector<db::Request*> HeldCandidates() const = 0;
    virtual void AddHeldCandidate(db::Request& candidate) = 0; // once
    virtual bool RemoveHeldCandidate(const db::Request& candidate) = 0;
    virtual bool IsHeldCandidate(const db::Request& candidate) const = 0;
    int HeldCandidateCount() const { return static_cast<int>(HeldCandidates().size()); }

    virtual void MarkPieceCollected(uint64_t pieceId) = 0; // once
    virtual bool IsPieceCollected(uint64_t pieceId) const = 0;
    virtual std::vector<uint64_t> CollectedPieceIds() const = 0; // in the order collected

    virtual void CompleteGroup(std::string_view matchKey) = 0; // throws when there is no such group
    virtual bool IsCompleted(uint64_t groupId) const = 0;
    virtual std::vector<uint64_t> CompletedGroupIds() const = 0;
    virtual bool AllReadyGroupsCompleted() const = 0;
    virtual int PendingGroupCount() const = 0; // ready, but not completed
};
