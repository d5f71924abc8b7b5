#include "engine/assets/Locales.h"
#include "engine/dialogue/DialogueDatabase.h"
#include "engine/text/Label.h"
#include "game/dialogue_db/TemplateObjects.h"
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
    isLit("Honey", {"Honey here"});
    isLit("Glass", {"Mix here"}); // there is nothing to pour out
    grab("Honey");
    pointAtWorld({1.14f, 1.9f});
    run(0.5f);
    EXPECT_GT(lightOf("Mix here"), 0.3f) << "it pours into the glass";
    letGo();
    pour("Smoke", 0.4f);
    isLit("Glass", {"Mix here", "Pour out here"});
}

TEST_F(MixingPanelsTest, WhatAThingWouldAddIsACalmLightWhileItIsPointedAt) {
    the<ISaveService>().GameState().KnownBaseItems.push_back({.ItemId = 620, .Unlocked = true});
    enterTable();
    const auto& icon = *findByName("Taste")->transform().find("Base item")->object().get<Image>();
    const auto alpha = [&] { return icon.object().activeSelf() ? icon.color().a : 0; };
    pour("Honey", 0.4f); // and comes to rest meanwhile
    pointAtWorld(thing("Item").transform().position().xy() + Vec2{0, 0.3f});
    frames(2);
    EXPECT_FALSE(until([&] { return alpha() < 0.5f; }, 3));
    tap("mouse/left"); // takes it and puts it down
    EXPECT_FALSE(until([&] { return alpha() < 0.5f; }, 1));
    pointAtWorld({-1, 3.5f});
    frames(2);
    EXPECT_EQ(alpha(), 0);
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
        run(0.5f);
        serve(); // the same drink counts once
        EXPECT_EQ(unlocked.DispatchCount, before + (drink == 2));
        run(1);
        if (drink < 2) emptyGlass();
    }
    EXPECT_GT(lidAngle(), 60);
}

TEST_F(MixingPanelsTest, RecipeFromTheJournalStaysInSight) {
    enterTable();
    const auto recipes = the<IDrinkRecipeService>().GetAll();
    the<sig::JournalViewClosedSignal>().Fire();
    EXPECT_FALSE(isSeen("Chosen recipe"));
    const auto choose = [&](size_t number, const char* text) {
        the<sig::RecipeSignal>().Fire(&recipes[number]);
        run(0.5f);
        EXPECT_FALSE(isSeen("Chosen recipe")) << "it unrolls once the book is shut";
        the<sig::JournalViewClosedSignal>().Fire();
        run(0.5f);
        EXPECT_TRUE(isSeen("Chosen recipe"));
        EXPECT_EQ(textOf("Chosen recipe"), text);
    };
    choose(0, "Second-Best Blanket|");
    choose(0, "Second-Best Blanket|");
    the<sig::ChartOpenedSignal>().Fire();
    run(0.1f);
    choose(1, "Low Tide|"); // while the first still fades
    the<sig::ChartOpenedSignal>().Fire();
    run(0.5f);
    EXPECT_FALSE(isSeen("Chosen recipe"));
}

TEST_F(MixingPanelsTest, RefusalStaysUntilSomethingIsTakenUpOrSaid) {
    enterTable();
    auto& line = the<sig::DialogueLineSignal>();
    const std::string speaker(kReservedSpeakerId);
    const auto refuse = [&](const char* key) {
        line.Fire({.SpeakerKey = speaker, .TextKey = key, .TypingSpeed = 0.01f, .SkipNarrationPopup = true});
    };
    refuse("Reaction_AnyDrink");
    run(2);
    refuse("Reaction_EmptyGlass");
    run(10);
    ASSERT_TRUE(isSeen("Refusal"));
    EXPECT_EQ(textOf("Refusal"), "The house|A very clear drink. You can see right through to the table.|");
    grab("Honey");
    EXPECT_FALSE(isSeen("Refusal"));
    letGo();
    line.Fire({.SpeakerKey = "Bram", .TextKey = "Bram_NotFull2", .SkipNarrationPopup = true});
    run(1);
    EXPECT_EQ(textOf("Refusal"), "The ferryman|Seen fuller puddles. Up to the edge, usually.|");
    refuse("Reaction_Again");
    run(0.2f);
    EXPECT_TRUE(isSeen("Refusal"));
    line.Fire({.SpeakerKey = speaker, .TextKey = "Ottoline_Delighted"});
    EXPECT_FALSE(isSeen("Refusal"));
}

TEST_F(MixingPanelsTest, EveryRefusalFitsInEveryLanguage) {
    enterTable();
    SettingsStore& settings = the<ISaveService>().Settings();
    for (int language = 0; language < int(Locales::available().size()); ++language) {
        settings.SetLanguage(language);
        for (const auto* line : DialogueDatabase::instance().all<db::ReactionLine>()) {
            the<sig::DialogueLineSignal>().Fire({.SpeakerKey = std::string(kReservedSpeakerId),
                                                 .TextKey = line->technicalName(),
                                                 .SkipNarrationPopup = true});
            const Label& text = *findByName("Refusal")->transform().find("Text")->object().get<Label>();
            EXPECT_TRUE(text.fits()) << text.text();
            EXPECT_NE(text.text(), line->technicalName());
        }
    }
}
