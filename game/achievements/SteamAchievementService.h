/*
 * Keeps achievement progress in the store's stats, with the listeners for the signal and for the
 * store's answers together in subscriptions_.
 */
#pragma once

#include "game/achievements/IAchievementService.h"

class SteamAchievementService : public IAchievementService {
  public:
    void Initialize(sig::AchievementSignal& signal) override;
    void Unlock(AchievementId achievement) override;
    void SetDiscoveredRecipeCount(int discoveredRecipes) override;
    void SetDiscoveredBaseItemCount(int discoveredIngredients) override;
    void ReconcileAchievementCount() override;

  private:
    void onStored(const std::string& name);
    Bag subscriptions_;
};
