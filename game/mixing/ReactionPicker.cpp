#include "game/mixing/ReactionPicker.h"

#include "engine/core/Random.h"
#include "engine/dialogue/DialogueDatabase.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/mixing/MixingConfig.h"
#include "game/things/records/MixingItemRecord.h"

#include <algorithm>
#include <functional>

static const db::Recipe* recipeOf(const db::ReactionLine& line) {
    return dynamic_cast<const db::Recipe*>(line.reaction().recipe());
}

template <class T> static const T* attachedTo(const db::ReactionLine& line) {
    for (const DatabaseObject* thing : line.attachments())
        if (const auto* found = dynamic_cast<const T*>(thing)) return found;
    return nullptr;
}

static bool isPresent(const db::ReactionLine& line, const TastedDrink& drink) {
    return std::ranges::all_of(line.attachments(), [&](const DatabaseObject* thing) {
        const auto* guest = dynamic_cast<const db::Character*>(thing);
        return guest ? guest->guest().key() == drink.Guest
                     : thing == drink.Rumor || (drink.BaseItem && thing->id() == drink.BaseItem->Id);
    });
}

const db::Character* SpeakerOf(const db::ReactionLine& line) { return attachedTo<db::Character>(line); }

std::vector<const db::ReactionLine*> FittingReactions(const std::vector<db::ReactionLine*>& lines,
                                                      const TastedDrink& drink, int repeats) {
    const auto select = [&](auto fits) {
        std::vector<const db::ReactionLine*> selected;
        for (const db::ReactionLine* line : lines)
            if (line->reaction().whilePouring() == drink.IsPouring && isPresent(*line, drink) && fits(*line))
                selected.push_back(line);
        return selected;
    };
    if (drink.IsPouring) return select([](const auto&) { return true; });

    const auto isAboutRumor = [](const db::ReactionLine& line) { return attachedTo<db::RumorGroup>(line) != nullptr; };
    const auto isForAnyDrink = [&](const db::ReactionLine& line) { return !recipeOf(line) && !isAboutRumor(line); };
    const auto isForThisDrink = [&](const db::ReactionLine& line) {
        const db::Recipe* recipe = recipeOf(line);
        return recipe ? drink.Recipe->MatchesObject(*recipe) : isAboutRumor(line);
    };
    auto fitting = drink.Recipe ? select(isForThisDrink) : select(isForAnyDrink);
    if (drink.Recipe && fitting.empty()) fitting = select(isForAnyDrink);

    std::erase_if(fitting, [&](const db::ReactionLine* line) {
        const auto& rule = line->reaction();
        return drink.FinishedPortions < rule.minPortions() || drink.FinishedPortions > rule.maxPortions() ||
               (drink.BaseMatchesOrder && rule.notWithMatchingBase()) || repeats < rule.minRepeats();
    });

    // First the guest says what is missing; the house only joins in when nothing has been done about it.
    const auto isHelp = [](const db::ReactionLine* line) { return !line->attachments().empty(); };
    if (repeats == 0 && std::ranges::any_of(fitting, isHelp)) std::erase_if(fitting, std::not_fn(isHelp));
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
