#include "game/mixing/table/DraggableItem.h"

#include "engine/time/Timers.h"
#include "framework/IInstaller.h"
#include "game/dialogue/catalogues/ThingCatalogues.h"
#include "game/dialogue/records/MixingItemRecord.h"

DraggableItem& MixingItemListView::CreateItem(const std::string& key, int index) {
    const MixingItemCatalogue& catalogue = MixingItemCatalogue::instance();
    const auto prefab = catalogue.GetPrefab(key);
    if (!prefab) throw InvalidOperation("there is nothing to put on the shelf for " + key);
    GameObject& object = Assets::instantiate(*prefab, row_.get());
    object.transform().setLocalPosition({float(index) * spacing_, 0, 0});
    auto* item = object.get<DraggableItem>();
    if (!item) throw InvalidOperation(object.name + " is no mixing item");
    item->Key = key;
    item->SetPicture(catalogue.GetIcon(key));
    return *item;
}

void MixingItemListPresenter::Initialize() {
    Subscriptions += nextFrame([this] { populate(); }); // the rest of the table is there by then
}

void MixingItemListPresenter::populate() {
    int index = 0;
    for (const MixingItemRecord* item : items_.GetUnlocked(false))
        binder_.Bind(View->CreateItem(item->ItemKey, index++));
}
