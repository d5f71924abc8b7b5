/*
 * Brings the story's shared records up to date whenever they are asked for. Unlock state comes
 * from the running game, names and descriptions from the text tables in the current database
 * language. Everything is written into the records of the underlying lists, so callers get views
 * of shared data, whose texts stay as they are until the next call.
 */
#include "game/dialogue/records/RecordProviders.h"

#include "game/dialogue/texts/ITextVariantTables.h"
#include "game/persistence/IGameModeProvider.h"

std::span<DrinkRecipe> DrinkRecipeProvider::GetAll() {
    const int column = saves_.Settings().DatabaseLanguage();
    const bool isMode1 = modes_.GetMode() == 1;
    for (DrinkRecipe& recipe : recipes_.GetAll()) {
        // The default counts only for a recipe without an entry in the saved list; an entry
        // overrides it in either mode.
        refreshState(recipe, isMode1 ? recipe.UnlockedByDefaultInMode1 : recipe.UnlockedByDefault);
        recipe.Name = texts_.GetText(TextTable::Recipes, recipe.NameKey, column, recipe.TextVariant);
        recipe.Description = texts_.GetText(TextTable::Recipes, recipe.DescriptionKey, column, recipe.TextVariant);
    }
    return recipes_.GetAll();
}

std::span<MixingItemRecord> ArticyRecordService::GetAll() {
    for (MixingItemRecord& item : items_.GetAll()) refresh(item);
    return items_.GetAll();
}

void ArticyRecordService::refresh(MixingItemRecord& item) {
    const int column = saves_.Settings().DatabaseLanguage();
    // Outside mode 1 no item is unlocked from the start, so only a saved entry can unlock it.
    refreshState(item, modes_.GetMode() == 1 && item.UnlockedByDefaultInMode1);
    item.Name = texts_.GetText(TextTable::MixingItems, item.NameKey, column, item.TextVariant);
    item.Description = texts_.GetText(TextTable::MixingItems, item.DescriptionKey, column, item.TextVariant);
}

// Refreshes the one record found and leaves the others as they were. The iterator is compared with
// the end of a second GetAll, so the list must return the same storage each time.
MixingItemRecord* ArticyRecordService::GetByKey(std::string_view itemKey) {
    const auto item = std::ranges::find(items_.GetAll(), itemKey, &MixingItemRecord::ItemKey);
    if (item == items_.GetAll().end()) return nullptr;
    refresh(*item);
    return &*item;
}

std::span<KeyedTextRecord> KeyedTextProvider::GetRecords() {
    for (KeyedTextRecord& record : records_.GetAll()) refresh(record);
    return records_.GetAll();
}

KeyedTextRecord* KeyedTextProvider::Get(std::string_view key) {
    const auto record = std::ranges::find(records_.GetAll(), key, &KeyedTextRecord::Key);
    if (record == records_.GetAll().end()) return nullptr;
    refresh(*record);
    return &*record;
}

// Nothing here can be locked, so only the texts are renewed; TextVariant takes part in choosing
// them.
void KeyedTextProvider::refresh(KeyedTextRecord& record) {
    const int column = saves_.Settings().DatabaseLanguage();
    record.Name = texts_.GetText(TextTable::KeyedTexts, record.NameKey, column, record.TextVariant);
    record.Description = texts_.GetText(TextTable::KeyedTexts, record.DescriptionKey, column, record.TextVariant);
}
