#pragma once

#include "framework/Signal.h"
#include "game/things/records/MixingItemRecord.h"

#include <algorithm>
#include <vector>

// Counts in which versions a drink was judged: what is served again unchanged is not another one.
class ChangeCounter {
  public:
    Signal<int> Changed;
    void MarkDirty() { isDirty_ = true; }
    void Flush() {
        if (std::exchange(isDirty_, false)) Changed.Fire(++version_);
    }

  private:
    int version_ = 0;
    bool isDirty_ = true;
};

// The drink on the mixing table. The glass holds MixingConfig::PortionsPerDrink portions, each of the ingredient that
// was poured most while it filled.
class IDrinkMixingService {
  public:
    virtual ~IDrinkMixingService() = default;

    EventSignal MixChanged;
    EventSignal DrinkReady; // pouring has stopped, and the glass is full or has a base item
    EventSignal MixRewound;
    EventSignal BaseItemSet;
    ChangeCounter Changes;
    bool IsPouring = false; // the drink is not at rest yet: nobody judges it

    // From the bottom. The last is still open and counts as taste only when the next one has begun.
    virtual const std::vector<IngredientCategory>& Portions() const = 0;
    virtual float Fill() const = 0; // 0..1
    virtual const MixingItemRecord* BaseItem() const = 0;
    int FinishedPortions() const { return std::max(0, int(Portions().size()) - 1); }

    virtual void Pour(float amount, IngredientCategory category) = 0; // one step
    virtual float RemoveLastPortion() = 0;                            // returns what is gone of the fill
    virtual void RewindTo(float fill) = 0;
    virtual void ResetMix() = 0;
    virtual void SetBaseItem(const MixingItemRecord* item) = 0;
    virtual void ClearBaseItem() = 0;

    virtual TasteProfile ComputeProfile() const = 0;
    TasteProfile GetClampedProfile() const { // as recipes have it
        TasteProfile profile = ComputeProfile();
        for (int32_t& amount : profile) amount = std::clamp(amount, 0, 3);
        return profile;
    }
    // What it tastes of, the strongest first.
    virtual std::vector<IngredientCategory> GetMainCategories() const = 0;
    virtual std::vector<IngredientCategory> GetSideCategories() const = 0; // the main ones too
    virtual std::vector<IngredientCategory> GetAllCategories() const = 0;
};
