#include "game/config/GameConfig.h"
#include "game/dialogue_db/StoryDatabase.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/inn/CharacterRecordService.h"
#include "game/journal/SortedArticyCollection.h"
#include "game/things/records/RecordProviders.h"
#include "game/things/records/RecordServices.h"
#include "game/things/texts/ArticyObjectTexts.h"
#include "game/things/texts/IDisplayNameService.h"
#include "game/things/texts/RecordTexts.h"
#include "tests/game/persistence/PersistenceTest.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

// The tastes of a drink or mixing item all differ, so that a swapped pair would be noticed.
// Recipes 4 and 5 are known from the beginning, and the piece Owls belongs to both groups, Moon
// and Sun.
constexpr const char* kStory = R"([
  { "type": "Recipe", "id": 1, "name": "A", "drink": { "moss": 1, "thorn": 2, "honey": 3, "salt": 4, "smoke": 5 } },
  { "type": "Recipe", "id": 2, "name": "B", "drink": { "inSecondMode": true } },
  { "type": "Recipe", "id": 3, "name": "C", "edition": { "textSet": "SecondMode" } },
  { "type": "Recipe", "id": 4, "name": "D", "drink": { "known": true } },
  { "type": "Recipe", "id": 5, "name": "E", "drink": { "known": true } },
  { "type": "MixingItem", "id": 10, "name": "Pebble", "mixingItem": {
    "key": "Warm", "addsMoss": 1, "addsHoney": 2, "addsThorn": 3, "addsSmoke": 4, "addsSalt": 5, "inSecondMode": true } },
  { "type": "Ingredient", "id": 11, "name": "Tea", "ingredient": { "category": "None", "sortOrder": 2.9 } },
  { "type": "KeyedText", "id": 12, "name": "Rules", "keyedText": { "icon": "Leaf", "entryKey": "rules" } },
  { "type": "Saying", "id": 20, "name": "OnRain" },
  { "type": "Saying", "id": 21, "name": "OnDoors" },
  { "type": "Character", "id": 22, "name": "Char_Mara", "title": "Mara",
    "guest": { "key": "mara", "sayings": ["OnRain", "OnDoors"], "marked": true, "favouriteTaste": "Salt" } },
  { "type": "Character", "id": 23, "name": "Char_Bo", "guest": { "key": "bo" } },
  { "type": "RumorPiece", "id": 30, "name": "Owls", "hearsay": { "piece": 2 } },
  { "type": "RumorPiece", "id": 31, "name": "Well" },
  { "type": "RumorGroup", "id": 32, "name": "Moon", "rumorGroup": { "groupKey": "moon", "rumors": ["Well", "Owls"] } },
  { "type": "RumorGroup", "id": 33, "name": "Sun", "rumorGroup": { "rumors": ["Owls"], "requests": ["Kind"] } },
  { "type": "Request", "id": 34, "name": "Kind" },
  { "type": "JournalEntry", "id": 40, "name": "Entry", "journalEntry": { "group": "Moon", "entryId": "first" } },
  { "type": "JournalEntry", "id": 41, "name": "Free", "journalEntry": { "entryId": "second" } }
])";

struct TestTexts : ITextVariantTables {
    void Load() override {}
    // Joins the arguments as table, key, column and variant, so an expected text such as
    // 1:C_Name:8:1 would name the very cell that was asked for.
    std::string GetText(TextTable table, std::string_view key, int column, int textVariant) const override {
        return std::to_string(int(table)) + ":" + std::string(key) + ":" + std::to_string(column) + ":" +
               std::to_string(textVariant);
    }
    std::string FindByText(std::string_view key, int) const override { return std::string(key); }
};

struct TestNames : IDisplayNameService {
    // The endings 1 and 2 tell the two names of a pair apart.
    NamePair GetCurrentNamePair(std::string_view key) override {
        return {std::string(key) + "1", std::string(key) + "2"};
    }
    int GetCurrentNameVariant(std::string_view) override { return 0; }
    NamePair GetNamePair(uint64_t, int) override { return {}; }
    NamePair GetNamePairByKey(std::string_view, int) override { return {}; }
};

struct RecordsTest : PersistenceTest {
    void SetUp() override {
        PersistenceTest::SetUp();
        write("story.json", kStory);
        // The path is captured by value, so the function can still run after SetUp has returned.
        DialogueDatabase::setSource(
            [file = contentDir() + "/story.json"](DialogueDatabase& database) { db::loadStory(database, {file}); });
    }
    // Keeps the order of the records, so the comparisons below check the sorting as well as the
    // choice.
    template <class Record> static std::vector<uint64_t> ids(const std::vector<Record*>& records) {
        std::vector<uint64_t> ids;
        for (const Record* record : records) ids.push_back(record->Id);
        return ids;
    }
    TestTexts texts;
};

