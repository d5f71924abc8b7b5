/*
 * Passes achievements and discovery counts on to the store platform. An AchievementSignal leads to
 * Unlock, which marks the achievement and raises a counter of those held; the store's answer comes
 * back to onStored, which raises it again for two of them. ReconcileAchievementCount lifts a
 * counter that has fallen behind. Calls to the store are made only once the platform has started,
 * and changes end with a commit.
 */
#include "game/achievements/SteamAchievementService.h"

#include "engine/system/Store.h"
#include "game/achievements/SteamPlatformManager.h"

namespace {

constexpr std::string_view kHeldAchievements = "achievements";
constexpr std::string_view kDiscoveredRecipes = "discovered-recipes";
constexpr std::string_view kDiscoveredIngredients = "discovered-ingredients";

// kAchievementNames must follow the order of AchievementId; at() throws for an id beyond its end.
std::string_view nameOf(AchievementId achievement) { return kAchievementNames.at(size_t(achievement)); }

// A stat the store does not know counts as 0. Committing is left to the caller.
void raiseCounter(int by) {
    StoreBackend& store = Store::backend();
    store.setStat(kHeldAchievements, store.stat(kHeldAchievements).value_or(0) + by);
}

void setStat(std::string_view stat, int value) {
    if (!SteamPlatformManager::IsInitialized()) return;
    Store::backend().setStat(stat, value);
    Store::backend().commit();
}

}

void SteamAchievementService::Initialize(sig::AchievementSignal& signal) {
    // Drops the listeners of an earlier call, which would otherwise handle each signal twice.
    subscriptions_.clear();
    // Added even when the platform is not running, since Unlock checks that for itself.
    subscriptions_ += signal.AddListener([this](AchievementId achievement) { Unlock(achievement); });
    if (!SteamPlatformManager::IsInitialized()) return;
    subscriptions_ += Store::backend().achievementStored.on([this](const std::string& name) { onStored(name); });
}

void SteamAchievementService::Unlock(AchievementId achievement) {
    if (!SteamPlatformManager::IsInitialized()) return;
    StoreBackend& store = Store::backend();
    const std::string_view name = nameOf(achievement);
    // An unknown state counts as not achieved, so the unlock is still tried. If it is already held
    // or the store refuses, the counter must not move.
    if (store.achieved(name).value_or(false) || !store.achieve(name)) return;
    raiseCounter(1);
    store.commit();
}

void SteamAchievementService::SetDiscoveredRecipeCount(int discoveredRecipes) {
    setStat(kDiscoveredRecipes, discoveredRecipes);
}
void SteamAchievementService::SetDiscoveredBaseItemCount(int discoveredIngredients) {
    setStat(kDiscoveredIngredients, discoveredIngredients);
}

// These two count twice.
void SteamAchievementService::onStored(const std::string& name) {
    if (name != nameOf(AchievementId::Achievement44) && name != nameOf(AchievementId::Achievement45)) return;
    // Unlock adds the first count; this adds the second when the store reports the achievement as
    // stored.
    raiseCounter(1);
    Store::backend().commit();
}

void SteamAchievementService::ReconcileAchievementCount() {
    if (!SteamPlatformManager::IsInitialized()) return;
    StoreBackend& store = Store::backend();
    int held = 0;
    for (int i = 0; i < kAchievementCount; ++i) {
        const auto achievement = AchievementId(i);
        // One achievement is left out of the count, and an unknown state adds 0.
        if (achievement != AchievementId::Achievement48) held += store.achieved(nameOf(achievement)).value_or(false);
    }
    const int counted = store.stat(kHeldAchievements).value_or(0);
    // The counter only goes up: 12 held and 9 counted adds 3, while 14 counted stays 14, as double
    // counts can put it above the number held.
    if (held > counted) raiseCounter(held - counted);
    store.commit();
}
