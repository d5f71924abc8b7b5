#pragma once

#include "game/signals/MenuSignals.h"

// Reports progress to the store platform. Without one, every operation does nothing.
class IAchievementService {
  public:
    virtual ~IAchievementService() = default;
    virtual void Initialize(sig::AchievementSignal& signal) = 0; // unlocks whatever it names
    virtual void Unlock(AchievementId achievement) = 0;
    virtual void SetDiscoveredRecipeCount(int discoveredRecipes) = 0;
    virtual void SetDiscoveredBaseItemCount(int discoveredIngredients) = 0;
    virtual void ReconcileAchievementCount() = 0; // raises the count of achievements to those the player holds
};
