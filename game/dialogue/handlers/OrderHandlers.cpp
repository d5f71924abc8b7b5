/*
 * Carries a drink from the order to its effect on the evening's outcome. An order is written into
 * the collection service and fired as one wish or as up to two from the selected rumor. When the
 * story reaches the resolution, the held request is found and the story is sent to its
 * continuation; on coming back to the same node, the request is counted, the score raised and the
 * outcome worked out again. The saved ResumeNodeId tells the two visits apart.
 */
#include "game/dialogue/handlers/OrderHandlers.h"

#include "engine/audio/Audio.h"
#include "engine/core/Log.h"
#include "game/config/GameConfig.h"
#include "game/config/SoundBank.h"
#include "game/dialogue/handlers/StoryReferences.h"
#include "game/dialogue_db/StoryVariables.h"
#include "game/persistence/ISaveService.h"
#include "game/persistence/records/GameStateRecord.h"
#include "game/things/IArticyCollectionService.h"
#include "game/things/IngredientCategoryMap.h"
#include "game/things/records/DrinkRecipe.h"
#include "game/things/records/MixingItemRecord.h"
#include "game/things/records/RumorGroupRecord.h"
#include "game/things/texts/RecordTexts.h"

#include <cmath>

namespace {

// `Feature` is a drink order's or a request's: both name tastes in the same words.
template <class Feature> DrinkOrder tastesOf(const Feature& wish) {
    // An unknown main taste becomes the category with value zero, since an order must have one.
    // The side taste may stay empty.
    return {.MainCategory = IngredientCategoryMap::FromArticy(wish.mainTaste()).value_or(IngredientCategory{}),
            .SideCategory = IngredientCategoryMap::FromArticy(wish.sideTaste())};
}

template <class TRecord, class TKey>
const TRecord* findRecord(std::span<const TRecord> records, TKey key, const auto& wanted) {
    // The result points into the caller's records, so it is good only while these stay in place.
    // Null means not found.
    const auto found = std::ranges::find(records, wanted, key);
    return found == records.end() ? nullptr : &*found;
}

float pointsOf(bool isImportant) {
    const GameConfig& config = GameConfig::instance();
    return float(isImportant ? config.FlaggedRequestPoints : config.RequestPoints);
}

}

void DrinkOrderHandler::Handle(db::DrinkOrder& node) {
    const auto& order = node.order();
    const db::RumorGroup* group = collection_.SelectedGroup();
    // Checked before anything is changed or fired; it also makes the dereference of group below
    // valid.
    if (!order.singleOrder() && !group)
        throw InvalidOperation(node.technicalName() + " asks for what a rumor wants, but the story is about none");
    // Clears what an earlier order left. An order by rumor sets none of these again, so
    // RequestActive stays false for it.
    collection_.RequestActive = false;
    collection_.RequestedRecipe = nullptr;
    collection_.RequestedMixingItem = nullptr;
    hold_.Fire(Hold::ForGame);
    stateKind_.Fire(StateKind::DrinkOrder);
    hints_.Fire("order");
    order.singleOrder() ? orderOne(node) : orderByRumor(*group);
    // Drops the sound state that a LoopSound node may have saved.
    saves_.GameState().SoundParameterValue = -1;
    Audio::setParam(SoundBank::instance().DialogueParameterName, float(order.soundState()));
}

void DrinkOrderHandler::orderOne(const db::DrinkOrder& node) {
    const auto& order = node.order();
    collection_.RequestActive = true;
    hints_.Fire("order-of-one"); // unlike a choice of two
    DrinkOrder wish = tastesOf(order);
    wish.Kind = ItemKind(order.wantedVessel());
    // The cast gives null for another type or for nothing wanted, so a wish may name a recipe, a
    // mixing item or only tastes. A key that is not in the records leaves null as well.
    if (const auto* recipe = dynamic_cast<const db::Recipe*>(order.wanted()))
        collection_.RequestedRecipe = wish.Recipe =
            findRecord(recipes_.GetAll(), &DrinkRecipe::CatalogueKey, recipe->drink().catalogueKey());
    if (const auto* item = dynamic_cast<const db::MixingItem*>(order.wanted()))
        collection_.RequestedMixingItem = wish.MixingItem =
            findRecord(mixingItems_.GetAll(), &MixingItemRecord::ItemKey, item->mixingItem().key());
    collection_.RequestedCategories = RequestedTaste{wish.MainCategory, wish.SideCategory};
    orders_.Fire(wish, {});
}

