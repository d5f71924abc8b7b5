/*
 * Checks two lookups by key: a drink catalogue read from a JSON file, and a cache that holds
 * preloaded character prefabs. The fixtures write the files before a test first asks for them and
 * release the shared catalogue before the app is taken down. The catalogue is read with its first
 * set and then with set 1 added, while the cache is taken through preload, destruction, a second
 * preload and release.
 */
#include "engine/core/Types.h"
#include "game/things/catalogues/AddressableAssetCache.h"
#include "game/things/catalogues/CharacterCatalogue.h"
#include "game/things/catalogues/ThingCatalogues.h"
#include "tests/game/persistence/PersistenceTest.h"

using namespace engine;

namespace {

// Pictures are not needed to tell entries apart: a set-1 entry that was loaded in spite of its twin in set 0 would be
// seen by its height, and an asset that was loaded too early by the error about the missing file.
struct CatalogueTest : TestApp {
    void SetUp() override {
        registerTypes<DrinkCatalogue>();
        boot();
        // Tea stands here three times with heights 1, 2 and 3, so the height tells which entry
        // won: the first one of set 0 must stay, even after set 1 is loaded.
        write("config/drinks.json", R"({ "drinks": [
            { "key": "Late", "contentSet": 1, "servedHeight": 4, "icon": "missing-late.png" },
            { "key": "Tea", "servedHeight": 1 }, { "key": "Tea", "servedHeight": 2, "icon": "missing-twin.png" },
            { "key": "Tea", "contentSet": 1, "servedHeight": 3, "icon": "missing-other-set.png" }] })");
    }
    void TearDown() override {
        // The instance is shared by the whole process, so it is released here for the next test to
        // start with a new one.
        DrinkCatalogue::release();
        TestApp::TearDown();
    }
};

TEST_F(CatalogueTest, LoadsEachKeyOnceAndTheSecondSetWhenAsked) {
    DrinkCatalogue& drinks = DrinkCatalogue::instance();
    EXPECT_EQ(drinks.GetServedHeight("Tea"), 1);
    // Until set 1 is asked for, Late is an unknown key and gives the defaults, height 0 and no
    // icon, without an error.
    EXPECT_EQ(drinks.GetServedHeight("Late"), 0);
    EXPECT_FALSE(drinks.GetIcon("Late"));

    // Only the icon of Late may be reported as missing. The second Reload(1) must not change what
    // the first one loaded.
    expectError("missing-late.png");
    drinks.Reload(1);
    drinks.Reload(1);
    EXPECT_EQ(drinks.GetServedHeight("Tea"), 1);
    EXPECT_EQ(drinks.GetServedHeight("Late"), 4);
    EXPECT_FALSE(drinks.GetIcon("Late"));
}

struct AssetCacheTest : TestApp {
    void SetUp() override {
        registerTypes<CharacterCatalogue, CharacterProfile>();
        boot();
        for (const char* name : {"plain", "first", "second"})
            write("prefabs/" + std::string(name) + ".json", "{ \"name\": \"" + std::string(name) + "\" }");
        write("characters/bram.json", R"({ "prefabReference": "prefabs/plain.json", "useVariantSetting": true,
            "prefabVariants": ["prefabs/first.json", "prefabs/second.json"], "variantSetting": 14 })");
        write("config/characters.json", R"({ "characters": [{ "key": "Bram", "profile": "characters/bram.json" }] })");
        saves.Settings().SetInt(SettingKey::MenuOption, 0);
    }
    void TearDown() override {
        CharacterCatalogue::release();
        TestApp::TearDown();
    }

    TestModes modes;
    TestStages stages;
    // The order of these members matters: saves is built from modes and stages, and cache from
    // saves.
    SaveService saves{modes, stages};
    AddressableAssetCache cache{saves};
};

TEST_F(AssetCacheTest, TheSettingChoosesThePrefabWhenItIsPreloaded) {
    // Setting 0 takes the plain prefab, and other values count the variants from one, held within
    // 1 and 2: 9 gives the second and -3 the first.
    for (const auto& [setting, name] : std::initializer_list<std::pair<int, const char*>>{
             {0, "plain"}, {1, "first"}, {2, "second"}, {9, "second"}, {-3, "first"}}) {
        saves.Settings().SetInt(SettingKey::MenuOption, setting);
        cache.Preload({"Bram", "Bram"}, false);
        // A setting of 5 would choose the second prefab, so the cases that expect plain or first
        // prove that another preload keeps the object already held.
        saves.Settings().SetInt(SettingKey::MenuOption, 5);
        cache.Preload({"Bram"}, true);
        ASSERT_TRUE(cache.Get("Bram")) << setting;
        EXPECT_EQ(cache.Get("Bram")->name, name) << setting;
        EXPECT_EQ(cache.Count(), 1);
        cache.ReleaseAll();
    }
}

TEST_F(AssetCacheTest, HasNothingAfterTheReleaseAndANewOneAfterAnAccident) {
    cache.Preload({"Bram"}, true);
    const Ref<GameObject> first = cache.Get("Bram");
    destroy(*first);
    frames();
    // Once its object is destroyed, the key is still contained but Get gives nothing. Preload must
    // take this for a missing object and make a new one.
    EXPECT_FALSE(cache.Get("Bram"));
    EXPECT_TRUE(cache.Contains("Bram"));
    cache.Preload({"Bram"}, true);
    const Ref<GameObject> second = cache.Get("Bram");
    ASSERT_TRUE(second);

    EXPECT_TRUE(cache.Release("Bram"));
    EXPECT_FALSE(cache.Release("Bram"));
    frames();
    // The release also destroys the object, so after the frames a reference kept outside is empty
    // too.
    EXPECT_FALSE(second);
    EXPECT_EQ(cache.Count(), 0);

    expectError("Nobody");
    cache.Preload({"Nobody"}, true);
    EXPECT_FALSE(cache.Get("Nobody"));
}

}
