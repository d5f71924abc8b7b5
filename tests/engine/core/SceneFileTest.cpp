/*
 * Turns JSON scenes and prefabs into live objects and checks the result: fields, references
 * between objects, event calls, error messages, and the loading and unloading of scenes. The
 * component types name what a file may set or call in kFields and kMethods, and SetUp registers
 * them before anything boots, because a scene refers to them by type name. Each test writes its
 * content first and then boots with it as the project scene. Later loads and unloads take effect
 * only as frames run.
 */
#include "engine/assets/Asset.h"
#include "engine/core/MethodBinding.h"
#include "engine/core/Types.h"
#include "engine/test/TestApp.h"

#include "engine/core/Scene.h"
#include "engine/core/Transform.h"

namespace engine {
namespace {

enum class Wood { Oak, Pine };
// The names stand in the order of the enumerators; a new wood needs its name at the matching
// place.
constexpr std::array<std::string_view, 2> enumNames(Wood) { return {"Oak", "Pine"}; }

struct ISeat {
    virtual ~ISeat() = default;
};
struct Furniture : Component {
    int legs = 4;
    Wood wood = Wood::Oak;
    // The parameter hides the field, hence this->. The field is not listed in kFields, so its
    // value is a trace of the calls made.
    void Polish(float shine) { this->shine = shine; }
    float shine = 0;
    static constexpr auto kFields = fields<&Furniture::legs, &Furniture::wood>();
    static constexpr auto kMethods = std::tuple{method("Polish", &Furniture::Polish)};
};
struct Chair : Furniture, ISeat {
    Ref<Furniture> table;
    // Any component would fit this type, so a file must say which one it means, as in
    // "#a/t:Furniture".
    Ref<Component> partOfCopy;
    std::optional<Vec2> cushion;
    Event<> onSit;
    Event<float> onLean;
    bool tableKnownWhenAwake = false;
    // 3 differs from the default of 4, so this is true only if both the reference and the table's
    // own fields were set before waking.
    void awake() override { tableKnownWhenAwake = table && table->legs == 3; }
    // Naming the base first brings its fields along, so that "legs" and "wood" can be set on a
    // Chair too.
    static constexpr auto kFields =
        fields<Furniture, &Chair::table, &Chair::partOfCopy, &Chair::cushion, &Chair::onSit, &Chair::onLean>();
};
struct Guest : Component {
    std::vector<Ref<ISeat>> seats;
    static constexpr auto kFields = fields<&Guest::seats>();
};

struct SceneFileTest : TestApp {
    void SetUp() override { registerTypes<Furniture, Chair, Guest>(); }
    void bootWith(std::string_view scene) {
        // Must come before boot, which reads the scene.
        write("scenes/inn.json", scene);
        boot({}, {.content = contentDir(), .projectScene = "scenes/inn.json"});
    }
};

TEST_F(SceneFileTest, ReferencesAreSetBeforeAnythingWakes) {
    // The chair refers to a table and a rug that appear later in the file, so references can be
    // resolved only once all the objects exist.
    bootWith(R"({ "objects": [
        { "id": "chair", "name": "Chair", "pos": [1, 2], "rot": [0, 0, 90], "scale": [2, 2, 2],
          "components": [ { "type": "Chair", "table": "#table", "cushion": [3, 4],
                            "onSit": [ { "target": "#table", "method": "Polish", "arg": 0.5 },
                                       { "target": "#rug", "method": "setActive", "arg": false } ],
                            "onLean": [ { "target": "#table", "method": "Polish" } ] } ] },
        { "name": "Room", "children": [
            { "id": "table", "components": [ { "type": "Furniture", "legs": 3, "wood": "Pine" } ] },
            { "id": "rug" } ] },
        { "name": "Anna", "active": false, "components": [ { "type": "Guest", "seats": [ "#chair", "#chair" ] } ] } ] })");

