/*
 * Fires achievement signals at the service and reads the "achievements" counter of the store
 * behind it. A test first calls useStore(), which puts its store in place, boots the app and
 * connects the service to the signal; frames() then gives the service time to act.
 */
#include "game/achievements/SteamAchievementService.h"
#include "engine/system/Store.h"
#include "engine/test/TestApp.h"
#include "game/achievements/SteamPlatformManager.h"

namespace {

// Knows every achievement but one.
struct PickyStore : LocalStore {
    bool achieve(std::string_view achievement) override {
        // The refused name never reaches LocalStore, so it is not held afterwards either.
        return achievement != "RumorCompleted" && LocalStore::achieve(achievement);
    }
};

struct SteamAchievementServiceTest : TestApp {
    void useStore(std::unique_ptr<StoreBackend> store) {
        // The store is exchanged before the statics are reset and the app boots, so that both
        // start with the new one.
        Store::use(std::move(store));
        SteamPlatformManager::ResetStatics();
        boot();
        service.Initialize(achieved);
    }
    void TearDown() override {
        service = {};
        TestApp::TearDown();
        // The store is shared by the whole process, so later tests get an ordinary one back.
        Store::use(std::make_unique<LocalStore>());
    }
    int counter() { return Store::backend().stat("achievements").value_or(0); }

    sig::AchievementSignal achieved;
    SteamAchievementService service;
};

}

TEST_F(SteamAchievementServiceTest, EachAchievementCountsOnce) {
    useStore(std::make_unique<PickyStore>());
    achieved.Fire(AchievementId::DrinkServed);
    achieved.Fire(AchievementId::DrinkServed);
    frames(2);
    EXPECT_EQ(counter(), 1);
    achieved.Fire(AchievementId::RumorCompleted);
    frames(2);
    EXPECT_EQ(counter(), 1) << "the platform does not know it";
    achieved.Fire(AchievementId::Achievement44);
    frames(2);
    EXPECT_EQ(counter(), 3) << "this one counts again when the platform has stored it";
}

TEST_F(SteamAchievementServiceTest, CounterIsRaisedToWhatThePlayerHolds) {
    useStore(std::make_unique<LocalStore>());
    // Three names are held, yet the counter is expected to reach 2, so not each of them counts.
    for (auto name : {"Achievement0", "Achievement5", "Achievement48"}) Store::backend().achieve(name);
    Store::backend().setStat("achievements", 1);
    service.ReconcileAchievementCount();
    EXPECT_EQ(counter(), 2);
    // The counter is only ever raised: 3 is more than the 2 found and stays.
    Store::backend().setStat("achievements", 3);
    service.ReconcileAchievementCount();
    EXPECT_EQ(counter(), 3);
}

TEST_F(SteamAchievementServiceTest, WithoutAPlatformNothingHappens) {
    useStore(std::make_unique<NoStore>());
    expectError("store platform");
    achieved.Fire(AchievementId::DrinkServed);
    service.SetDiscoveredRecipeCount(3);
    service.ReconcileAchievementCount();
    frames(2);
}
