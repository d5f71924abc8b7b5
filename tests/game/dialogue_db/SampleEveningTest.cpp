// The story in content/: whole, readable in every language, and playable from its beginning.

#include "engine/test/Paths.h"
#include "tests/game/dialogue_db/StoryFixture.h"

#include "engine/core/Json.h"
#include "engine/dialogue/FlowPlayer.h"
#include "engine/system/Files.h"

#include <filesystem>

using namespace engine;

namespace {

const std::string kContent = sourcePath("content");

// Throws when the file is missing, so the failure names the path and is not a parse error.
Json readTexts(const std::string& path) {
    const auto content = Files::read(kContent + "/" + path);
    if (!content) throw std::runtime_error("missing " + path);
    return Json::parse(Files::decodeText(*content));
}

class SampleEvening : public StoryTest<> {
  protected:
    using Names = std::vector<std::string>;

    void SetUp() override {
        StoryTest::SetUp();
        // The real content takes the place of the fixture's load(), so changes are not recorded
        // here.
        db::useStory(kContent + "/story");
    }

    const auto& beginning() { return database().all<db::Beginning>().at(0)->beginning(); }
    db::StoryVariables& story() { return *db::StoryVariables::Default(); }

    // Follows the story the way the game does: the first way on, except where one of several choices is taken.
    Names walk(DatabaseObject* start, size_t choice, bool orderMatched) {
        Names visited;
        FlowPlayer player;
        // Has to listen before the start is set, because the start itself is the first object in
        // the list. It also has to stay alive for the whole walk.
        const auto listener = player.paused.on([&](DatabaseObject* object) {
            visited.push_back(object->technicalName());
            // Set on reaching the order, so that the ways behind it can depend on the result.
            if (dynamic_cast<db::DrinkOrder*>(object)) story().Serving().SetOrderMatched(orderMatched);
        });
        player.setStartOn(start);
        // The walk ends where no way leads on. The limit of 100 objects stops a story that goes
        // round in a circle.
        while (!player.branches().empty() && visited.size() < 100) {
            // A copy, since playing a branch makes the player stop elsewhere with other branches.
            const auto branches = player.branches();
            // At a choice hub the given index is taken, elsewhere the first branch. An index with
            // no choice behind it throws through at() and does not end the walk unnoticed.
            const bool choosing = dynamic_cast<db::ChoiceHub*>(player.startOn());
            player.play(branches.at(choosing ? choice : 0));
        }
        return visited;
    }
};

TEST_F(SampleEvening, IsWalkedFromStartToEnd) {
    DatabaseObject* start = beginning().firstStart();
    ASSERT_NE(dynamic_cast<db::Conversation*>(start), nullptr);
    // Each object the player stops at is listed, spoken or not, so a new one on this way also
    // shifts the positions checked in the next walk.
    EXPECT_EQ(walk(start, 0, true), (Names{"FirstEvening",
                                           "Ottoline_Arrives",
                                           "Ottoline_IsHere",
                                           "Ottoline_Greeting",
                                           "Ottoline_Umbrellas",
                                           "Ottoline_IsKnown",
                                           "Ottoline_Asks",
                                           "Ottoline_Choice",
                                           "Choice_AskAboutJar",
                                           "Ottoline_Order",
                                           "Ottoline_Delighted",
                                           "Ottoline_LeavesNote",
                                           "Ottoline_TellsOfTheWell",
                                           "Ottoline_ShowsTheJar",
                                           "Ottoline_Leaves",
                                           "Card_RiverNews",
                                           "Bram_Arrives",
                                           "Bram_LostTheRiver",
                                           "Bram_IsKnown",
                                           "Bram_LeavesRecipe",
                                           "Bram_NoteDone",
                                           "Inn_StaysOpen"}));
    EXPECT_EQ(story().get("Ottoline.ToldTrade"), DynamicValue(true));
    EXPECT_EQ(story().get("Ottoline.Trusts"), DynamicValue(false));
    EXPECT_EQ(story().get("Rumors.MoonInWell"), DynamicValue(true));

    // The first walk has changed the variables, and without a reset the second would meet
    // conditions already decided by it.
    story().reset();
    const Names other = walk(start, 1, false);
    // Positions 8, 10 and 13 hold Choice_AskAboutJar, Ottoline_Delighted and Ottoline_ShowsTheJar
    // in the first walk.
    EXPECT_EQ(other[8], "Choice_GiveHerTheFire");
    EXPECT_EQ(other[10], "Ottoline_Polite");
    EXPECT_EQ(other[13], "Ottoline_KeepsTheJar");

    // There is no reset before this one, so it goes on from what the other walk left in the
    // variables.
    const Names second = walk(beginning().secondStart(), 1, true);
    EXPECT_EQ(second.back(), "Wren_Leaves");
}

// What the game's services take for granted when they read the story at its start.
TEST_F(SampleEvening, HasWhatTheGameReliesOn) {
    const auto* presentation = dynamic_cast<db::StagePresentation*>(beginning().presentation());
    ASSERT_NE(presentation, nullptr);
    EXPECT_EQ(presentation->edition().textSet(), db::ArticyEnumB::FirstMode);
    const auto* card = dynamic_cast<db::PhaseStart*>(beginning().secondModeCard());
    ASSERT_NE(card, nullptr);
    const auto* other = dynamic_cast<db::StagePresentation*>(card->card().presentation());
    ASSERT_NE(other, nullptr);
    EXPECT_EQ(other->edition().textSet(), db::ArticyEnumB::SecondMode);

    for (const auto* group : database().all<db::RumorGroup>()) {
        EXPECT_EQ(group->rumorGroup().rumors().size(), 3u);
        EXPECT_GE(group->rumorGroup().requests().size(), 2u);
    }
    // A set keeps each category once, so 5 means five different tastes and not five ingredients.
    std::set<db::ArticyIngredientCategory> tastes;
    for (const auto* ingredient : database().all<db::Ingredient>()) tastes.insert(ingredient->ingredient().category());
    EXPECT_EQ(tastes.size(), 5u);
    for (const auto* character : database().all<db::Character>()) {
        const std::string key = character->guest().key();
        EXPECT_LE(key.size(), 29u); // as long as a saved game can hold
        // The variable's name is built from the title, not from the key that the message shows, so
        // renaming a character has to rename the variable with it.
        EXPECT_TRUE(story().has(character->title() + std::string(db::kFavouriteSuffix))) << key;
    }
}

TEST_F(SampleEvening, CanBeReadInEveryLanguage) {
    for (const Json& locale : readTexts("text/locales.json")) {
        // Each locale's code names its folder, and a locale listed without a story file fails the
        // test.
        const Json texts = readTexts("text/" + locale["code"].get<std::string>() + "/story.json");
        for (const auto* line : database().all<db::Speech>())
            EXPECT_TRUE(texts.contains(line->technicalName())) << locale["code"] << " " << line->technicalName();
        // Game code compares these with keys, so they must read the same everywhere.
        for (const auto* character : database().all<db::Character>())
            EXPECT_FALSE(texts.contains(*character->guest().Text1Key()));
        for (const auto* recipe : database().all<db::Recipe>())
            EXPECT_FALSE(texts.contains(*recipe->drink().Text1Key()));
    }
}

}
