#pragma once

#include "framework/SharedValue.h"
#include "game/evening/ISceneCharacter.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/MenuSignals.h"
#include "game/signals/MixingSignals.h"

#include <optional>
#include <span>
#include <vector>

class IAchievementService;
class IArticyCollectionService;
class IArticyObjectRecordService;
class IDrinkMixingService;
class IDrinkRecipeService;
class IReactionPicker;
class ISaveService;
struct DrinkRecipe;
struct MixingItemRecord;
struct RequestedTaste;

// What becomes of a drink that is served. Whoever has ordered a certain one takes any that has a name, and says then
// whether it was the right one; else it has to answer a request.
struct DrinkVerdict {
    const DrinkRecipe* Recipe = nullptr; // null when it has no name
    std::optional<int> Request = {};     // which one it answers, the first if several; not when one was ordered
    bool BaseMatches = false;
    bool IsTaken = false;
};
DrinkVerdict JudgeDrink(const IDrinkMixingService& mix, bool isOrdered, const std::vector<db::Request*>& requests,
                        std::span<const DrinkRecipe> recipes);

// A drink that was ordered and has been accepted.
struct ServedDrink {
    std::vector<IngredientCategory> MainCategories, SideCategories;
    const DrinkRecipe* Recipe = nullptr;
    const MixingItemRecord* BaseItem = nullptr; // null when there is none
};

namespace sig {
struct ServedDrinkSignal : Signal<ServedDrink> {};
}

// Judges the drink when the player serves it: the guest takes it, or says why not.
class ServeEvaluator {
  public:
    ServeEvaluator(IDrinkMixingService& mix, IReactionPicker& reactions, IArticyCollectionService& collection,
                   IDrinkRecipeService& recipes, ISaveService& saves, SharedValue<ISceneCharacter>& visitor,
                   sig::ServedDrinkSignal& servedDrink, sig::ReactionChosenSignal& answered,
                   sig::ServeGlassSignal& serveGlass, sig::DialogueLineSignal& line,
                   sig::AchievementSignal& achievement, IAchievementService& achievements)
        : mix_(mix), reactions_(reactions), collection_(collection), recipes_(recipes), saves_(saves),
          visitor_(visitor), servedDrink_(servedDrink), answered_(answered), serveGlass_(serveGlass), line_(line),
          achievement_(achievement), achievements_(achievements) {}

    void Serve();

  private:
    void accept(const DrinkVerdict& verdict);
    void refuse(const DrinkVerdict& verdict);

    IDrinkMixingService& mix_;
    IReactionPicker& reactions_;
    IArticyCollectionService& collection_;
    IDrinkRecipeService& recipes_;
    ISaveService& saves_;
    SharedValue<ISceneCharacter>& visitor_;
    sig::ServedDrinkSignal& servedDrink_;
    sig::ReactionChosenSignal& answered_;
    sig::ServeGlassSignal& serveGlass_;
    sig::DialogueLineSignal& line_;
    sig::AchievementSignal& achievement_;
    IAchievementService& achievements_;
};

// ---- What the story hears of a drink that was taken ----

// What a guest has ordered. Where more than one thing is named, the last of them is what counts.
struct OrderedDrink {
    const RequestedTaste* Taste = nullptr;
    const DrinkRecipe* Recipe = nullptr;
    const MixingItemRecord* Item = nullptr;
};
bool IsWhatWasOrdered(const ServedDrink& served, const OrderedDrink& order);

// Tells the story whether the guest got what they ordered, and counts how often they got what they like.
void checkOrder(sig::ServedDrinkSignal& served, IArticyCollectionService& collection,
                IArticyObjectRecordService& characters, SharedValue<ISceneCharacter>& visitor,
                sig::AchievementSignal& achievement);

// The drink was the player's answer to a rumor: which of its requests comes back on a later evening.
void chooseCandidate(sig::ReactionChosenSignal& chosen, ISaveService& saves, IArticyCollectionService& collection);
