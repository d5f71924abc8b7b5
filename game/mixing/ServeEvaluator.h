#pragma once

#include "game/mixing/ServedDrink.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/MenuSignals.h"
#include "game/signals/MixingSignals.h"

class IAchievementService;
class IArticyCollectionService;
class IDrinkMixingService;
class IDrinkRecipeService;
class IReactionPicker;
class ISaveService;

// Judges the drink when the player serves it: the guest takes it, or says why not.
class ServeEvaluator {
  public:
    ServeEvaluator(IDrinkMixingService& mix, IReactionPicker& reactions, IArticyCollectionService& collection,
                   IDrinkRecipeService& recipes, ISaveService& saves, sig::ServedDrinkSignal& servedDrink,
                   sig::ServeGlassSignal& serveGlass, sig::DialogueLineSignal& line,
                   sig::AchievementSignal& achievement, IAchievementService& achievements)
        : mix_(mix), reactions_(reactions), collection_(collection), recipes_(recipes), saves_(saves),
          servedDrink_(servedDrink), serveGlass_(serveGlass), line_(line), achievement_(achievement),
          achievements_(achievements) {}

    void Serve();

  private:
    void refuse(const DrinkRecipe* recipe, bool baseMatches);
    void accept(const DrinkRecipe& recipe, bool baseMatches);

    IDrinkMixingService& mix_;
    IReactionPicker& reactions_;
    IArticyCollectionService& collection_;
    IDrinkRecipeService& recipes_;
    ISaveService& saves_;
    sig::ServedDrinkSignal& servedDrink_;
    sig::ServeGlassSignal& serveGlass_;
    sig::DialogueLineSignal& line_;
    sig::AchievementSignal& achievement_;
    IAchievementService& achievements_;
};
