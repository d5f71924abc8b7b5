/*
 * Checks how a text is found by table, row key, column and variant, and that the key itself comes
 * back wherever there is no such text. The files are written before the app boots, but the tables
 * stay empty until Load, which may be called once. Story texts are found by key and language
 * column through a separate call.
 */
#include "game/things/texts/TextVariantTables.h"

#include "engine/test/TestApp.h"

using namespace engine;

namespace {

struct TextVariantTablesTest : TestApp {
    void SetUp() override {
        write("text/locales.json", R"([{ "code": "en", "name": "English" }, { "code": "de", "name": "Deutsch" }])");
        write("text/en/story.json", R"({ "Greeting": "Good evening.", "OnlyHere": "Rain." })");
        write("text/de/story.json", R"({ "Greeting": "Guten Abend.", "OnlyHere": "" })");
        // These rows hold the awkward cases: the second Tea row must lose to the first, the empty
        // row must do no harm, and the numbers must be readable as text.
        write("text/records-0.json",
              R"({ "recipes": [["Tea", "Tea", "Tee"], [], ["Tea", "Twice", "Zweimal"], [7, 12.5, true]],
                                          "rumors": [["Tea", "What they say of tea"]] })");
        // The number in the file name is the variant, so Milk exists only in variant 1.
        write("text/records-1.json", R"({ "recipes": [["Milk", "Milk", "Milch"]] })");
        boot();
    }
    TextVariantTables tables;
};

TEST_F(TextVariantTablesTest, GivesTheCellOrElseTheKey) {
    EXPECT_EQ(tables.GetText(TextTable::Recipes, "Tea", 2, 0), "Tea") << "before they are loaded";
    tables.Load();

    struct Case {
        TextTable table;
        const char* key;
        int column, variant;
        const char* text;
    };
    // Column 0 is the key itself. Columns 3 and -1 lie outside the row and give the key. Tea in
    // variant 1 gives Tea and not Tee, so a missing row is not sought in variant 0.
    for (const Case& c : std::initializer_list<Case>{{TextTable::Recipes, "Tea", 2, 0, "Tee"},
                                                     {TextTable::Recipes, "Tea", 0, 0, "Tea"},
                                                     {TextTable::Recipes, "7", 1, 0, "12.5"},
                                                     {TextTable::Recipes, "Tea", 3, 0, "Tea"},
                                                     {TextTable::Recipes, "Tea", -1, 0, "Tea"},
                                                     {TextTable::Rumors, "Tea", 1, 0, "What they say of tea"},
                                                     {TextTable::Recipes, "Milk", 2, 1, "Milch"},
                                                     {TextTable::Recipes, "Tea", 2, 1, "Tea"},
                                                     {TextTable::Recipes, "Milk", 2, 7, "Milk"},
                                                     {TextTable::Stages, "Tea", 2, 0, "Tea"}})
        EXPECT_EQ(tables.GetText(c.table, c.key, c.column, c.variant), c.text) << c.key << " in column " << c.column;

    EXPECT_EQ(tables.FindByText("Greeting", 2), "Guten Abend.");
    // An empty translation counts as missing. Tea below has a row among the recipes, but this call
    // does not look there.
    EXPECT_EQ(tables.FindByText("OnlyHere", 2), "OnlyHere");
    EXPECT_EQ(tables.FindByText("Tea", 2), "Tea");
    EXPECT_THROW(tables.Load(), InvalidOperation);
}

TEST_F(TextVariantTablesTest, ADamagedFileLeavesTheOthersReadable) {
    // Replaces the good file from SetUp with one that breaks off. Load must log the error and go
    // on, so variant 0 falls back to keys while variant 1 is read as usual.
    write("text/records-0.json", "{ \"recipes\": ");
    expectError("records-0.json");
    tables.Load();
    EXPECT_EQ(tables.GetText(TextTable::Recipes, "Tea", 2, 0), "Tea");
    EXPECT_EQ(tables.GetText(TextTable::Recipes, "Milk", 2, 1), "Milch");
}

}
