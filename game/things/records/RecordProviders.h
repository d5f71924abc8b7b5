/*
 * Joins the story's records to what the player has of them. The two unlockable providers name the
 * GameStateRecord member that concerns them and decide what is unlocked at the start;
 * KeyedTextProvider only passes records on and needs no save.
 */
#pragma once

#include "game/things/records/DrinkRecipe.h"
#include "game/things/records/KeyedTextRecord.h"
#include "game/things/records/MixingItemRecord.h"
#include "game/things/records/UnlockableRecords.h"

class DrinkRecipeProvider : public UnlockableRecords<IRecipeBook, &GameStateRecord::KnownRecipes> {
  public:
    DrinkRecipeProvider(IDrinkRecipeService& recipes, ISaveService& saves, IGameModeProvider& modes)
        : UnlockableRecords(recipes, saves, modes) {}

  protected:
    bool isUnlockedAtStart(const DrinkRecipe& recipe, int mode) const override {
        /* Mode 1 looks at its own flag alone: a recipe with only UnlockedByDefault set starts
           locked there. */
        return mode == 1 ? recipe.UnlockedByDefaultInMode1 : recipe.UnlockedByDefault;
    }
};

class ArticyRecordService : public UnlockableRecords<IArticyRecordService, &GameStateRecord::KnownBaseItems> {
  public:
    ArticyRecordService(IMixingItemService& items, ISaveService& saves, IGameModeProvider& modes)
        : UnlockableRecords(items, saves, modes) {}
    const MixingItemRecord* GetByKey(std::string_view itemKey) override;

  protected:
    bool isUnlockedAtStart(const MixingItemRecord& item, int mode) const override {
        /* Outside mode 1 no mixing item is unlocked from the start. */
        return mode == 1 && item.UnlockedByDefaultInMode1;
    }
};

class KeyedTextProvider : public IKeyedTextProvider {
  public:
    explicit KeyedTextProvider(IKeyedTextRecordService& records) : records_(records) {}
    std::span<const KeyedTextRecord> GetRecords() override { return records_.GetAll(); }
    const KeyedTextRecord* Get(std::string_view key) override;

  private:
    /* Held by reference, so the service must outlive this provider. */
    IKeyedTextRecordService& records_;
};
