#pragma once

#include "game/achievements/IAchievementService.h"

class SteamAchievementService : public IAchievementService {
  public:
    void Initialize(sig::AchievementSignal& signal) override;
    void Unlock(AchievementId achievement) override;
    void SetFirstStat(int discoveredRecipes) override;
    void SetSecondStat(int discoveredIngredients) override;
    void ReconcileCounter() override;

  private:
    void onStored(const std::string& name);
    Bag subscriptions_;
};
