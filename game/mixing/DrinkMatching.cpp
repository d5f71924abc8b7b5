#include "game/mixing/DrinkMatching.h"

#include "game/dialogue_db/TemplateObjects.h"
#include "game/mixing/IDrinkMixingService.h"
#include "game/things/IngredientCategoryMap.h"

namespace {

bool contains(const std::vector<IngredientCategory>& tastes, db::ArticyIngredientCategory wanted) {
    const auto category = IngredientCategoryMap::FromArticy(wanted);
    return category && std::ranges::find(tastes, *category) != tastes.end();
}

ItemKind baseOf(const IDrinkMixingService& mix) { return mix.BaseItem() ? mix.BaseItem()->ItemKind : ItemKind{}; }

bool meets(const IDrinkMixingService& mix, const db::Request& request) {
    const auto& wish = request.request();
    const bool anySide = wish.sideTaste() == db::ArticyIngredientCategory::None;
    const bool anyBase = wish.baseKind() == ItemKind::AnyKind;
    return contains(mix.GetMainCategories(), wish.mainTaste()) &&
           (anySide || contains(mix.GetAllCategories(), wish.sideTaste())) &&
           (anyBase || wish.baseKind() == baseOf(mix));
}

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
