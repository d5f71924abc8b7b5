/*
 * Puts current state and texts over three plain record lists. Recipes and mixing items inherit the
 * search in the saved list and the choice of locked or unlocked from UnlockableRecords; keyed
 * texts need only the language. The classes hold references and own none of the services, which
 * must therefore outlive them.
 */
#pragma once

#include "game/dialogue/records/DrinkRecipe.h"
#include "game/dialogue/records/KeyedTextRecord.h"
#include "game/dialogue/records/MixingItemRecord.h"
#include "game/dialogue/records/UnlockableRecords.h"

class IGameModeProvider;
class ITextVariantTables;

class DrinkRecipeProvider : public UnlockableRecords<IRecipeBook, &GameStateRecord::KnownRecipes> {
  public:
    DrinkRecipeProvider(IDrinkRecipeService& recipes, ITextVariantTables& texts, ISaveService& saves,
                        IGameModeProvider& modes)
        : UnlockableRecords(saves), recipes_(recipes), texts_(texts), modes_(modes) {}
    /* GetUnlocked and GetLocked of the base read through this override, so the state is renewed
       before they filter by it. */
    std::span<DrinkRecipe> GetAll() override;

  private:
    IDrinkRecipeService& recipes_;
    ITextVariantTables& texts_;
    IGameModeProvider& modes_;
};

/* The second template argument names the saved list that is searched, here KnownBaseItems; its
   order is the order of unlocking. */
class ArticyRecordService : public UnlockableRecords<IArticyRecordService, &GameStateRecord::KnownBaseItems> {
  public:
    ArticyRecordService(IMixingItemService& items, ITextVariantTables& texts, ISaveService& saves,
                        IGameModeProvider& modes)
        : UnlockableRecords(saves), items_(items), texts_(texts), modes_(modes) {}

    MixingItemRecord* GetByKey(std::string_view itemKey) override;
    std::span<MixingItemRecord> GetAll() override;

  private:
    /* Shared by GetAll and GetByKey, so a single lookup gives the same state as the full list. */
    void refresh(MixingItemRecord& item);

    IMixingItemService& items_;
    ITextVariantTables& texts_;
    IGameModeProvider& modes_;
};

class KeyedTextProvider : public IKeyedTextProvider {
  public:
    KeyedTextProvider(IKeyedTextRecordService& records, ITextVariantTables& texts, ISaveService& saves)
        : records_(records), texts_(texts), saves_(saves) {}

    std::span<KeyedTextRecord> GetRecords() override;
    KeyedTextRecord* Get(std::string_view key) override;

  private:
    void refresh(KeyedTextRecord& record);

    IKeyedTextRecordService& records_;
    ITextVariantTables& texts_;
    /* Read for the database language only; there is no saved list for these records. */
    ISaveService& saves_;
};