void DrinkOrderHandler::orderByRumor(const db::RumorGroup& group) {
    std::array<std::optional<DrinkOrder>, 2> wishes;
    const ObjectList& requests = group.rumorGroup().requests();
    // With three requests only the first two become wishes; with one, the second wish stays empty.
    for (size_t i = 0; i < std::min(requests.size(), wishes.size()); ++i) {
        const auto& request = required<db::Request>(requests[i], group).request();
        wishes[i] = tastesOf(request);
        wishes[i]->Kind = ItemKind(request.baseKind());
    }
    orders_.Fire(wishes[0], wishes[1]);
}

void RequestResolutionHandler::Handle(db::RequestResolution& node) {
    const db::RumorGroup& group = required<db::RumorGroup>(node.outcome().group(), node);
    db::Request* served = nullptr;
    for (DatabaseObject* listed : group.rumorGroup().requests()) {
        auto* request = dynamic_cast<db::Request*>(listed);
        // The first held request in the rumor's own order wins.
        if (!served && request && collection_.IsHeldCandidate(*request)) served = request;
    }
    GameStateRecord& game = saves_.GameState();
    // On the first visit to node 7 ResumeNodeId is something else and is set to 7 below; on the
    // second it is 7 and goes back to 0. It is cleared before the check for a served request, so a
    // failed second visit leaves no mark.
    const bool isSecondVisit = game.ResumeNodeId == node.id();
    if (isSecondVisit) game.ResumeNodeId = 0;
    if (!served) return Log::error("no request of " + group.technicalName() + " was served");
    if (isSecondVisit) return resolve(group, *served);

    game.MarkEntryFlag(group.id());
    // Has to be saved before the story is sent off, or its return would count as a first visit.
    // The request stays held meanwhile, because the second visit finds it by that; resolve lets go
    // of it.
    game.ResumeNodeId = node.id();
    collection_.ClearSelection();
    told_.Fire(served->id());
    startObject_.Fire(served->request().continuation());
}

void RequestResolutionHandler::resolve(const db::RumorGroup& group, db::Request& request) {
    GameStateRecord& game = saves_.GameState();
    collection_.RemoveHeldCandidate(request);
    // Each id is listed once, as updateOutcome adds possible points for every id in the list.
    if (std::ranges::find(game.ResolvedCandidateIds, request.id()) == game.ResolvedCandidateIds.end())
        game.ResolvedCandidateIds.push_back(request.id());

    float points = pointsOf(group.rumorGroup().important());
    if (request.request().countsMore()) points *= GameConfig::instance().RequestPointsFactor;
    auto& evening = db::StoryVariables::Default()->Evening();
    // The score is whole: 5 points with a factor of 1.5 make 7.5 and add 8. By default halves go
    // to the even number, so 2.5 would add 2.
    evening.SetRequestScore(evening.RequestScore() + int32_t(std::nearbyint(points)));
    // Needs both the new id and the new score, so it comes after them.
    updateOutcome();
    if (collection_.IsCompleted(group.id())) announce(group); // else once the board has asked for it
}

void RequestResolutionHandler::announce(const db::RumorGroup& group) {
    if (const RumorGroupRecord* rumor = rumors_.GetById(group.id())) notice_.Fire(texts_.NameOf(*rumor));
}

// How much of what was possible so far the player's answers have brought.
void RequestResolutionHandler::updateOutcome() {
    const GameConfig& config = GameConfig::instance();
    float possible = 0;
    int32_t position = 0;
    for (const uint64_t id : saves_.GameState().ResolvedCandidateIds) {
        // Positions count from 1, in the order in which requests were resolved.
        ++position;
        const auto groups = rumors_.GetAll();
        const auto group = std::ranges::find_if(groups, [&](const RumorGroupRecord& one) {
            return std::ranges::find(one.CandidateIds, id) != one.CandidateIds.end();
        });
        // The outcome then stays as it was, though the score has already been raised.
        if (group == groups.end()) return Log::error("request " + std::to_string(id) + " belongs to no rumor");
        const bool countsOnce = std::ranges::any_of(
            config.PointRules, [&](const PointRule& rule) { return rule.Kind == 1 && rule.Position == position; });
        // The raised points are taken as possible unless a rule of kind 1 names the position. With
        // 2 points, a factor of 2 and a rule for position 1, three requests make 2 + 4 + 4 = 10.
        possible += pointsOf(group->GroupFlag) * (countsOnce ? 1 : config.RequestPointsFactor);
    }
    auto& evening = db::StoryVariables::Default()->Evening();
    const float ratio = float(evening.RequestScore()) / possible;
    // 0 is the best outcome and 2 the poorest, and a ratio equal to a threshold falls to the
    // poorer side. A score of 7 out of 10 with thresholds 0.5 and 0.8 gives 1.
    evening.SetOutcome(ratio <= config.RatingThresholdLow ? 2 : ratio <= config.RatingThresholdHigh ? 1 : 0);
}
