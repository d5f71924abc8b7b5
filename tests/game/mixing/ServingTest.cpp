#include "engine/dialogue/DialogueDatabase.h"
#include "game/dialogue/IArticyCollectionService.h"
#include "game/dialogue/records/RecordServices.h"
#include "game/mixing/DrinkMatching.h"
#include "game/mixing/DrinkMixingService.h"
#include "game/mixing/MixingOperations.h"
#include "game/mixing/ReactionPicker.h"
#include "tests/game/dialogue/DialogueTest.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using enum IngredientCategory;

TEST(OrderCheck, TheLastThingNamedCounts) {
    const DrinkRecipe wanted{.Id = 1}, other{.Id = 2};
    const MixingItemRecord pebble{.Id = 3}, feather{.Id = 4};
    const RequestedTaste honey{Honey}, honeyAndSmoke{Honey, Smoke}, smoke{Smoke};
    const ServedDrink drink{{Honey}, {Honey, Smoke}, &wanted, &pebble};
    ServedDrink plain = drink;
    plain.BaseItem = nullptr;
    const struct {
        ServedDrink served;
        OrderedDrink order;
        bool isMet;
    } cases[] = {
        {drink, {&honey}, true},
        {drink, {&honeyAndSmoke}, true},
        {drink, {&smoke}, false}, // only at its side
        {drink, {&smoke, &wanted}, true},
        {drink, {&honey, &other}, false},
        {drink, {&smoke, &other, &pebble}, true},
        {drink, {&honey, &wanted, &feather}, false},
        {plain, {&honey, &wanted, &pebble}, false},
        {drink, {}, false},
    };
    int number = 0;
    for (const auto& one : cases) EXPECT_EQ(IsWhatWasOrdered(one.served, one.order), one.isMet) << "case " << number++;
}

using RequestTest = DialogueTest;

TEST_F(RequestTest, IsMetByTasteAndByWhatStandsUnderTheDrink) {
    const auto& anyBase = object<db::Request>("Request_ToBeStrict");  // mostly thorn
    const auto& onPebble = object<db::Request>("Request_ToWaitWith"); // mostly smoke
    const MixingItemRecord pebble{.ItemKind = ItemKind::Pebble}, feather{.ItemKind = ItemKind::Feather};
    const struct {
        IngredientCategory main, side;
        const MixingItemRecord* base;
        const db::Request& request;
        bool isMet;
    } cases[] = {
        {Thorn, Honey, nullptr, anyBase, true},    {Thorn, Honey, &feather, anyBase, true},
        {Honey, Thorn, nullptr, anyBase, false},   {Smoke, Honey, &pebble, onPebble, true},
        {Smoke, Honey, &feather, onPebble, false}, {Smoke, Honey, nullptr, onPebble, false},
    };
    int number = 0;
    for (const auto& one : cases) {
        DrinkMixingService mix;
        for (int i = 0; i < 1000; ++i) mix.Pour(0.01f, mix.Fill() < 0.599f ? one.main : one.side);
        mix.RewindTo(1); // comes to rest
        if (one.base) mix.SetBaseItem(one.base);
        EXPECT_EQ(MeetsRequest(mix, one.request), one.isMet) << "case " << number++;
    }
}

using ReactionTest = DialogueTest;

TEST_F(ReactionTest, LinesFitTheDrink) {
    DrinkRecipeService recipes;
    const DrinkRecipe *blanket = &recipes.GetAll()[0], *tide = &recipes.GetAll()[1];
    const auto fitting = [](const TastedDrink& drink, int repeats = 0) {
        std::vector<std::string> names;
        for (const auto* line : FittingReactions(DialogueDatabase::instance().all<db::ReactionLine>(), drink, repeats))
            names.push_back(line->technicalName());
        return names;
    };
    EXPECT_THAT(fitting({0, nullptr}), ElementsAre("Reaction_EmptyGlass"));
    EXPECT_THAT(fitting({3, nullptr}), ElementsAre("Reaction_AnyDrink"));
    EXPECT_THAT(fitting({3, nullptr}, 2), ElementsAre("Reaction_AnyDrink", "Reaction_Again"));
    EXPECT_THAT(fitting({5, blanket}), ElementsAre("Reaction_Blanket"));
    EXPECT_THAT(fitting({5, tide}), ElementsAre("Reaction_AnyDrink")) << "there is none for it alone";
    EXPECT_THAT(fitting({5, blanket, false, true}), ElementsAre("Reaction_Pouring"));
}
