/*
 * Keeps the state of the one drink being mixed: its portions, the units of the open one, the base
 * item and the fill. These depend on each other, so changes go through the methods, which also
 * tell the listeners.
 */
#pragma once

#include "engine/time/Event.h"
#include "game/mixing/IDrinkMixingService.h"

#include <limits>

class DrinkMixingService : public IDrinkMixingService {
  public:
    const std::vector<IngredientCategory>& Portions() const override { return portions_; }
    float Fill() const override { return fill_; }
    const MixingItemRecord* BaseItem() const override { return baseItem_; }

    void Pour(float amount, IngredientCategory category) override;
    float RemoveLastPortion() override;
    void RewindTo(float fill) override;
    void ResetMix() override;
    void SetBaseItem(const MixingItemRecord* item) override;
    void ClearBaseItem() override;

    TasteProfile ComputeProfile() const override;
    std::vector<IngredientCategory> GetMainCategories() const override;
    std::vector<IngredientCategory> GetSideCategories() const override;
    std::vector<IngredientCategory> GetAllCategories() const override;

  private:
    void finishPortion(float keepShare, bool announce = false);
    bool countsAsWhole(float keepShare) const;
    std::vector<IngredientCategory> categoriesWith(int minCount) const;
    void setFill(float fill);
    void restartStopTimer();

    // Has at most PortionsPerDrink + 1 entries; the extra one lets the last portion of a full
    // glass count as finished.
    std::vector<IngredientCategory> portions_;
    std::vector<IngredientCategory> units_; // poured into the open portion, one for each step
    const MixingItemRecord* baseItem_ = nullptr;
    float fill_ = 0;
    IngredientCategory ingredient_{};                     // of the last step
    // Starts at infinity so that the very first step pours without waiting; each newly opened
    // portion sets it to 0.
    float hold_ = std::numeric_limits<float>::infinity(); // seconds poured since the open portion began
    Subscription stopTimer_, settleTimer_;
};
