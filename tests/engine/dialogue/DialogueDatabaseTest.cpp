/*
 * Tries the story database and the values around it on small stories built from plain nodes.
 * StoryFixture supplies three variables and numbers the nodes from 1, which the expected ids rely
 * on. Change listeners gather what is reported, so that the order and number of reports can be
 * compared as well as the final state. The conversions of DynamicValue need no story, apart from
 * those that look up an object.
 */
#include "engine/core/Errors.h"
#include "tests/engine/dialogue/StoryFixture.h"

using namespace engine;

namespace {

using DialogueDatabaseTest = StoryFixture;

TEST_F(DialogueDatabaseTest, MayBeUsedWhileItIsLoading) {
    DialogueDatabase* seen = nullptr;
    // Replaces the fixture's source. The inner call must return the database that is being filled
    // and not start another load.
    DialogueDatabase::setSource([&](DialogueDatabase&) { seen = &DialogueDatabase::instance(); });
    EXPECT_EQ(&DialogueDatabase::instance(), seen);
}

TEST_F(DialogueDatabaseTest, FindsObjectsByIdAndName) {
    Node &first = node("twin"), &second = node("twin");
    EXPECT_EQ(database().find(2), &second);
    EXPECT_EQ(database().find(0), nullptr);
    EXPECT_EQ(database().findByName("twin"), &first);
    // Number 2 is taken, so nothing is added, and the list below stays at two nodes.
    EXPECT_EQ(database().add(std::make_unique<Node>(), 2, "late"), nullptr);
    EXPECT_EQ(database().all<Node>(), (std::vector<Node*>{&first, &second}));
}

TEST_F(DialogueDatabaseTest, ACloneReportsUnderItsOwnNumber) {
    Node& original = node("guest");
    original.entrances[0].Condition = std::make_shared<ConditionScript>(7, original.id());
    std::vector<uint32_t> instances;
    const auto listener =
        database().changed.on([&](const PropertyChange& change) { instances.push_back(change.instance); });

    auto& clone = static_cast<Node&>(database().clone(original));
    // Node reports a change while its properties are copied, so the clone must have its number
    // before that.
    EXPECT_EQ(instances, std::vector{clone.instanceNumber});
    EXPECT_NE(clone.instanceNumber, 0u);
    EXPECT_EQ(clone.id(), original.id());
    EXPECT_EQ(clone.technicalName(), "guest");
    EXPECT_EQ(database().find(original.id()), &original);
    EXPECT_EQ(database().find(original.id(), clone.instanceNumber), &clone);
    EXPECT_EQ(database().all<Node>().size(), 1u);
    // A new Node already has one blank entrance and the copy is appended, so the copied pin is at
    // the back.
    ASSERT_NE(clone.entrances.back().Condition, nullptr);
    EXPECT_EQ(clone.entrances.back().Condition->ownerInstance(), clone.instanceNumber);
    EXPECT_EQ(clone.entrances.back().OwnerInstanceNumber, clone.instanceNumber);
}

TEST_F(DialogueDatabaseTest, ACopiedReferenceListForgetsWhatItHadResolved) {
    Node &a = node("a"), &b = node("b"), &c = node("c");
    ReferenceListHolder from, to;
    from.setFromList(std::make_shared<ObjectList>(ObjectList{&b, &c}));
    to.setFromList(std::make_shared<ObjectList>(ObjectList{&a, &a}));
    from.copyInto(to);
    EXPECT_EQ(*to.getObjects(), (ObjectList{&b, &c}));
    to.setIds({99, a.id()});
    EXPECT_EQ(*to.getObjects(), ObjectList{&a}); // what names nothing is left out
    EXPECT_THROW(to.setFromList(nullptr), NullReference);
}

TEST_F(DialogueDatabaseTest, PutsStoryVariablesIntoTexts) {
    // Works on the starting values: Door.Open false, Door.Knocks 3, Door.Green true. In the last
    // text the inner token is replaced within its outer brackets, and the unclosed one is left.
    const std::pair<const char*, const char*> cases[] = {
        {"", ""},
        {"Knocked [Door.Knocks] times", "Knocked 3 times"},
        {"[Door.Green][Door.Open]", "truefalse"},
        {"[name] [[Door.Knocks]] [Door.Knocks", "[name] [3] [Door.Knocks"}, // other tokens stay
    };
    for (auto [text, expected] : cases) EXPECT_EQ(resolveText(nullptr, text), expected);
}

TEST_F(DialogueDatabaseTest, VariablesKeepTheirPlacesAndValues) {
    auto& story = variables();
    std::vector<std::string> changes;
    const auto listener = story.changed.on([&](std::string_view name, const DynamicValue& value) {
        changes.push_back(std::string(name) + "=" + value.toText());
    });
    EXPECT_TRUE(story.getBool(1)); // booleans and integers are counted apart
    EXPECT_EQ(story.getInt(0), 3);
    story.setInt(0, 3);
    story.set("Door.Open", true);
    // No such variable exists: the call neither throws nor reports, and reading it gives none.
    story.set("Door.Bell", true);
    EXPECT_EQ(changes, (std::vector<std::string>{"Door.Knocks=3", "Door.Open=true"})); // equal values are reported too
    EXPECT_TRUE(story.get("Door.Bell").none());
    // There is one integer, so its only index is 0.
    EXPECT_THROW(story.setInt(1, 0), RangeError);
    EXPECT_THROW(story.getBool(-1), RangeError);

    // Keeps Door.Open as set above; reset is what brings back false.
    story.initialise(true);
    EXPECT_TRUE(story.getBool(0));
    story.reset();
    EXPECT_FALSE(story.getBool(0));
    EXPECT_EQ(story.capture().size(), 3u);
}

TEST_F(DialogueDatabaseTest, TrialsNestAndLeaveNoTrace) {
    auto& story = variables();
    story.setInt(0, 1);
    {
        const GlobalVariables::Trial outer(&story);
        story.setInt(0, 2);
        {
            const GlobalVariables::Trial inner(&story);
            story.setInt(0, 4);
            // Written twice in one trial, the value must still go back to 2, from before the
            // trial, and not to 4.
            story.setInt(0, 5);
            story.setBool(0, true);
        }
        EXPECT_EQ(story.getInt(0), 2);
        EXPECT_TRUE(story.inTrial());
    }
    EXPECT_EQ(story.getInt(0), 1);
    EXPECT_FALSE(story.getBool(0));
    EXPECT_FALSE(story.inTrial());
}

TEST(DynamicValue, ConvertsForAccessByName) {
    const DynamicValue none, mood = EnumValue{"mood", 4};
    EXPECT_EQ(none.toText(), "");
    EXPECT_EQ(DynamicValue(2.5f).toText(), "2.5");
    EXPECT_FALSE(none.toBool());
    EXPECT_TRUE(DynamicValue(" True ").toBool());
    EXPECT_THROW(DynamicValue("yes").toBool(), FormatError);
    EXPECT_THROW(DynamicValue(Color()).toBool(), InvalidCast);

    // Halves go to the even neighbour: 2.5 gives 2, 3.5 gives 4 and -2.5 gives -2.
    const std::pair<DynamicValue, int32_t> whole[] = {{none, 0}, {2.5, 2}, {3.5, 4}, {-2.5, -2}, {"12", 12}, {mood, 4}};
    for (auto& [value, expected] : whole) EXPECT_EQ(value.toInt(), expected) << value.toText();
    EXPECT_THROW(DynamicValue("2.5").toInt(), FormatError);
    // 3000000000 fits uint32_t but is above 2147483647, the largest int32_t.
    EXPECT_THROW(DynamicValue(uint32_t(3000000000)).toInt(), OverflowError);
    EXPECT_THROW(DynamicValue(1e10).toInt(), OverflowError);
    EXPECT_EQ(DynamicValue("2.5").toFloat(), 2.5f);

    EXPECT_EQ(DynamicValue(uint32_t(7)).toUint(), 7u);
    // The held type must match: even a 7 that would fit is refused.
    EXPECT_THROW(DynamicValue(int32_t(7)).toUint(), InvalidCast);
    EXPECT_THROW(none.toUint(), NullReference);
    EXPECT_EQ(mood.toEnumNumber(), 4);
    EXPECT_EQ(DynamicValue(99).toEnumNumber(), 99);
    EXPECT_THROW(DynamicValue("4").toEnumNumber(), InvalidCast);
    EXPECT_THROW(none.toEnumNumber(), NullReference);
}

TEST_F(DialogueDatabaseTest, FindsTheObjectThatAValueMeans) {
    Node& guest = node("guest");
    const DynamicValue means[] = {&guest, guest.id(), "guest", ScriptValue(DynamicValue(&guest))};
    for (const DynamicValue& value : means) EXPECT_EQ(value.toObject(), &guest);
    // An empty value, an unknown name and a fraction are no errors here; they mean no object.
    for (const DynamicValue& value : {DynamicValue(), DynamicValue("nobody"), DynamicValue(1.5f)})
        EXPECT_EQ(value.toObject(), nullptr);
}

}
