#pragma once

#include "framework/SharedValue.h"
#include "game/evening/ISceneCharacter.h"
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
struct DrinkVerdict;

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
