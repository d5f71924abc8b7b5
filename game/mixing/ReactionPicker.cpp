#include "game/mixing/ReactionPicker.h"

#include "engine/core/Random.h"
#include "engine/dialogue/DialogueDatabase.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/mixing/MixingConfig.h"

#include <algorithm>

static const db::Recipe* recipeOf(const db::ReactionLine& line) {
    return dynamic_cast<const db::Recipe*>(line.reaction().recipe());
}

std::vector<const db::ReactionLine*> FittingReactions(const std::vector<db::ReactionLine*>& lines,
                                                      const TastedDrink& drink, int repeats) {
    const auto select = [&](auto fits) {
        std::vector<const db::ReactionLine*> selected;
        for (const db::ReactionLine* line : lines)
            if (line->reaction().whilePouring() == drink.IsPouring && fits(*line)) selected.push_back(line);
        return selected;
    };
    if (drink.IsPouring) return select([](const auto&) { return true; });

    const auto isForAnyDrink = [](const db::ReactionLine& line) { return !recipeOf(line); };
    const auto isForThisDrink = [&](const db::ReactionLine& line) {
        const db::Recipe* recipe = recipeOf(line);
        return recipe && drink.Recipe && drink.Recipe->MatchesObject(*recipe);
    };
    auto fitting = drink.Recipe ? select(isForThisDrink) : select(isForAnyDrink);
    if (drink.Recipe && fitting.empty()) fitting = select(isForAnyDrink);

    std::erase_if(fitting, [&](const db::ReactionLine* line) {
        const auto& rule = line->reaction();
        return drink.FinishedPortions < rule.minPortions() || drink.FinishedPortions > rule.maxPortions() ||
               (drink.BaseMatchesOrder && rule.notWithMatchingBase()) || repeats < rule.minRepeats();
    });
    return fitting;
}

const db::ReactionLine* ReactionPicker::PickReaction(const TastedDrink& served) {
    TastedDrink drink = served;
    drink.FinishedPortions = std::clamp(drink.FinishedPortions, 0, MixingConfig::instance().PortionsPerDrink);
    const bool isSame = drink.FinishedPortions == lastPortions_ && drink.Recipe == lastRecipe_;
    repeats_ = isSame ? repeats_ + 1 : 0;
    if (!drink.IsPouring) {
        lastPortions_ = drink.FinishedPortions;
        lastRecipe_ = drink.Recipe;
    }
    const auto lines = FittingReactions(DialogueDatabase::instance().all<db::ReactionLine>(), drink, repeats_);
    return lines.empty() ? nullptr : lines[size_t(Random::range(0, int(lines.size())))];
}