TEST_F(RecordsTest, TastesStandInTheOrderOfTheirCategories) {
    // A profile runs honey, thorn, smoke, moss, salt, whatever the order in the story: recipe A
    // has these as 3, 2, 5, 1, 4. Mixing items follow the same order with their own numbers.
    EXPECT_THAT(DrinkRecipeService().GetAll()[0].Profile, ElementsAre(3, 2, 5, 1, 4));
    EXPECT_THAT(MixingItemService().GetAll()[0].Profile, ElementsAre(2, 3, 4, 1, 5));
    const auto& recipes = DialogueDatabase::instance().all<db::Recipe>();
    EXPECT_TRUE(DrinkRecipeService().GetAll()[0].MatchesObject(*recipes[0]));
    EXPECT_FALSE(DrinkRecipeService().GetAll()[0].MatchesObject(*recipes[1]));
}

TEST_F(RecordsTest, CharactersHaveTheirTextsUnderTheirName) {
    // The service needs a name here, because mara refers to a record inside it and must not
    // outlive it.
    ArticyObjectRecordService characters;
    const ArticyObjectRecord& mara = characters.GetAll()[0];
    EXPECT_EQ(mara.ObjectKey, "mara");
    EXPECT_EQ(mara.VariableName, "Mara");
    // Text keys are built on the technical name Char_Mara, while the object key comes from the
    // guest data.
    EXPECT_EQ(mara.NameKey, "Char_Mara_Name");
    EXPECT_EQ(mara.PrimaryCategory, IngredientCategory::Salt);
    ASSERT_EQ(mara.NumberedTexts.size(), 2u);
    EXPECT_EQ(mara.NumberedTexts[1].Id, 21u);
    // Sayings are numbered from one in the keys, so the entry at index 1 ends in Saying2.
    EXPECT_EQ(mara.NumberedTexts[1].Key, "Char_Mara_Saying2");
    EXPECT_TRUE(characters.ContainsMarkedKey("mara"));
    EXPECT_FALSE(characters.ContainsMarkedKey("bo"));
    // Zero gives no flag, and a value n sets bit n - 1: 3 becomes 4 and 8 becomes 128.
    EXPECT_EQ(ArticyObjectRecord::FactFlag(db::ArticyEnumL(0)), ObjectFlags::None);
    EXPECT_EQ(ArticyObjectRecord::FactFlag(db::ArticyEnumL(3)), ObjectFlags(4));
    EXPECT_EQ(ArticyObjectRecord::FactFlag(db::ArticyEnumL(8)), ObjectFlags(128));
}

TEST_F(RecordsTest, AStageHasTheTextsOfItsPresentation) {
    // The story of the fixture has no stage, so this test puts another source in its place before
    // it asks for the database.
    DialogueDatabase::setSource([](DialogueDatabase& database) {
        db::loadStory(database, {sourcePath("tests/game/dialogue_db/every-type.json")},
                      sourcePath("content/story/scripts.txt"));
    });
    // Language 1 is what Build is given below. Its database language, 8, must come back as the
    // column, and the 1 itself as the variant.
    GameConfig::instance().Languages[1].DatabaseLanguage = 8;
    const uint64_t stage = DialogueDatabase::instance().findByName("Every_Beginning")->id();
    const std::string table = std::to_string(int(TextTable::Stages));
    const auto found = ArticyObjectTexts::Build(stage, texts, 1);
    ASSERT_TRUE(found);
    EXPECT_EQ(found->Text1, table + ":Every_StagePresentation_Text1:8:1");
    EXPECT_EQ(found->Text3, table + ":Every_StagePresentation_Text3:8:1");
    EXPECT_EQ(found->PictureIndex, 52);
    // An id that belongs to no stage gives an empty result.
    EXPECT_FALSE(ArticyObjectTexts::Build(stage - 1, texts, 1));
    // The config was changed in place, so it is dropped to keep the 8 away from later tests.
    Assets::drop(GameConfig::kPath);
}

TEST_F(RecordsTest, RumorsHoldTheirPieces) {
    RumorRecordService rumors;
    ASSERT_TRUE(rumors.GetById(32));
    EXPECT_EQ(rumors.GetById(32)->MatchKey, "moon");
    EXPECT_EQ(rumors.GetPiece(30), &rumors.GetById(32)->Pieces[1]); // the first group that has it
    EXPECT_EQ(rumors.GetPiece(30)->Number, 2);
    // The story names its requests, and the record holds their ids: Kind becomes 34.
    EXPECT_THAT(rumors.GetById(33)->CandidateIds, ElementsAre(34));
    // Groups and pieces are looked up apart: 30 is a piece and no group, 32 a group and no piece.
    EXPECT_EQ(rumors.GetById(30), nullptr);
    EXPECT_EQ(rumors.GetPiece(32), nullptr);

    SortedArticyCollection journal;
    EXPECT_EQ(journal.Entries()[0].Id, "first");
    // The entry names the group Moon, but its link is that group's key, the same moon that the
    // rumor record has as its match key. An entry without a group has an empty link.
    EXPECT_EQ(journal.Entries()[0].LinkKey, "moon");
    EXPECT_EQ(journal.Entries()[1].LinkKey, "");
    // The sort order 2.9 is cut to 2, not rounded to 3.
    EXPECT_EQ(IngredientService().GetAll()[0].NumericValue, 2);
}

