#include "engine/assets/Asset.h"
#include "engine/core/Types.h"
#include "engine/test/TestApp.h"

namespace engine {
namespace {

struct Recipe : Asset {
    std::string title = "none";
    Ref<Recipe> next;
    int loads = 0;
    void afterLoad() override { ++loads; }
    static constexpr auto kFields = fields<&Recipe::title, &Recipe::next>();
};
struct Prices : ConfigAsset<Prices> {
    static constexpr auto kPath = "config/prices.json";
    int beer = 0;
    static constexpr auto kFields = fields<&Prices::beer>();
};
struct Door : Component {
    int width = 0;
    static constexpr auto kFields = fields<&Door::width>();
};

struct AssetTest : TestApp {
    AssetTest() { registerTypes<Recipe, Prices, Door>(); }
};

TEST_F(AssetTest, APathNamesOneAssetAndCirclesAreAllowed) {
    write("a.json", R"({"title":"A","next":"b.json"})");
    write("b.json", R"({"title":"B","next":"a.json"})");
    boot();
    const Ref<Recipe> a = Assets::get<Recipe>("a.json");
    ASSERT_TRUE(a);
    EXPECT_EQ(a->next->title, "B");
    EXPECT_EQ(a->next->next, a);
    EXPECT_EQ(a->loads, 1);
    EXPECT_EQ(a->path(), "a.json");

    write("a.json", R"({"title":"new"})");
    Assets::drop("a.json");
    EXPECT_FALSE(a);
    EXPECT_EQ(Assets::get<Recipe>("a.json")->title, "new");
}

TEST_F(AssetTest, LoadsFinishInALaterFrameInTheOrderStarted) {
    write("a.json", "{}");
    write("b.json", "{}");
    boot();
    std::string order;
    auto first = Assets::load<Recipe>("a.json"), second = Assets::load<Recipe>("b.json");
    Bag waiting;
    waiting += second.onDone([&](auto&) { order += "b"; });
    waiting += first.onDone([&](auto& load) {
        order += "a";
        waiting += load.onDone([&](auto&) { order += "late"; });
        waiting += Assets::load<Recipe>("a.json").onDone([&](auto&) { order += "again"; });
    });
    EXPECT_FALSE(first.done());
    frames();
    EXPECT_EQ(order, "ab");
    frames();
    EXPECT_EQ(order, "ablateagain");
}

TEST_F(AssetTest, WaitingFinishesAtOnceAndCallsBackOnce) {
    write("a.json", "{}");
    boot();
    int calls = 0;
    auto load = Assets::load<Recipe>("a.json");
    const auto waiting = load.onDone([&](auto&) { ++calls; });
    load.onDone([&](auto&) { ++calls; }).end(); // whoever no longer waits is not told
    EXPECT_TRUE(load.wait());
    EXPECT_EQ(calls, 1);
    frames(2);
    EXPECT_EQ(calls, 1);
}

TEST_F(AssetTest, BrokenFilesAreLoggedAndReadNull) {
    write("broken.json", "{ \"title\": ");
    write("odd.json", R"({"title":"kept","tite":1,"next":"nowhere.json"})");
    boot();
    bool told = false;
    auto missing = Assets::load<Recipe>("missing.json");
    const auto waiting = missing.onDone([&](auto& load) { told = !load.ok(); });
    frames();
    EXPECT_TRUE(told);
    EXPECT_FALSE(Assets::get<Recipe>("broken.json"));
    EXPECT_EQ(Assets::get<Recipe>("odd.json")->title, "kept");
    EXPECT_FALSE(Prices::held());
    EXPECT_THROW(Prices::instance(), InvalidOperation);
    for (auto part : {"missing file: missing.json", "broken.json: ", "odd.json: tite: unknown field",
                      "missing file: nowhere.json", "odd.json: next: cannot load", "missing file: config/prices.json"})
        expectError(part);
    EXPECT_EQ(errors().size(), 6u);
}

TEST_F(AssetTest, ConfigurationIsSharedAndMayStartWithAByteOrderMark) {
    write("config/prices.json", "\xEF\xBB\xBF{\"beer\": 3}");
    boot();
    Prices::instance().beer++;
    EXPECT_EQ(Prices::instance().beer, 4);
    EXPECT_TRUE(Prices::held());
}

TEST_F(AssetTest, PrefabCopiesArePlacedPeekedAtAndReleased) {
    write("door.json", R"({"name":"Door","pos":[1,0,0],"components":[{"type":"Door","width":7}]})");
    boot();
    const AssetRef<Prefab> door("door.json");
    EXPECT_EQ(door.get()->peek<Door>()->width, 7);
    EXPECT_EQ(findByName("Door"), nullptr) << "peeking must not leave a copy";

    GameObject& parent = GameObject::create("Wall");
    auto copy = Assets::instantiate(door, &parent.transform());
    auto released = Assets::instantiate(door, &parent.transform());
    released.release();
    frames();
    ASSERT_TRUE(copy.ok());
    EXPECT_EQ(copy.result()->get<Door>()->width, 7);
    EXPECT_EQ(parent.childCount(), 1) << "released before it was there";
    const Ref<GameObject> object = copy.result();
    copy.release();
    EXPECT_FALSE(object);
}

}
}
