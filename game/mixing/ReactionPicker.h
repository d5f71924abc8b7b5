#pragma once

#include "game/dialogue_db/StoryTypes.h"
#include "game/things/records/DrinkRecipe.h"

#include <string>
#include <vector>

struct MixingItemRecord;

// A drink that was served, as far as the guest's first words depend on it.
struct TastedDrink {
    int FinishedPortions = 0;
    const DrinkRecipe* Recipe = nullptr; // null when it is none
    bool BaseMatchesOrder = false;
    bool IsPouring = false;                // it is still being poured
    std::string Guest = {};                // who has ordered, by their key
    const db::RumorGroup* Rumor = nullptr; // that it should answer
    const MixingItemRecord* BaseItem = nullptr;
};

class IReactionPicker {
  public:
    virtual ~IReactionPicker() = default;
    virtual const db::ReactionLine* PickReaction(const TastedDrink& drink) = 0; // null when there is nothing to say
};

// Who says it; null when it is a remark of the house.
const db::Character* SpeakerOf(const db::ReactionLine& line);

// The lines that fit a drink served so many times in a row after the first. Attached to a line is who says it, what
// stands under the drink, or the rumor that a drink with a name doesn't answer.
std::vector<const db::ReactionLine*> FittingReactions(const std::vector<db::ReactionLine*>& lines,
                                                      const TastedDrink& drink, int repeats);

// Draws one of them, and remembers what was served last during one visit to the table.
class ReactionPicker : public IReactionPicker {
  public:
    const db::ReactionLine* PickReaction(const TastedDrink& drink) override;

  private:
    int repeats_ = 0;
    int lastPortions_ = 0;
    const DrinkRecipe* lastRecipe_ = nullptr;
};