TEST_F(RecordsTest, RecipesComeAsTheRunningGameKnowsThem) {
    DrinkRecipeService recipes;
    DrinkRecipeProvider book(recipes, saves, modes);
    // With no recipes in the saved state, the story alone decides, so the two marked as known are
    // unlocked.
    EXPECT_THAT(ids(book.GetUnlocked(true)), ElementsAre(4, 5));
    EXPECT_THAT(ids(book.GetLocked()), ElementsAre(1, 2, 3));
    modes.mode = 1;
    // The second mode has its own choice: only recipe 2 is marked for it, and the known mark of 4
    // and 5 does not count there.
    EXPECT_THAT(ids(book.GetUnlocked(false)), ElementsAre(2));
    modes.mode = 0;

    book.MarkViewed(1);
    // An entry in the game goes before the story: 5 is locked by its false although the story
    // knows it, and 4, which has no entry, stays unlocked. The id 99 has no recipe and is passed
    // over.
    saves.GameState().KnownRecipes = {{1}, {99}, {2}, {3}, {5, false}};
    // With true, the recipes learned last come first and those known from the story follow; with
    // false, they stand in story order.
    EXPECT_THAT(ids(book.GetUnlocked(true)), ElementsAre(3, 2, 1, 4));
    EXPECT_THAT(ids(book.GetUnlocked(false)), ElementsAre(1, 2, 3, 4));
    // The earlier mark does not carry over to the list assigned since, so recipe 1 has to be
    // marked again.
    EXPECT_FALSE(book.IsViewed(recipes.GetAll()[0]));
    book.MarkViewed(1);
    EXPECT_TRUE(book.IsViewed(recipes.GetAll()[0]));

    saves.Settings().SetLanguage(1);
    const std::string column = std::to_string(saves.Settings().DatabaseLanguage());
    EXPECT_EQ(RecordTexts(texts, saves).NameOf(recipes.GetAll()[2]), "1:C_Name:" + column + ":1");
}

TEST_F(RecordsTest, MixingItemsAreLockedUntilTheStoryGivesThem) {
    MixingItemService items;
    ArticyRecordService known(items, saves, modes);
    EXPECT_TRUE(known.GetUnlocked(false).empty());
    modes.mode = 1;
    EXPECT_EQ(known.GetUnlocked(false).size(), 1u);
    // An entry with false locks the item even in the mode that would unlock it.
    saves.GameState().KnownBaseItems = {{10, false}};
    EXPECT_TRUE(known.GetUnlocked(false).empty());
    // The lookup by key finds locked items too, so being found says nothing about being unlocked.
    // An unknown key gives null.
    ASSERT_TRUE(known.GetByKey("Warm"));
    EXPECT_FALSE(known.IsUnlocked(*known.GetByKey("Warm")));
    EXPECT_EQ(known.GetByKey("Cold"), nullptr);

    KeyedTextRecordService records;
    KeyedTextProvider explained(records);
    ASSERT_TRUE(explained.Get("rules"));
    EXPECT_THAT(RecordTexts(texts, saves).DescriptionOf(*explained.Get("rules")),
                testing::StartsWith("3:Rules_Description:"));
    // The lookup goes by the entry key and heeds case. Rules is the technical name, which serves
    // only for the text key above.
    EXPECT_EQ(explained.Get("Rules"), nullptr);
}

TEST_F(RecordsTest, WhatIsKnownOfACharacterIsThatOfTheRunningGame) {
    ArticyObjectRecordService records;
    TestNames names;
    CharacterRecordService characters(records, saves, names);
    saves.GameState().CharacterEntries = {{"mara"}};
    // The 5 joins the flags 1 and 4, which FactFlag gives for the values 1 and 3.
    saves.GameState().CharacterEntries[0].KnownFlags = ObjectFlags(5);
    CharacterRecord mara = characters.GetCharacters()[0];
    EXPECT_TRUE(mara.IsMet);
    EXPECT_EQ(mara.KnownFlags, ObjectFlags(5));
    EXPECT_EQ(mara.Name, "mara1");
    EXPECT_EQ(mara.OtherName, "mara2");
    EXPECT_THAT(RecordTexts(texts, saves).TextOf(mara, mara.TextKeyH), testing::StartsWith("9:Char_Mara_Friend:"));
    // Bo has no entry in the game but is still listed, as not met.
    EXPECT_FALSE(characters.GetCharacters()[1].IsMet);

    saves.NewGame();
    // The record is a copy of what was known at the time of the call, so it must be fetched again
    // after the new game.
    mara = characters.GetCharacters()[0];
    EXPECT_FALSE(mara.IsMet);
    EXPECT_EQ(mara.KnownFlags, ObjectFlags::None);
}

}
