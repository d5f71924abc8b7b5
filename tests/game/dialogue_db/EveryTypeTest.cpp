// What holds for every type of database object, proved on one object of each.

#include "tests/game/dialogue_db/StoryFixture.h"

using namespace engine;
using db::Kind;

namespace {

// A property with the name that reaches it from its object: "title" or "guest.key".
struct Path {
    std::string name;
    const db::PropDef* definition;
    // Name under which a write is reported. An object's own property uses its technical name, a
    // feature's property the table's reporting name and the member, so that one can differ from
    // the path.
    std::string reportedAs;
};

// The parameter is a type name; the file holds one object called "Every_" plus that name.
class EveryType : public StoryTest<testing::TestWithParam<std::string_view>> {
  protected:
    void SetUp() override {
        StoryTest::SetUp();
        load({kEveryType});
        subject = &object<db::ObjectType>("Every_" + std::string(GetParam()));
    }

    // Tries the cast to each template object type in turn. The result is null for a type without
    // template as well as for a template never set.
    static const db::TemplateBase* templateOf(const DatabaseObject& object) {
        const db::TemplateBase* found = nullptr;
#define TEMPLATE_OBJECT(number, ...)                                                                                   \
    if (auto* typed = dynamic_cast<const db::TemplateObject##number*>(&object)) found = typed->Template();
        TEMPLATES(TEMPLATE_OBJECT, TEMPLATE_OBJECT, TEMPLATE_OBJECT)
#undef TEMPLATE_OBJECT
        return found;
    }

    // Own properties come first, then those of each feature. The paths point into the tables,
    // which belong to the type and not to the object, so they stay valid.
    static std::vector<Path> paths(const db::ObjectType& object) {
        std::vector<Path> found;
        for (const db::PropDef& row : object.table().rows)
            found.push_back({std::string(row.technicalName), &row, std::string(row.technicalName)});
        const db::TemplateBase* held = templateOf(object);
        for (size_t i = 0; held && i < held->featureClasses().size(); ++i) {
            const db::PropertyTable& table = held->feature(i)->table();
            for (const db::PropDef& row : table.rows)
                found.push_back(
                    {std::string(held->featureClasses()[i].technicalName) + "." + std::string(row.technicalName), &row,
                     std::string(table.reportsAs) + "." + std::string(row.member)});
        }
        return found;
    }

    // References are copied without a report.
    static bool isReported(const Path& path) {
        return path.definition->kind != Kind::Reference && path.definition->kind != Kind::ReferenceList;
    }
    static DynamicValue read(DatabaseObject& from, const Path& path) {
        auto value = from.getPropertyByName(path.name);
        return value ? value->value() : DynamicValue("nothing under " + path.name);
    }
    // Something else of the same kind, as a caller by name would pass it.
    static DynamicValue another(const DynamicValue& value, const Path& path) {
        switch (path.definition->kind) {
        case Kind::Text:
        case Kind::String:
            return "another";
        case Kind::Bool:
            return !*value.get<bool>();
        case Kind::Int:
            return *value.get<int32_t>() + 1;
        case Kind::Uint:
            return *value.get<uint32_t>() + 1;
        case Kind::Ulong:
            return *value.get<uint64_t>() + 1;
        case Kind::Float:
            return *value.get<float>() + 1;
        case Kind::Enum:
            // A plain number is passed for an enum, and its range is not checked, so going one
            // past the last value is fine.
            return value.get<EnumValue>()->number + 1;
        case Kind::Colour:
            return Color{1, 1, 1, 1};
        case Kind::Vector:
            return Vec2{8, 9};
        case Kind::Area:
            return Rect{8, 9, 10, 11};
        case Kind::Time:
            return DateTime{2001, 2, 3};
        default:
            return {}; // absent: a held object or a reference may be
        }
    }

    db::ObjectType* subject = nullptr;
};

// The suffix of a test may hold only letters, digits and underscores, which the type names have to
// keep to.
INSTANTIATE_TEST_SUITE_P(Story, EveryType, testing::ValuesIn(db::typeNames()),
                         [](auto& info) { return std::string(info.param); });

TEST_P(EveryType, LoadsEveryProperty) {
    EXPECT_TRUE(errors.empty());
    EXPECT_TRUE(changes.empty()); // loading reports nothing
    const auto empty = db::createObject(GetParam());
    const auto& fresh = dynamic_cast<db::ObjectType&>(*empty);
    for (const Path& path : paths(*subject)) {
        const DynamicValue value = read(*subject, path);
        // The file gives values that differ from the defaults, so a property that the loader
        // skipped would show as absent, 0 or false.
        EXPECT_FALSE(value.none()) << path.name;
        EXPECT_NE(value, DynamicValue(0)) << path.name;
        EXPECT_NE(value, DynamicValue(false)) << path.name;
        if (path.definition->kind == Kind::ReferenceList) {
            EXPECT_EQ((*value.get<std::shared_ptr<ObjectList>>())->size(), 2u) << path.name;
        }
    }
    // One table serves all objects of a type.
    EXPECT_EQ(&fresh.table(), &subject->table());
    const db::TemplateBase* held = templateOf(*subject);
    for (size_t i = 0; held && i < held->featureClasses().size(); ++i)
        EXPECT_EQ(held->feature(i)->OwnerObjectId(), subject->id());
}

TEST_P(EveryType, ReportsEachWriteByName) {
    for (const Path& path : paths(*subject)) {
        if (path.definition->kind == Kind::ReferenceList) continue; // takes a list only
        const DynamicValue value = another(read(*subject, path), path);
        changes.clear();
        subject->setPropertyByName(path.name, value);
        subject->setPropertyByName(path.name, value); // an equal value is reported as well
        ASSERT_EQ(changes.size(), 2u) << path.name;
        EXPECT_EQ(changes[0].id, subject->id());
        EXPECT_EQ(changes[0].instance, 0u);
        EXPECT_EQ(changes[0].property, path.reportedAs);
        EXPECT_FALSE(changes[0].before.none()) << path.name;
        // The second report starts where the first ended, though nothing changed.
        EXPECT_EQ(changes[1].before, changes[0].now) << path.name;
        // A text is reported by its key, while reading it goes through the fixture's lookup, which
        // puts the key in angle brackets.
        if (path.definition->kind != Kind::Text) continue;
        EXPECT_EQ(changes[0].now, DynamicValue("another")); // keys, not texts
        EXPECT_EQ(read(*subject, path), DynamicValue("<another>"));
    }
}

TEST_P(EveryType, ClonesHaveEverythingAndShareNothingThatChanges) {
    auto& clone = dynamic_cast<db::ObjectType&>(database().clone(*subject));
    ASSERT_EQ(typeid(clone), typeid(*subject));
    // Counts the properties whose copying is reported; cloning must give exactly one report for
    // each.
    size_t reported = 0;
    for (const Path& path : paths(*subject)) {
        reported += isReported(path);
        const DynamicValue original = read(*subject, path), copied = read(clone, path);
        switch (path.definition->kind) {
        case Kind::ReferenceList:
            // The lists themselves are compared here: the clone's has the same objects in it. The
            // case then falls through to the check that the two are separate lists.
            EXPECT_EQ(**original.get<std::shared_ptr<ObjectList>>(), **copied.get<std::shared_ptr<ObjectList>>());
            [[fallthrough]];
        case Kind::VectorList:
        case Kind::RecordList:
        case Kind::ConditionPins:
        case Kind::InstructionPins:
        case Kind::Condition:
        case Kind::Instruction:
            EXPECT_FALSE(copied.none()) << path.name;
            EXPECT_NE(original, copied) << path.name; // a list or script of its own
            break;
        default:
            // Other values are equal in both, and a reference still leads to the same object.
            EXPECT_EQ(original, copied) << path.name;
        }
    }
    EXPECT_EQ(changes.size(), reported);

    changes.clear();
    for (const Path& path : paths(clone)) {
        if (path.definition->kind == Kind::ReferenceList) continue;
        const DynamicValue original = read(*subject, path);
        clone.setPropertyByName(path.name, another(read(clone, path), path));
        // Each write to the clone has to leave the original's value as it was read just before.
        EXPECT_EQ(read(*subject, path), original) << path.name;
        // A clone keeps the id of its original, so only the instance number tells their reports
        // apart. The original reports instance 0.
        EXPECT_EQ(changes.back().id, subject->id());
        EXPECT_EQ(changes.back().instance, clone.instanceNumber) << path.name;
    }
}

TEST_P(EveryType, LeavesUnknownNamesAlone) {
    // Names are matched with letter case, so "Title" does not reach "title"; this and the unknown
    // name make the two errors.
    subject->setPropertyByName("Title", "wrong letter case");
    EXPECT_FALSE(subject->getPropertyByName("nothing"));
    EXPECT_EQ(errors.size(), 2u);
    errors.clear();
    EXPECT_EQ(subject->getPropertyByName("Id")->value(), DynamicValue(subject->id()));
    EXPECT_TRUE(changes.empty());
    if (!templateOf(*subject)) return;
    // Here the feature is unknown, empty, or really a property, or the property is empty. None may
    // fall back to the object's own title.
    for (const char* path : {"nothing.key", ".title", "guest.", "title.key"}) { // never reach the object's own
        subject->setPropertyByName(path, "x");
        EXPECT_FALSE(subject->getPropertyByName(path)) << path;
    }
    EXPECT_TRUE(changes.empty());
}

}
