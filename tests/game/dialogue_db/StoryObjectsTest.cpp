/*
 * Tries the story's objects where typed access, access by name and loading meet. Typed getters go
 * from object to template to feature, and names such as "drink.thorn" reach the same values
 * through the property tables. The fixture loads a file with one object of every type and records
 * changes; some tests build bare objects instead, to see what happens without a template or list.
 * The loader tests add text to the loaded story, and call finish() after readText() before they
 * look at the result.
 */
#include "tests/game/dialogue_db/StoryFixture.h"

#include "engine/core/Errors.h"
#include "engine/dialogue/StoryLoader.h"

#include <gmock/gmock.h>

#include <map>
#include <set>

using namespace engine;
using testing::ElementsAre;

namespace {

class StoryObjects : public StoryTest<> {
  protected:
    void SetUp() override {
        StoryTest::SetUp();
        load({kEveryType});
    }
};

// Change reports and stored access paths depend on these names being told apart, and on some being the same.
TEST(StoryTables, NamesAreDistinctExceptWhereTheyAreShared) {
    // Each group is one technical name with the places that use it: "04.Int1" is member Int1 of
    // Feature04. A property added under a name already in use elsewhere has to be entered here, or
    // the comparison fails.
    const std::vector<std::vector<std::string>> shared = {
        {"01.Enum1", "18.Enum1"},
        {"01.Enum2", "18.Enum2"},
        {"01.Enum4", "26.Enum3"},
        {"02.Text1", "15.Text1", "28.Text1", "33.Text1", "40.Text1"},
        {"02.Bool3", "08.Bool1", "21.Bool3", "33.Bool1"},
        {"03.List1", "23.List1"},
        {"04.Reference1", "05.Reference1", "19.Reference1", "24.Reference1", "27.Reference1"},
        {"04.Int1", "06.Int1"},
        {"04.Int2", "06.Int2"},
        {"04.Int3", "06.Int3"},
        {"04.Int4", "06.Int4"},
        {"09.Text1", "30.Text1"},
        {"09.Text2", "14.Text3", "18.Text2", "25.Text2", "30.Text2"},
        {"10.Text1", "32.Text2"},
        {"10.Text2", "32.Text3"},
        {"10.Int1", "31.Int1", "32.Int1"},
        {"10.Reference1", "32.Reference5"},
        {"12.Float1", "30.Float1"},
        {"14.Reference1", "19.Reference2", "22.Reference1"},
        {"20.List2", "38.List1"},
        {"31.Text3", "32.Text1"}};
    std::map<std::string, std::set<std::string>> places; // by technical name
// Names of features and of their properties go into one map, so a feature that shares its name
// with a property would show up as well. The number is used as written, which keeps the zero in
// "04".
#define FEATURE(number, name)                                                                                          \
    places[#name].insert("feature " #number);                                                                          \
    for (const db::PropDef& row : db::Feature##number().table().rows)                                                  \
        places[std::string(row.technicalName)].insert(#number "." + std::string(row.member));
    FEATURES(FEATURE)
#undef FEATURE
#define OBJECT_TYPE(number, ...)                                                                                       \
    for (const db::PropDef& row : db::ObjectType##number().table().rows)                                               \
        places[std::string(row.technicalName)].insert("own " + std::string(row.member));
    OBJECT_TYPES(OBJECT_TYPE)
#undef OBJECT_TYPE

    size_t own = 0;
    std::set<std::set<std::string>> several;
    for (auto& [name, at] : places) {
        EXPECT_EQ(name.find('.'), name.npos);
        // Places are sorted, and digits and "feature" come before "own". If the first one starts
        // with "own", all of them do, so this counts the names that no feature uses.
        own += at.begin()->starts_with("own");
        // Object types that have the same member under the same name give one and the same entry,
        // so they do not count as shared.
        if (at.size() > 1) several.insert(at);
    }
    std::set<std::set<std::string>> expected;
    for (auto& group : shared) expected.insert({group.begin(), group.end()});
    EXPECT_EQ(several, expected);
    EXPECT_EQ(own, 44u);
}

TEST_F(StoryObjects, TypedAccessGoesThroughTheTemplate) {
    auto& recipe = object<db::TemplateObject24>("Every_Recipe");
    db::Feature21* drink = recipe.Feature21();
    drink->SetInt2(5);
    drink->SetText1("tea");
    // The name and the typed setter reach the same number: "thorn" is Int2.
    EXPECT_EQ(recipe.getPropertyByName("drink.thorn")->value(), DynamicValue(5));
    EXPECT_EQ(drink->Text1(), "<tea>");
    EXPECT_EQ(drink->Text1Key(), "tea");
    // Without a key the text is empty, and not the "<>" that looking up an empty key would give.
    drink->SetText1(std::nullopt);
    EXPECT_EQ(drink->Text1(), "");
    EXPECT_FALSE(drink->Text1Key());

    auto& order = *object<db::TemplateObject00>("Every_DrinkOrder").Feature01();
    order.SetEnum3(db::ArticyIconKind::Bone);
    EXPECT_EQ(order.Enum3(), db::ArticyIconKind::Bone);
    changes.clear();
    order.SetReference1(&recipe);
    EXPECT_EQ(order.Reference1(), &recipe);
    EXPECT_EQ(changes[0].now, DynamicValue(&recipe));
    order.SetReference1(nullptr);
    EXPECT_EQ(order.Reference1(), nullptr);
}

TEST_F(StoryObjects, AnObjectWithoutTemplateRefusesItsFeatures) {
    db::TemplateObject40 node;
    EXPECT_EQ(node.Template(), nullptr);
    EXPECT_THROW(node.Feature34(), NullReference);
    EXPECT_THROW(node.setPropertyByName("feat.achievement", 1), NullReference);
    EXPECT_THROW(node.conditionPins(), ArgumentError);
    EXPECT_EQ(&db::TemplateObject40::Constraints(), &db::TemplateObject40::Constraints());

    // With a template but no features in it the getter returns null, where without a template it
    // throws. Passing on an owner's id still fails, as there is no feature to take it.
    node.SetTemplate(std::make_shared<db::Template40>());
    EXPECT_EQ(node.Feature34(), nullptr);
    EXPECT_THROW(node.Template()->SetOwnerObjectId(7), NullReference);
}

TEST_F(StoryObjects, ACopiedTemplateKeepsTheOwnersIdOnly) {
    auto& rumor = object<db::TemplateObject28>("Every_RumorPiece");
    // The owner's id and instance are passed down to the feature. The copy takes over id 7 but has
    // instance 0, in the template and in its feature, and the original stays at 3.
    rumor.setTemplateOwner(7, 3);
    const auto copy = rumor.Template()->CreateCopy(rumor);
    EXPECT_EQ(copy->OwnerObjectId(), 7u);
    EXPECT_EQ(copy->OwnerInstanceNumber(), 0u);
    EXPECT_EQ(copy->Feature25()->OwnerObjectId(), 7u);
    EXPECT_EQ(copy->Feature25()->OwnerInstanceNumber(), 0u);
    EXPECT_EQ(rumor.Feature25()->OwnerInstanceNumber(), 3u);
    EXPECT_NE(copy->Feature25(), rumor.Feature25());

    db::Template24 other;
    EXPECT_THROW(rumor.Template()->CopyPropertiesInto(other, rumor), InvalidCast);
}

TEST_F(StoryObjects, CopiesNeedTheirOwnTypeAndTheirLists) {
    db::ObjectType18 from, to;
    from.SetText1("before");
    EXPECT_THROW(from.copyPropertiesInto(to, to), NullReference); // its corners were never set
    EXPECT_EQ(to.Text1Key(), "before");                           // what comes before them was copied
    db::ObjectType14 absent, copy;
    absent.copyPropertiesInto(copy, copy);
    EXPECT_EQ(copy.VecList1(), nullptr);
    EXPECT_THROW(from.copyPropertiesInto(absent, absent), InvalidCast);

    auto& condition = object<db::ObjectType01>("Every_Condition");
    auto& clone = dynamic_cast<db::ObjectType01&>(database().clone(condition));
    changes.clear();
    // The script is taken away from the original only after cloning, so the clone still has one to
    // lose.
    condition.SetScript1(nullptr);
    condition.copyPropertiesInto(clone, clone);
    EXPECT_NE(clone.Script1(), nullptr); // nothing to copy leaves what is there
    EXPECT_THROW(condition.RunScript1(), NullReference);
}

TEST_F(StoryObjects, ValuesByNameMustFit) {
    auto& character = object<db::TemplateObject06>("Every_Character");
    changes.clear();
    // A value that does not fit throws InvalidCast and an absent one, further down, NullReference,
    // so callers can tell the two apart.
    const std::pair<const char*, DynamicValue> wrong[] = {
        {"shortId", 5}, {"color", "red"}, {"picture", "a picture"}, {"attachments", "a list"}, {"guest.sayings", 1}};
    for (auto& [name, value] : wrong) EXPECT_THROW(character.setPropertyByName(name, value), InvalidCast) << name;
    for (const char* name : {"shortId", "color", "attachments", "guest.favouriteTaste"})
        EXPECT_THROW(character.setPropertyByName(name, {}), NullReference) << name;
    // A text is parsed when a bool is wanted, so the fault lies in its format and not in its type.
    EXPECT_THROW(character.setPropertyByName("guest.marked", "yes"), FormatError);
    EXPECT_TRUE(changes.empty());

    // Numbers are converted to the kind of the property: 5 is stored as 5.0f, and 2.5 becomes 2 in
    // an int.
    character.setPropertyByName("depth", 5);
    EXPECT_EQ(character.Float1(), 5.0f);
    character.setPropertyByName("guest.firstNameVariant", 2.5);
    EXPECT_EQ(character.Feature02()->Int1(), 2);
    character.setPropertyByName("guest.favouriteTaste", 77); // numbers of enums are not checked
    EXPECT_EQ(static_cast<int>(character.Feature02()->Enum1()), 77);
}

TEST_F(StoryObjects, ALineLeavesItsSpeakerAsTheyAreUnlessItSaysMore) {
    // Adds to the story that the fixture has loaded, so ids and names must be new.
    StoryLoader loader(database(), db::createObject);
    loader.readText(R"([{"type":"SpokenLine","id":901,"name":"Plain"},
                        {"type":"SpokenLine","id":902,"name":"Rich","line":{"mood":0,"pose":2}}])",
                    "test.json");
    loader.finish();
    const db::Feature06 &plain = *object<db::TemplateObject05>("Plain").Feature06(),
                        &rich = *object<db::TemplateObject05>("Rich").Feature06();
    // -1 means that the line leaves this as it is, which 0 cannot say because it is a value of its
    // own. "pose":2 goes to Int1, "mood":0 to Int3, and the two not given stay at -1. Int1 alone
    // starts at 0.
    EXPECT_EQ((std::vector{plain.Int1(), plain.Int2(), plain.Int3(), plain.Int4()}), (std::vector{0, -1, -1, -1}));
    EXPECT_EQ((std::vector{rich.Int1(), rich.Int2(), rich.Int3(), rich.Int4()}), (std::vector{2, -1, 0, -1}));
}

TEST_F(StoryObjects, WhatAFileGetsWrongIsNamed) {
    StoryLoader loader(database(), db::createObject);
    // 80000 nested lists would exhaust the stack of a reader that calls itself for each level. The
    // message quotes just the first 80 characters and an ellipsis.
    const std::string deep = std::string(80000, '[') + std::string(80000, ']');
    loader.readText(R"([{"type":"Step","id":901,"name":"Twice","next":"Every_Step","next":"Every_Pause"},
                        {"type":"Step","id":902,"name":"Mixed","when":1,"do":573},
                        {"type":"Step","id":903,"name":"Unknown","when":99999,"do":"Ottoline.Met"},
                        {"type":"Step","id":904,"name":"Deep","title":)" +
                        deep + "}]",
                    "test.json");
    loader.finish();
    // All six faults come from one pass and in the order of the file: a fault in one property or
    // object does not stop the next from being looked at.
    EXPECT_THAT(loader.errors(),
                ElementsAre("Twice.next: is given twice", "Mixed.when: the story has no test 1",
                            "Mixed.do: the story has no instruction 573", "Unknown.when: the story has no test 99999",
                            "Unknown.do: the story has no instruction \"Ottoline.Met\"",
                            "Deep.title: must be a text, not " + std::string(80, '[') + "…"));
    errors.clear();
}

TEST(StoryConstraints, AreMadeTogetherOnFirstUse) {
    auto& constraints = db::TemplateObject30::Constraints().Feature27;
    const NumberConstraint* number = constraints.Int1();
    EXPECT_EQ(number->lowest, 0);
    EXPECT_EQ(number->highest, 2);
    // The same pointer again: the constraints are made once and then kept.
    EXPECT_EQ(constraints.Int1(), number);
    EXPECT_GT(db::Feature04Constraints().Int2()->highest, double(std::numeric_limits<float>::max()));
    EXPECT_THROW(EnumConstraint(false, "oneof"), ArgumentError);
    // Every literal of every feature can be used: a wrong one would throw here.
#define FEATURE(number, name) db::Feature##number##Constraints().LoadConstraintsOnce();
    FEATURES(FEATURE)
#undef FEATURE
}

TEST_F(StoryObjects, EnumsHaveReadableNames) {
    EXPECT_EQ(db::ArticyEnumDisplayNames::GetDisplayName(db::ArticyIngredientCategory::Smoke), "<Smoke>");
    // A number without a name gives an empty text and one error, and does not throw.
    EXPECT_EQ(db::ArticyEnumDisplayNames::GetDisplayName(db::AmbienceId(99)), "");
    EXPECT_EQ(errors.size(), 1u);
    errors.clear();
// The index is a row in the table of the feature or object type. Each enum's name has to equal the
// technical name of that row, so moving a row breaks these checks even if no name has changed.
#define FEATURE_NAME(feature, index) db::feature().table().rows[index].technicalName
    EXPECT_EQ(db::EnumNameOf<db::ArticyAchievementId>::value, FEATURE_NAME(Feature34, 0));
    EXPECT_EQ(db::EnumNameOf<db::ArticyEnumE>::value, FEATURE_NAME(Feature17, 0));
    EXPECT_EQ(db::EnumNameOf<db::ArticyEnumG>::value, FEATURE_NAME(Feature26, 0));
    EXPECT_EQ(db::EnumNameOf<db::ArticyEnumD>::value, FEATURE_NAME(Feature26, 1));
    EXPECT_EQ(db::EnumNameOf<db::ArticyEnumL>::value, FEATURE_NAME(Feature24, 1));
    EXPECT_EQ(db::EnumNameOf<db::AmbienceId>::value, FEATURE_NAME(Feature10, 9));
    EXPECT_EQ(db::EnumNameOf<db::ArticyEnumM>::value, FEATURE_NAME(Feature16, 2));
    EXPECT_EQ(db::EnumNameOf<db::ArticyEnumA>::value, FEATURE_NAME(Feature01, 5));
    EXPECT_EQ(db::EnumNameOf<db::SoundEffectId>::value, FEATURE_NAME(Feature06, 4));
    EXPECT_EQ(db::EnumNameOf<db::ArticyEnumB>::value, FEATURE_NAME(Feature07, 0));
    EXPECT_EQ(db::EnumNameOf<db::ArticyEnumK>::value, FEATURE_NAME(ObjectType12, 5));
    EXPECT_EQ(db::EnumNameOf<db::ArticyEnumH>::value, FEATURE_NAME(ObjectType12, 15));
#undef FEATURE_NAME
}

// Each fault is reported with object and property, and everything else is loaded.
TEST_F(StoryObjects, AWrongFileIsReportedAndNeverFatal) {
    // Each entry is one faulty object and a part of the message it has to cause. The faults go
    // from the object itself through its properties and features to the ways on and the syntax.
    // The number given for "honey", for example, is too large for 32 bits.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"type":"Thing","id":900})", "without a name"},
        {R"({"type":"Thing","id":0,"name":"X"})", "id 0"},
        {R"({"type":"Thing","id":-1,"name":"X"})", "\"id\""},
        {R"({"type":"Thing","id":1,"name":"X"})", "taken"},
        {R"({"type":"Thing","id":900,"name":"Every_Thing"})", "taken"},
        {R"({"type":"Thimble","id":900,"name":"X"})", "Thimble"},
        {R"({"type":"Thing","id":900,"name":"X","titel":"t"})", "X.titel"},
        {R"({"type":"Thing","id":900,"name":"X","card.title":"t"})", "X.card.title"},
        {R"({"type":"Thing","id":900,"name":"X","title":5})", "X.title"},
        {R"({"type":"Thing","id":900,"name":"X","shortId":-5})", "X.shortId"},
        {R"({"type":"Thing","id":900,"name":"X","color":[1,2]})", "X.color"},
        {R"({"type":"Thing","id":900,"name":"X","picture":{}})", "X.picture"},
        {R"({"type":"Thing","id":900,"name":"X","attachments":["Nobody"]})", "Nobody"},
        {R"({"type":"Thing","id":900,"name":"X","next":"Every_Step"})", "X.next"},
        {R"({"type":"Recipe","id":900,"name":"X","drink":5})", "X.drink"},
        {R"({"type":"Recipe","id":900,"name":"X","drink":{"sugar":5}})", "X.drink.sugar"},
        {R"({"type":"Recipe","id":900,"name":"X","drink":{"honey":99999999999}})", "X.drink.honey"},
        {R"({"type":"CharacterKey","id":900,"name":"X","keyHandover":{"keyNumber":3}})", "X.keyHandover.keyNumber"},
        {R"({"type":"CharacterKey","id":900,"name":"X","keyHandover":{"character":"Every_Thing"}})", "does not fit"},
        {R"({"type":"MusicAnnouncement","id":900,"name":"X","announcement":{"music":"Polka"}})", "Polka"},
        {R"({"type":"Step","id":900,"name":"X","when":"the moon is full"})", "the moon is full"},
        {R"({"type":"Step","id":900,"name":"X","next":["Nobody","Every_Step"]})", "Nobody"},
        {R"({"type":"Step","id":900,"name":"X","next":"Every_Thing"})", "cannot be led to"},
        {R"({"type":"Step","id":900,"name":"X","next":[{"label":"x"}]})", "\"to\""},
        {R"({"type":"Step","id":900,"name":"X","next":{"to":0}})", "X.next"},
        {R"({"type":"Step","id":900,"name":"X","otherwise":"Every_Step"})", "X.otherwise"},
        {R"({"type":"Step","id":900,"name":"X","exits":[{"go":1}]})", "X.exits"},
        {R"({"type":"Step","id":900,"name":"X","exits":[],"next":"Every_Step"})", "X.next"},
        {R"(5)", "list of objects"},
        {R"({"type":)", "parse error"},
    };
    for (auto& [text, expected] : cases) {
        // Loading anew frees id 900 and the name X, and gives each case the same story to start
        // with.
        load({kEveryType});
        StoryLoader loader(database(), db::createObject);
        // A correct object follows each faulty one, to show that the loader goes on after the
        // fault.
        loader.readText(std::string("[") + text + R"(,{"type":"Thing","id":901,"name":"After"}])", "test.json");
        loader.finish();
        // Exactly one: a fault must not bring further errors with it.
        ASSERT_EQ(loader.errors().size(), 1u) << text;
        EXPECT_NE(loader.errors()[0].find(expected), std::string::npos) << loader.errors()[0];
        // Checked only where the entry is a closed object. The unfinished one breaks the syntax of
        // the whole list, so what follows it cannot be read.
        if (std::string_view(text).ends_with('}')) {
            EXPECT_NE(database().find(901), nullptr) << text;
        }
        errors.clear();
    }
}

}
