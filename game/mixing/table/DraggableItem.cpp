/*
 * Fills the shelf with the unlocked things. Places of their own are hidden and loaded first; a
 * frame later each record gets an item, on its place if it has one and otherwise in the row, and
 * is bound to its presenter. The list of items is then used to switch them all on or off.
 */
#include "game/mixing/table/DraggableItem.h"

#include "engine/time/Timers.h"
#include "framework/IInstaller.h"
#include "game/things/catalogues/ThingCatalogues.h"
#include "game/things/records/MixingItemRecord.h"

void DraggableItem::Setup(IAudioEventTracker& tracker) {
    TableThingView::Setup(tracker);
    // Taken out from under this thing, so that it does not move along when the thing is carried.
    if (source_) source_->setParent(transform().parent(), true);
}

void MixingItemListView::HideAnchors() {
    for (const ItemAnchor& anchor : anchors_) anchor.Place->object().setActive(false);
}

void MixingItemListView::LoadAnchorSet(int set) {
    for (const ItemAnchorSource& source : anchorSources_) {
        if (source.Set != set) continue;
        auto& load = anchorLoads_.emplace_back(Assets::instantiate(source.Place, anchorParent_.get()));
        // The callback keeps a reference into anchorSources_, so that list must not change while
        // places are loading.
        anchorsLoaded_ += load.onDone([this, &source](Load<GameObject>& place) { addAnchor(source.Key, place); });
    }
}

void MixingItemListView::addAnchor(const std::string& key, Load<GameObject>& place) {
    const Ref<GameObject> object = place.result();
    if (!object) return; // logged; its thing stands in the row
    anchors_.push_back({key, &object->transform()});
    object->setActive(false);
}

DraggableItem& MixingItemListView::CreateItem(const std::string& key, int index) {
    // The places must be in before the search below, or a thing with a place of its own would end
    // up in the row.
    for (auto& load : anchorLoads_) load.wait();
    const MixingItemCatalogue& catalogue = MixingItemCatalogue::instance();
    const auto prefab = catalogue.GetPrefab(key);
    if (!prefab) throw InvalidOperation("there is nothing to put on the shelf for " + key);
    // The first match wins, so a place that was listed from the start goes before a loaded one
    // with the same key.
    const auto anchor = std::ranges::find(anchors_, key, &ItemAnchor::Key);
    const bool isAnchored = anchor != anchors_.end();
    if (isAnchored) anchor->Place->object().setActive(true);
    GameObject& object = Assets::instantiate(*prefab, isAnchored ? anchor->Place.get() : row_.get());
    // At a spacing of 1.3 index 2 stands 2.6 along the row. The index counts the things on places
    // of their own too.
    object.transform().setLocalPosition({isAnchored ? 0 : float(index) * spacing_, 0, 0});
    auto* item = object.get<DraggableItem>();
    if (!item) throw InvalidOperation(object.name + " is no mixing item");
    item->Key = key;
    item->SetPicture(catalogue.GetIcon(key));
    return *item;
}

void MixingItemListPresenter::Initialize() {
    View->HideAnchors();
    View->LoadAnchorSet(1);
    Subscriptions += disable_.AddListener([this] { enableItems(false); });
    Subscriptions += enable_.AddListener([this] { enableItems(true); });
    Subscriptions += nextFrame([this] { populate(); }); // the rest of the table is there by then
}

void MixingItemListPresenter::populate() {
    for (const MixingItemRecord* record : records_.GetUnlocked(false)) {
        DraggableItem& item = View->CreateItem(record->ItemKey, int(items_.size()));
        // CreateItem() has set the key by now, which the presenter reads from the view.
        binder_.Bind(item);
        items_.push_back(&item);
    }
}

void MixingItemListPresenter::enableItems(bool enabled) {
    // This stops new pick-ups only; a thing already in the hand can still be put down, as
    // PutDown() asks just whether it is held.
    for (const Ref<DraggableItem>& item : items_) item->Interactable = enabled;
}
