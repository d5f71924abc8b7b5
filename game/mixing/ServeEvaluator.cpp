#include "game/mixing/ServeEvaluator.h"

#include "game/achievements/IAchievementService.h"
#include "game/config/GameConfig.h"
#include "game/dialogue_db/StoryVariables.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/mixing/DrinkMatching.h"
#include "game/mixing/IDrinkMixingService.h"
#include "game/mixing/ReactionPicker.h"
#include "game/persistence/ISaveService.h"
#include "game/things/IArticyCollectionService.h"
#include "game/things/IngredientCategoryMap.h"
#include "game/things/records/ArticyObjectRecord.h"
#include "game/things/records/DrinkRecipe.h"
#include "game/things/records/MixingItemRecord.h"

namespace {

bool contains(const auto& list, const auto& value) { return std::ranges::find(list, value) != list.end(); }

bool hasTaste(const std::vector<IngredientCategory>& tastes, db::ArticyIngredientCategory wanted) {
    const auto category = IngredientCategoryMap::FromArticy(wanted);
    return category && contains(tastes, *category);
}

ItemKind baseOf(const IDrinkMixingService& mix) { return mix.BaseItem() ? mix.BaseItem()->ItemKind : ItemKind{}; }

bool meets(const IDrinkMixingService& mix, const db::Request& request) {
    const auto& wish = request.request();
    const bool anySide = wish.sideTaste() == db::ArticyIngredientCategory::None;
    const bool anyBase = wish.baseKind() == ItemKind::AnyKind;
    return hasTaste(mix.GetMainCategories(), wish.mainTaste()) &&
           (anySide || hasTaste(mix.GetAllCategories(), wish.sideTaste())) &&
           (anyBase || wish.baseKind() == baseOf(mix));
}

// Adds a thing the player has not found before; whether the count has grown.
template <class TRecord> bool discover(std::vector<uint64_t>& discovered, const TRecord& record) {
    if (record.TextVariant != 0 || contains(discovered, record.Id)) return false;
    discovered.push_back(record.Id);
    return true;
}

}

DrinkVerdict JudgeDrink(const IDrinkMixingService& mix, bool isOrdered, const std::vector<db::Request*>& requests,
                        std::span<const DrinkRecipe> recipes) {
    DrinkVerdict verdict{.Recipe = FindMatchingRecipe(mix, recipes), .BaseMatches = isOrdered};
    for (int i = 0; !isOrdered && i < int(requests.size()); ++i) {
        const db::Request& request = *requests[size_t(i)];
        verdict.BaseMatches |= request.request().baseKind() == baseOf(mix);
        if (!verdict.Request && meets(mix, request)) verdict.Request = i;
    }
    verdict.IsTaken = verdict.Recipe && !mix.IsPouring && (isOrdered || verdict.Request);
    return verdict;
}

void ServeEvaluator::Serve() {
    const auto requests = RequestsOf(collection_.SelectedGroup());
    const DrinkVerdict verdict = JudgeDrink(mix_, collection_.RequestActive, requests, recipes_.GetAll());
    verdict.IsTaken ? accept(verdict) : refuse(verdict);
}

void ServeEvaluator::accept(const DrinkVerdict& verdict) {
    const DrinkRecipe& recipe = *verdict.Recipe;
    const MixingItemRecord* base = mix_.BaseItem();
    collection_.ServedDrinkKey = recipe.CatalogueKey; // the inn shows it
    if (std::exchange(collection_.RequestActive, false)) {
        Log::info("a drink was ordered, so it answers no request");
        servedDrink_.Fire({mix_.GetMainCategories(), mix_.GetSideCategories(), &recipe, base});
    } else {
        answered_.Fire(*verdict.Request);
    }
    achievement_.Fire(AchievementId::DrinkServed);
    GameStateRecord& game = saves_.GameState();
    if (discover(game.DiscoveredRecipes, recipe))
        achievements_.SetDiscoveredRecipeCount(int(game.DiscoveredRecipes.size()));
    if (base) achievement_.Fire(AchievementId::ServedWithBase);
    if (base && verdict.BaseMatches && discover(game.DiscoveredBaseItems, *base))
        achievements_.SetDiscoveredBaseItemCount(int(game.DiscoveredBaseItems.size()));
    serveGlass_.Fire();
}

void ServeEvaluator::refuse(const DrinkVerdict& verdict) {
    if (verdict.Recipe && !collection_.RequestActive) mix_.Changes.Flush();
    const db::ReactionLine* line = reactions_.PickReaction({.FinishedPortions = mix_.FinishedPortions(),
                                                            .Recipe = verdict.Recipe,
                                                            .BaseMatchesOrder = verdict.BaseMatches,
                                                            .IsPouring = mix_.IsPouring,
                                                            .Guest = visitor_.HasValue() ? visitor_->Id() : "",
                                                            .Rumor = collection_.SelectedGroup(),
                                                            .BaseItem = mix_.BaseItem()});
    if (!line) return;
    const std::string& key = line->technicalName();
    const db::Character* speaker = SpeakerOf(*line);
    line_.Fire({.SpeakerKey = speaker ? speaker->guest().key() : std::string(kReservedSpeakerId),
                .TextKey = key,
                .ObjectId = line->id(),
                .Text = key,
                .TypingSpeed = GameConfig::instance().TypewriterBaseSpeed * saves_.Settings().TypingPace(),
                .SkipNarrationPopup = true});
}

// ---- What the story hears of it ----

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
