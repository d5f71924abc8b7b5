#include "game/mixing/DrinkMatching.h"

#include "game/dialogue/IngredientCategoryMap.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/mixing/IDrinkMixingService.h"

namespace {

bool contains(const std::vector<IngredientCategory>& tastes, db::ArticyIngredientCategory wanted) {
    const auto category = IngredientCategoryMap::FromArticy(wanted);
    return category && std::ranges::find(tastes, *category) != tastes.end();
}

ItemKind baseOf(const IDrinkMixingService& mix) { return mix.BaseItem() ? mix.BaseItem()->ItemKind : ItemKind{}; }

}

const DrinkRecipe* FindMatchingRecipe(const IDrinkMixingService& mix, std::span<const DrinkRecipe> recipes) {
    const auto found = std::ranges::find(recipes, mix.GetClampedProfile(), &DrinkRecipe::Profile);
    return found == recipes.end() ? nullptr : &*found;
}

std::vector<db::Request*> RequestsOf(const db::RumorGroup* group) {
    std::vector<db::Request*> requests;
    if (!group) return requests;
    for (DatabaseObject* object : group->rumorGroup().requests())
        if (auto* request = dynamic_cast<db::Request*>(object)) requests.push_back(request);
    return requests;
}

bool MeetsRequest(const IDrinkMixingService& mix, const db::Request& request) {
    const auto& wish = request.request();
    const bool anySide = wish.sideTaste() == db::ArticyIngredientCategory::None;
    const bool anyBase = wish.baseKind() == ItemKind::AnyKind;
    return contains(mix.GetMainCategories(), wish.mainTaste()) &&
           (anySide || contains(mix.GetAllCategories(), wish.sideTaste())) &&
           (anyBase || wish.baseKind() == baseOf(mix));
}

bool HasRequestedBase(const IDrinkMixingService& mix, const std::vector<db::Request*>& requests) {
    return std::ranges::any_of(requests,
                               [&](const db::Request* one) { return one->request().baseKind() == baseOf(mix); });
}
