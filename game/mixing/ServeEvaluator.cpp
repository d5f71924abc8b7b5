#include "game/mixing/ServeEvaluator.h"

#include "game/achievements/IAchievementService.h"
#include "game/config/GameConfig.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/mixing/DrinkMatching.h"
#include "game/mixing/IDrinkMixingService.h"
#include "game/mixing/ReactionPicker.h"
#include "game/persistence/ISaveService.h"
#include "game/things/IArticyCollectionService.h"

// Adds a thing the player has not found before; whether the count has grown.
template <class TRecord> static bool discover(std::vector<uint64_t>& discovered, const TRecord& record) {
    if (record.TextVariant != 0 || std::ranges::find(discovered, record.Id) != discovered.end()) return false;
    discovered.push_back(record.Id);
    return true;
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
    if (std::exchange(collection_.RequestActive, false))
        servedDrink_.Fire({mix_.GetMainCategories(), mix_.GetSideCategories(), &recipe, base});
    else
        answered_.Fire(*verdict.Request);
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
