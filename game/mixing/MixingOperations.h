#pragma once

#include "framework/CallOperation.h"
#include "framework/SharedValue.h"
#include "game/evening/ISceneCharacter.h"
#include "game/mixing/IInteractable.h"
#include "game/mixing/ServedDrink.h"
#include "game/signals/MenuSignals.h"
#include "game/signals/MixingSignals.h"

class IArticyCollectionService;
class IArticyObjectRecordService;
class ISaveService;
struct RequestedTaste;

// Steps of the mixing table's rules.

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
using OrderCheckCommand = CallOperation<checkOrder>;

// The drink was the player's answer to a rumor: which of its requests comes back on a later evening.
void chooseCandidate(sig::ReactionChosenSignal& chosen, ISaveService& saves, IArticyCollectionService& collection);
using CandidateChoiceCommand = CallOperation<chooseCandidate>;

void PutEverythingDown(SharedList<IInteractable>& things);
