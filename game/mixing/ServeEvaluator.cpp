#include "game/mixing/ServeEvaluator.h"

#include "game/achievements/IAchievementService.h"
#include "game/config/GameConfig.h"
#include "game/dialogue/IArticyCollectionService.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/mixing/DrinkMatching.h"
#include "game/mixing/IDrinkMixingService.h"
#include "game/mixing/ReactionPicker.h"
#include "game/persistence/ISaveService.h"

// Adds a thing the player has not found before; whether the count has grown.
template <class TRecord> static bool discover(std::vector<uint64_t>& discovered, const TRecord& record) {
    if (record.TextVariant != 0 || std::ranges::find(discovered, record.Id) != discovered.end()) return false;
    discovered.push_back(record.Id);
    return true;
}

void ServeEvaluator::Serve() {
    const DrinkRecipe* recipe = FindMatchingRecipe(mix_, recipes_.GetAll());
    const bool isOrdered = collection_.RequestActive;
    const auto requests = RequestsOf(collection_.SelectedGroup());
    const bool baseMatches = isOrdered || HasRequestedBase(mix_, requests);
    if (!recipe || mix_.IsPouring) return refuse(recipe, baseMatches);

    const auto isMet = [this](const db::Request* request) { return MeetsRequest(mix_, *request); };
    if (!isOrdered && std::ranges::none_of(requests, isMet)) return refuse(recipe, baseMatches);
    accept(*recipe, baseMatches);
}

void ServeEvaluator::accept(const DrinkRecipe& recipe, bool baseMatches) {
    const MixingItemRecord* base = mix_.BaseItem();
    if (collection_.RequestActive)
        servedDrink_.Fire({mix_.GetMainCategories(), mix_.GetSideCategories(), &recipe, base});
    achievement_.Fire(AchievementId::DrinkServed);
    GameStateRecord& game = saves_.GameState();
    if (discover(game.DiscoveredRecipes, recipe))
        achievements_.SetDiscoveredRecipeCount(int(game.DiscoveredRecipes.size()));
    if (base) achievement_.Fire(AchievementId::ServedWithBase);
    if (base && baseMatches && discover(game.DiscoveredBaseItems, *base))
        achievements_.SetDiscoveredBaseItemCount(int(game.DiscoveredBaseItems.size()));
    serveGlass_.Fire();
}

void ServeEvaluator::refuse(const DrinkRecipe* recipe, bool baseMatches) {
    if (recipe && !collection_.RequestActive) mix_.Changes.Flush();
    const db::ReactionLine* line =
        reactions_.PickReaction({mix_.FinishedPortions(), recipe, baseMatches, mix_.IsPouring});
    if (!line) return;
    const std::string& key = line->technicalName();
    line_.Fire({.SpeakerKey = std::string(kReservedSpeakerId),
                .TextKey = key,
                .ObjectId = line->id(),
                .Text = key,
                .TypingSpeed = GameConfig::instance().TypewriterBaseSpeed * saves_.Settings().TypingPace(),
                .SkipNarrationPopup = true});
}
