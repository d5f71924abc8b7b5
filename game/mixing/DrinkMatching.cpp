/*
 * Compares recipes with the clamped taste, so five units of a category match a recipe that has
 * three, and picks the requests out of a rumor group.
 */
#include "game/mixing/DrinkMatching.h"

#include "game/dialogue_db/TemplateObjects.h"
#include "game/mixing/IDrinkMixingService.h"

const DrinkRecipe* FindMatchingRecipe(const IDrinkMixingService& mix, std::span<const DrinkRecipe> recipes) {
    const auto found = std::ranges::find(recipes, mix.GetClampedProfile(), &DrinkRecipe::Profile);
    // Points into the caller's recipes and lasts only as long as they do.
    return found == recipes.end() ? nullptr : &*found;
}

std::vector<db::Request*> RequestsOf(const db::RumorGroup* group) {
    std::vector<db::Request*> requests;
    if (!group) return requests;
    for (DatabaseObject* object : group->rumorGroup().requests())
        if (auto* request = dynamic_cast<db::Request*>(object)) requests.push_back(request);
    return requests;
}
