#include "game/mixing/MixingOperations.h"

#include "game/dialogue_db/StoryVariables.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/mixing/DrinkMatching.h"
#include "game/persistence/ISaveService.h"
#include "game/things/IArticyCollectionService.h"
#include "game/things/records/ArticyObjectRecord.h"
#include "game/things/records/DrinkRecipe.h"
#include "game/things/records/MixingItemRecord.h"

static bool contains(const auto& list, const auto& value) { return std::ranges::find(list, value) != list.end(); }

bool IsWhatWasOrdered(const ServedDrink& served, const OrderedDrink& order) {
    if (order.Item) return served.BaseItem && served.BaseItem->Id == order.Item->Id;
    if (order.Recipe) return served.Recipe->Id == order.Recipe->Id;
    if (!order.Taste || !contains(served.MainCategories, order.Taste->Main)) return false;
    return !order.Taste->Side || contains(served.SideCategories, *order.Taste->Side);
}

void checkOrder(sig::ServedDrinkSignal& served, IArticyCollectionService& collection,
                IArticyObjectRecordService& characters, SharedValue<ISceneCharacter>& visitor,
                sig::AchievementSignal& achievement) {
    if (!visitor.HasValue()) return;
    const auto& drink = served.GetLastArgument<ServedDrink>();
    const auto& taste = collection.RequestedCategories;
    const bool isMet = IsWhatWasOrdered(
        drink, {taste ? &*taste : nullptr, collection.RequestedRecipe, collection.RequestedMixingItem});
    auto& variables = *db::StoryVariables::Default();
    variables.Serving().SetOrderMatched(isMet);
    if (!isMet) achievement.Fire(AchievementId::OrderMissed);

    const ArticyObjectRecord* guest = characters.Find(visitor->Id());
    if (!guest) return Log::error("the story has no character " + visitor->Id());
    const std::string counter = guest->VariableName + std::string(db::kFavouriteSuffix);
    if (guest->IsHidden || !variables.has(counter) || !contains(drink.SideCategories, guest->PrimaryCategory)) return;
    variables.set(counter, variables.get(counter).toInt() + 1);
}

void chooseCandidate(sig::ReactionChosenSignal& chosen, ISaveService& saves, IArticyCollectionService& collection) {
    const auto requests = RequestsOf(collection.SelectedGroup());
    if (requests.empty()) return Log::error("a drink answers a request, but the story is about none");
    const int index = std::clamp(chosen.GetLastArgument<int>(), 0, int(requests.size()) - 1);
    db::StoryVariables::Default()->Evening().SetChosenRequest(index);

    const bool isAnswered = std::ranges::any_of(requests, [&](const db::Request* one) {
        return collection.IsHeldCandidate(*one) || contains(saves.GameState().ResolvedCandidateIds, one->id());
    });
    if (!isAnswered) collection.AddHeldCandidate(*requests[size_t(index)]);
}

void PutEverythingDown(SharedList<IInteractable>& things) {
    const std::vector<std::shared_ptr<IInteractable>> all(things.begin(), things.end()); // the list may change
    for (const auto& thing : all) {
        if (!thing->IsHeld()) continue;
        thing->PutDown();
        if (thing->IsFocused()) thing->SetFocused(true); // its taste is shown again
    }
}
