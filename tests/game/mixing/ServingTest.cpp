/*
 * Checks how a mixed drink is judged, from the bare match against an order, through the verdict
 * with its recipe and request, to the line a guest answers with and the whole act of serving. The
 * order and reaction tests build their drinks by hand, while the verdict and serving tests pour
 * them with fill into a new DrinkMixingService for each case. The serving test keeps its saves,
 * collection and discoveries across all cases, so its last expectations depend on which rows come
 * before and in what order.
 */
#include "engine/dialogue/DialogueDatabase.h"
#include "game/achievements/IAchievementService.h"
#include "game/mixing/DrinkMatching.h"
#include "game/mixing/DrinkMixingService.h"
#include "game/mixing/ReactionPicker.h"
#include "game/mixing/ServeEvaluator.h"
#include "game/things/ArticyCollectionService.h"
#include "game/things/records/RecordServices.h"
#include "tests/game/dialogue/DialogueTest.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using enum IngredientCategory;

namespace {

// Three portions of one taste and two of another, at rest.
void fill(DrinkMixingService& mix, IngredientCategory main, IngredientCategory side) {
    // The limit lies half a step below 0.6, so rounding in the sum can't shift the change of
    // taste: at about 0.59 the main taste still pours, at about 0.60 the side takes over. A
    // thousand steps are far more than the glass needs, so the loop needs no check for when it is
    // full.
    for (int i = 0; i < 1000; ++i) mix.Pour(0.01f, mix.Fill() < 0.599f ? main : side);
    mix.RewindTo(1);
    mix.IsPouring = false;
}

// Keeps the last count reported instead of adding up calls, so a test can compare it with what the
// saves hold.
struct Discoveries : IAchievementService {
    void Initialize(sig::AchievementSignal&) override {}
    void Unlock(AchievementId) override {}
    void SetDiscoveredRecipeCount(int count) override { recipes = count; }
    void SetDiscoveredBaseItemCount(int count) override { baseItems = count; }
    void ReconcileAchievementCount() override {}
    int recipes = 0, baseItems = 0;
};

}

