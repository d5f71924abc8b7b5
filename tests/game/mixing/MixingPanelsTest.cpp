#include "engine/text/Label.h"
#include "game/mixing/panels/DrinkProfile.h"
#include "game/signals/JournalSignals.h"
#include "game/signals/MenuSignals.h"
#include "tests/game/config/GameContentFixture.h"
#include "tests/game/mixing/MixingTableFixture.h"

#include <gmock/gmock.h>

using testing::FloatNear;
using testing::Pointwise;
using enum IngredientCategory;

using TasteAmounts = GameContentFixture;

TEST_F(TasteAmounts, PortionThatIsPouredCountsAsFarAsItGoes) {
    const struct {
        std::vector<IngredientCategory> portions;
        float fill;
        std::array<float, 5> amounts; // honey, thorn, smoke, moss, salt
    } cases[] = {
        {{Thorn, Smoke, Smoke}, 0.5f, {0, 1, 1.5f}},
        {{Thorn, Smoke}, 0.4f, {0, 1, 1}},
        {{Honey, Honey, Honey, Salt, Salt, Salt}, 1, {3, 0, 0, 0, 2}},
        {{}, 0.15f, {0.75f}},
        {{}, 0, {}},
    };
    for (const auto& one : cases)
        EXPECT_THAT(PouredAmounts(one.portions, one.fill), Pointwise(FloatNear(1e-4f), one.amounts)) << one.fill;
}

namespace {

struct MixingPanelsTest : MixingTableTest {
    static bool isSeen(const char* panel) {
        const GameObject* object = findByName(panel);
        const auto* group = object ? object->get<CanvasGroup>() : nullptr;
        return object && (!group || group->alpha > 0.5f);
    }
    static std::string textOf(const char* panel) {
        std::string text;
        for (const Label* label : findByName(panel)->allInChildren<Label>()) text += label->text() + "|";
        return text;
    }
    static float lightOf(const char* place) { return findByName(place)->get<SpriteRenderer>()->color().a; }
    float lidAngle() { return findByName("Lid")->transform().localEuler().z; }
};

}

TEST_F(MixingPanelsTest, LightShowsWhereThingsCanGo) {
    order();
    enterTable();
    const auto isLit = [&](const char* thing, std::vector<const char*> places) {
        grab(thing);
        run(0.5f);
        for (const char* place : {"Mix here", "Pour out here", "Honey here", "Smoke here"})
            EXPECT_EQ(lightOf(place) > 0.3f, std::ranges::count(places, std::string_view(place)) > 0)
                << thing << ": " << place;
        letGo();
    };
    isLit("Honey", {"Mix here", "Honey here"});
    isLit("Glass", {"Mix here"}); // there is nothing to pour out
    pour("Smoke", 0.4f);
    isLit("Glass", {"Mix here", "Pour out here"});
}

TEST_F(MixingPanelsTest, PotNamesTheDrinkAndOpensForAFullGlass) {
    order();
    enterTable();
    pour("Honey", 0.6f);
    EXPECT_FALSE(isSeen("The pot speaks"));
    pour("Smoke", 1);
    run(1.5f);
    EXPECT_TRUE(isSeen("The pot speaks"));
    EXPECT_EQ(textOf("The pot speaks"), "Second-Best Blanket|");
    EXPECT_LT(lidAngle(), 1);
    grab("Glass");
    run(0.5f);
    EXPECT_GT(lidAngle(), 60);
    letGo();
    run(1);
    EXPECT_LT(lidAngle(), 1);
}

TEST_F(MixingPanelsTest, PotStaysOpenWhenItIsFullOfUnwantedDrinks) {
    the<IArticyCollectionService>().SelectGroup(500); // wants mostly thorn, or mostly honey
    enterTable();
    const auto& unlocked = the<sig::AchievementSignal>();
    for (int drink = 0; drink < 3; ++drink) {
        EXPECT_LT(lidAngle(), 1) << drink;
        pour("Smoke", 0.6f);
        pour("Honey", 1);
        run(1.5f);
        const int before = unlocked.DispatchCount;
        serve();
        serve(); // the same drink counts once
        EXPECT_EQ(unlocked.DispatchCount, before + (drink == 2));
        run(1);
        if (drink < 2) emptyGlass();
    }
    EXPECT_GT(lidAngle(), 60);
}

TEST_F(MixingPanelsTest, RecipeFromTheJournalStaysInSight) {
    enterTable();
    auto& chosen = the<sig::RecipeSignal>();
    const auto recipes = the<IDrinkRecipeService>().GetAll();
    the<sig::JournalViewClosedSignal>().Fire();
    EXPECT_FALSE(isSeen("Chosen recipe"));
    chosen.Fire(&recipes[0]);
    the<sig::JournalViewClosedSignal>().Fire();
    run(0.5f);
    EXPECT_TRUE(isSeen("Chosen recipe"));
    EXPECT_EQ(textOf("Chosen recipe"), "Second-Best Blanket|");

    the<sig::ChartOpenedSignal>().Fire();
    run(0.1f);
    chosen.Fire(&recipes[1]); // while the first still fades
    run(1);
    EXPECT_TRUE(isSeen("Chosen recipe"));
    EXPECT_EQ(textOf("Chosen recipe"), "Low Tide|");
    the<sig::ChartOpenedSignal>().Fire();
    run(0.5f);
    EXPECT_FALSE(isSeen("Chosen recipe"));
}

TEST_F(MixingPanelsTest, RefusalGoesByItselfOrWithTheNextLine) {
    enterTable();
    auto& line = the<sig::DialogueLineSignal>();
    const std::string speaker(kReservedSpeakerId);
    const auto refuse = [&](const char* key) {
        line.Fire({.SpeakerKey = speaker, .TextKey = key, .TypingSpeed = 0.01f, .SkipNarrationPopup = true});
    };
    refuse("Reaction_AnyDrink");
    run(2);
    refuse("Reaction_EmptyGlass");
    run(2);
    ASSERT_TRUE(isSeen("Refusal"));
    EXPECT_THAT(textOf("Refusal"), testing::HasSubstr("A very clear drink"));
    run(2);
    EXPECT_FALSE(isSeen("Refusal"));
    refuse("Reaction_Again");
    run(0.2f);
    EXPECT_TRUE(isSeen("Refusal"));
    line.Fire({.SpeakerKey = speaker, .TextKey = "Ottoline_Delighted"});
    EXPECT_FALSE(isSeen("Refusal"));
}