    auto* chair = findByName("Chair")->get<Chair>();
    auto* table = findByName("table")->get<Furniture>();
    EXPECT_TRUE(chair->tableKnownWhenAwake);
    EXPECT_EQ(table->wood, Wood::Pine);
    EXPECT_EQ(chair->cushion, (Vec2{3, 4}));
    // Two numbers are enough for a position; z stays 0.
    EXPECT_EQ(chair->transform().localPosition(), (Vec3{1, 2, 0}));
    // An object without a name is called by its id.
    EXPECT_EQ(table->object().path(), "Room/table");

    // One emit runs both listed calls, each with the argument written in the file: 0.5 for the
    // table and false for the rug.
    chair->onSit.emit();
    EXPECT_EQ(table->shine, 0.5f);
    // The rug still exists, but searching by name passes over inactive objects.
    EXPECT_EQ(findByName("rug"), nullptr);
    // No argument is written for this call, so the event's own value goes through.
    chair->onLean.emit(0.25f);
    EXPECT_EQ(table->shine, 0.25f);

    // Anna is inactive and cannot be found by name, so she is reached as the last root.
    const Guest* guest = Scenes::project().roots().back()->get<Guest>();
    // The cast moves the pointer to the ISeat part of the chair, which is what the reference
    // holds. Index 1 shows that a repeated entry is kept.
    EXPECT_EQ(guest->seats.at(1).get(), static_cast<ISeat*>(chair));
}

TEST_F(SceneFileTest, MistakesAreNamedAndTheRestIsLoaded) {
    // Messages lead from the file over the object's path to the component and field. 5000000000 is
    // a whole number but exceeds the 2147483647 that a 32-bit int can hold.
    for (const char* error : {"scenes/inn.json: Inn/Slot Chair.table: no object \"#h2\"",
                              "scenes/inn.json: Inn/Slot Chair.colour: unknown field",
                              "scenes/inn.json: Inn/Slot Barrel: unknown component type \"Barrel\"",
                              "scenes/inn.json: Inn/Slot Chair.legs: expected a whole number",
                              "scenes/inn.json: Inn/Slot Furniture.legs: 5000000000 is out of range",
                              "scenes/inn.json: Inn.postion: unknown field",
                              "scenes/inn.json: Inn/Slot Chair.table: the object has no Furniture",
                              "scenes/inn.json: Inn/Slot Chair.partOfCopy: say which component: \"#inn:Type\"",
                              "scenes/inn.json: Inn/Slot Chair.partOfCopy: the object has no Chair",
                              "scenes/inn.json: Inn/Slot Chair.onSit[0]: no method \"Fly\" on Inn",
                              "scenes/inn.json: Inn/Slot Chair.wood: unknown value \"Ash\""})
        expectError(error);
    bootWith(
        R"({ "objects": [ { "id": "inn", "name": "Inn", "postion": [0, 0], "children": [ { "name": "Slot", "components": [
        { "type": "Barrel" },
        { "type": "Chair", "table": "#h2", "colour": 3, "legs": "many", "wood": "Ash",
          "onSit": [ { "target": "#inn", "method": "Fly" } ] },
        { "type": "Chair", "table": "#inn", "partOfCopy": "#inn" },
        { "type": "Chair", "partOfCopy": "#inn:Chair" },
        { "type": "Furniture", "legs": 5000000000 } ] } ] } ] })");
    frames();
    // The transform, three chairs and one Furniture: a wrong field costs only that field, while
    // the unknown Barrel adds nothing.
    EXPECT_EQ(findByName("Slot")->components().size(), 5u);
}

TEST_F(SceneFileTest, AFailedLoadAnswersNothingAndTheGameGoesOn) {
    bootWith(R"({ "objects": [ { "name": "Inn" } ] })");
    write("scenes/broken.json", R"({ "objects": [ { "name": )");
    expectError("scenes/broken.json");
    expectError("scenes/missing.json");
    int answered = 0;
    Bag waiting;
    // One file breaks off in the middle and the other does not exist; both must answer, with ok()
    // false.
    for (const char* path : {"scenes/broken.json", "scenes/missing.json"})
        waiting += Scenes::load(path).onDone([&](Load<Scene>& load) { answered += !load.ok(); });
    frames(2);
    EXPECT_EQ(answered, 2);
    // Only the project scene is there, so the failed loads left no half-made scene behind.
    EXPECT_EQ(Scenes::all().size(), 1u);
    EXPECT_TRUE(findByName("Inn"));
}