// A base item in the order outranks a recipe, and a recipe outranks a taste. The drink is
// therefore accepted for the pebble even though the order also names smoke and another recipe, and
// refused for the feather although taste and recipe both fit. An order that names nothing is never
// met.
TEST(OrderCheck, TheLastThingNamedCounts) {
    const DrinkRecipe wanted{.Id = 1}, other{.Id = 2};
    const MixingItemRecord pebble{.Id = 3}, feather{.Id = 4};
    const RequestedTaste honey{Honey}, honeyAndSmoke{Honey, Smoke}, smoke{Smoke};
    const ServedDrink drink{{Honey}, {Honey, Smoke}, &wanted, &pebble};
    ServedDrink plain = drink;
    // Same taste and recipe but nothing under the glass, so an order for the pebble has to fail on
    // the missing item alone.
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

using VerdictTest = DialogueTest;

// A named order takes any drink that is one: whether it is the right one is the guest's to say. Without an order the
// drink has to answer one of the rumor's requests.
TEST_F(VerdictTest, DrinkIsTakenWithANameAndForAReason) {
    constexpr auto kWell = "MoonInTheWell"; // mostly thorn, or mostly honey
    constexpr auto kBell = "SilentBell";    // mostly salt, or mostly smoke on a pebble
    const MixingItemRecord pebble{.ItemKind = ItemKind::Pebble}, feather{.ItemKind = ItemKind::Feather};
    // Request is the index of the rumor's request that the drink answers, and stays empty when
    // none fits or the drink was ordered. The smoke request of kBell is tried with the pebble,
    // with the feather and with nothing, since the item has to be the right one and not just
    // present.
    const struct {
        IngredientCategory main, side;
        const MixingItemRecord* base;
        const char* rumor; // null: the drink was ordered
        std::string recipe;
        std::optional<int> request;
        bool isTaken;
    } cases[] = {
        {Honey, Smoke, nullptr, nullptr, "SecondBestBlanket", {}, true},
        {Honey, Honey, nullptr, nullptr, "", {}, false},
        {Thorn, Honey, &feather, kWell, "ApologyToAHedgehog", 0, true},
        {Honey, Smoke, nullptr, kWell, "SecondBestBlanket", 1, true},
        {Thorn, Thorn, nullptr, kWell, "", 0, false}, // what was asked for, but no drink
        {Smoke, Honey, nullptr, kWell, "ForgottenToast", {}, false},
        {Smoke, Honey, &pebble, kBell, "ForgottenToast", 1, true},
        {Smoke, Honey, &feather, kBell, "ForgottenToast", {}, false},
        {Smoke, Honey, nullptr, kBell, "ForgottenToast", {}, false},
    };
    DrinkRecipeService recipes;
    for (const auto& one : cases) {
        // The case number is the distance from the start of the array, which works only while the
        // loop takes each row by reference.
        SCOPED_TRACE("case " + std::to_string(&one - cases));
        DrinkMixingService mix;
        fill(mix, one.main, one.side);
        if (one.base) mix.SetBaseItem(one.base);
        const auto requests = RequestsOf(one.rumor ? &object<db::RumorGroup>(one.rumor) : nullptr);
        const DrinkVerdict verdict = JudgeDrink(mix, !one.rumor, requests, recipes.GetAll());
        EXPECT_EQ(verdict.Recipe ? verdict.Recipe->CatalogueKey : "", one.recipe);
        EXPECT_EQ(verdict.Request, one.request);
        EXPECT_EQ(verdict.IsTaken, one.isTaken);
        // The same drink is judged again while it pours, so even the rows that were just taken
        // must now be refused.
        mix.IsPouring = true;
        EXPECT_FALSE(JudgeDrink(mix, !one.rumor, requests, recipes.GetAll()).IsTaken);
    }
}

using ReactionTest = DialogueTest;

// ElementsAre compares the order of the lines too, so moving reaction lines in the test data can
// break these expectations.
TEST_F(ReactionTest, LinesFitTheDrink) {
    DrinkRecipeService recipes;
    // Relies on the catalogue listing these two recipes first, in this order.
    const DrinkRecipe *blanket = &recipes.GetAll()[0], *tide = &recipes.GetAll()[1];
    const auto fitting = [](const TastedDrink& drink, int repeats = 0) {
        std::vector<std::string> names;
        for (const auto* line : FittingReactions(DialogueDatabase::instance().all<db::ReactionLine>(), drink, repeats))
            names.push_back(line->technicalName());
        return names;
    };
    EXPECT_THAT(fitting({0, nullptr}), ElementsAre("Reaction_EmptyGlass"));
    EXPECT_THAT(fitting({3, nullptr}), ElementsAre("Reaction_AnyDrink"));
    // Repeats add lines to the choice and don't replace the ones that fitted before.
    EXPECT_THAT(fitting({3, nullptr}, 2), ElementsAre("Reaction_AnyDrink", "Reaction_Again"));
    // A line for this very recipe pushes out the one for any drink, which comes back only for a
    // recipe without its own, as with tide below.
    EXPECT_THAT(fitting({5, blanket}), ElementsAre("Reaction_Blanket"));
    EXPECT_THAT(fitting({5, tide}), ElementsAre("Reaction_AnyDrink")) << "there is none for it alone";
    // Pouring outweighs everything else, even a finished drink with a line of its own.
    EXPECT_THAT(fitting({5, blanket, false, true}), ElementsAre("Reaction_Pouring"));

    const auto* well = &object<db::RumorGroup>("MoonInTheWell");
    const MixingItemRecord feather{.Id = 621};
    EXPECT_THAT(fitting({.FinishedPortions = 3, .Guest = "Pilwick", .Rumor = well}),
                ElementsAre("Pilwick_NotFull1", "Pilwick_NotFull2"));
    // Five portions make a full glass, so the guest now complains about the missing name instead.
    // The line for the item under the glass joins in, found by the Id 621.
    EXPECT_THAT(fitting({.FinishedPortions = 5, .Guest = "Bram", .BaseItem = &feather}),
                ElementsAre("Bram_NoName1", "Bram_NoName2", "Reaction_OnGooseFeather"));
    EXPECT_THAT(fitting({.FinishedPortions = 5, .Recipe = blanket, .Guest = "Pilwick", .Rumor = well}),
                ElementsAre("Pilwick_NotAsked1", "Pilwick_NotAsked2"));
    // After one repeat the general line for the recipe is allowed beside the guest's own, which
    // had the first answer to themselves above.
    EXPECT_THAT(fitting({.FinishedPortions = 5, .Recipe = blanket, .Guest = "Pilwick", .Rumor = well}, 1),
                ElementsAre("Reaction_Blanket", "Pilwick_NotAsked1", "Pilwick_NotAsked2"));
}

using ServeEvaluatorTest = DialogueTest;

TEST_F(ServeEvaluatorTest, GuestTakesWhatWasAskedForOrSaysWhyNot) {
    constexpr uint64_t kNone = 0, kMoonInTheWell = 500, kSilentBell = 540; // thorn or honey; salt, or smoke on a pebble
    const MixingItemRecord pebble{.Id = 620, .ItemKind = ItemKind::Pebble},
        feather{.Id = 621, .ItemKind = ItemKind::Feather};
    // An empty refusal means the drink is served. The second row has both an order and a selected
    // rumor, and the order wins: salt and moss on a feather goes out as an ordered drink.
    const struct {
        IngredientCategory main, side;
        const MixingItemRecord* base;
        bool isOrdered;
        uint64_t rumor;
        bool isPouring;
        std::string refusal;
    } cases[] = {
        {Honey, Smoke, nullptr, true, kNone, false, ""},
        {Salt, Moss, &feather, true, kSilentBell, false, ""},
        {Honey, Smoke, nullptr, true, kNone, true, "Reaction_Pouring"},
        {Honey, Honey, nullptr, true, kNone, false, "Reaction_AnyDrink"}, // no recipe
        {Thorn, Honey, nullptr, false, kMoonInTheWell, false, ""},
        {Smoke, Honey, nullptr, false, kMoonInTheWell, false, "Reaction_Toast"},
        {Thorn, Honey, nullptr, false, kMoonInTheWell, true, "Reaction_Pouring"},
        {Smoke, Honey, nullptr, false, kSilentBell, false, "Reaction_Toast"},
        {Smoke, Honey, &feather, false, kSilentBell, false, "Reaction_Toast"},
        {Smoke, Honey, &pebble, false, kSilentBell, false, ""},
        {Honey, Smoke, nullptr, false, kNone, false, "Reaction_Blanket"},
    };
    RumorRecordService rumors;
    ArticyCollectionService collection(saves, rumors);
    DrinkRecipeService recipes;
    Discoveries discoveries;
    for (const auto& one : cases) {
        SCOPED_TRACE("case " + std::to_string(&one - cases));
        DrinkMixingService mix;
        fill(mix, one.main, one.side);
        if (one.base) mix.SetBaseItem(one.base);
        // Has to follow fill, which always leaves the mix at rest.
        mix.IsPouring = one.isPouring;
        collection.RequestActive = one.isOrdered;
        // The collection outlives the case, so a row without a rumor must clear the selection or
        // it would inherit the one before.
        one.rumor ? collection.SelectGroup(one.rumor) : collection.ClearSelection();

        ReactionPicker reactions;
        SharedValue<ISceneCharacter> nobody;
        sig::ServedDrinkSignal ordered;
        sig::ReactionChosenSignal answered;
        sig::ServeGlassSignal served;
        sig::DialogueLineSignal line;
        sig::AchievementSignal achievement;
        std::string refusal;
        const auto heard = line.AddListener([&](const EntryRecord& entry) { refusal = entry.TextKey; });
        ServeEvaluator(mix, reactions, collection, recipes, saves, nobody, ordered, answered, served, line, achievement,
                       discoveries)
            .Serve();
        EXPECT_EQ(refusal, one.refusal);
        // The bool counts as 0 or 1, so a served drink must be signalled exactly once and a
        // refused one not at all. The two checks below then split it: either the order or the
        // rumor is answered, never both.
        EXPECT_EQ(served.DispatchCount, one.refusal.empty());
        EXPECT_EQ(ordered.DispatchCount, one.refusal.empty() && one.isOrdered);
        EXPECT_EQ(answered.DispatchCount, one.refusal.empty() && !one.isOrdered);
    }
    EXPECT_THAT(saves.GameState().DiscoveredRecipes, testing::SizeIs(discoveries.recipes));
    // Four different recipes are served: honey with smoke, salt with moss, thorn with honey and
    // smoke with honey. Later rows that mix one of them again must not raise the count, but a new
    // row with a fifth would.
    EXPECT_EQ(discoveries.recipes, 4); // each once
    EXPECT_THAT(saves.GameState().DiscoveredBaseItems, ElementsAre(621u, 620u));
}