TEST_F(SceneFileTest, ScenesComeAndGoBesideTheProjectScene) {
    bootWith(R"({ "objects": [ { "name": "Inn" } ] })");
    write("scenes/cellar.json", R"({ "objects": [ { "name": "Barrel" } ] })");
    Scene& project = Scenes::project();
    auto kept = std::make_shared<int>();
    Scenes::loadSingle("scenes/cellar.json");
    EXPECT_EQ(findByName("Barrel"), nullptr);
    frames();
    ASSERT_TRUE(findByName("Barrel"));
    EXPECT_EQ(Scenes::active().name, "scenes/cellar.json");
    // New objects belong to the active scene, so the mug goes when the cellar is unloaded.
    const Ref<GameObject> mug = GameObject::create("Mug");
    Scenes::active().keepAlive(kept);

    Scenes::unload(Scenes::active());
    EXPECT_TRUE(mug);
    frames();
    EXPECT_FALSE(mug);
    // While loaded, the scene held a share of the pointer; a count of 1 means it has let go.
    EXPECT_EQ(kept.use_count(), 1);
    EXPECT_EQ(&Scenes::active(), &project);
    expectError("the project scene cannot be unloaded");
    Scenes::unload(project);
}

TEST_F(SceneFileTest, PrefabCopiesShareNothing) {
    write("prefabs/set.json", R"({ "name": "Set", "components": [ { "type": "Chair", "table": "#t" } ],
        "children": [ { "id": "t", "name": "Table", "pos": [1, 0], "components": [ { "type": "Furniture", "legs": 3 } ] } ] })");
    // Override keys start at the prefab's root: "Chair.legs" is a field on the root itself,
    // "Table/Furniture.legs" one on its child Table.
    bootWith(R"({ "objects": [
        { "id": "a", "prefab": "prefabs/set.json", "pos": [5, 0], "override": { "Chair.legs": 1, "Table/Furniture.legs": 7 } },
        { "name": "Other", "components": [ { "type": "Chair", "partOfCopy": "#a/t:Furniture" } ] } ] })");

    auto* placed = findByName("Set");
    ASSERT_TRUE(placed);
    auto* table = placed->child(0).get<Furniture>();
    // "#t" is resolved inside the copy, so each copy's chair points to its own table.
    EXPECT_EQ(placed->get<Chair>()->table, table);
    EXPECT_EQ(placed->get<Chair>()->legs, 1);
    EXPECT_EQ(table->legs, 7);
    EXPECT_EQ(findByName("Other")->get<Chair>()->partOfCopy, table) << "the part that is named, not the transform";
    EXPECT_EQ(placed->transform().position(), (Vec3{5, 0, 0}));

    const auto prefab = Assets::get<Prefab>("prefabs/set.json");
    GameObject& copy = Assets::instantiate(*prefab, &placed->transform());
    EXPECT_EQ(copy.name, "Set");
    // The copy has no offset from its parent, so it takes the parent's place at (5, 0, 0).
    EXPECT_EQ(copy.transform().position(), (Vec3{5, 0, 0}));
    EXPECT_EQ(copy.get<Chair>()->table, copy.child(0).get<Furniture>());
    // 3 comes from the prefab file; the 7 belongs to the placed copy alone.
    EXPECT_EQ(copy.child(0).get<Furniture>()->legs, 3);
    EXPECT_EQ(Assets::instantiate(*prefab, Vec3{1, 2, 3}).transform().position(), (Vec3{1, 2, 3}));
    // The prefab's chair names no legs and keeps the default of 4, untouched by the override to 1.
    EXPECT_EQ(prefab->peek<Chair>()->legs, 4);
}

}
}
