#pragma once

#include "game/mixing/table/IMixingItem.h"
#include "game/mixing/table/TableThing.h"
#include "game/signals/MixingSignals.h"

// One of the things on the shelf.
class DraggableItem : public TableThingView {
  public:
    std::string Key; // of its record
    void Setup(IAudioEventTracker& tracker) override;
    void SetPicture(Ref<Sprite> picture) { picture_->setSprite(picture); }

  private:
    Ref<SpriteRenderer> picture_;
    Ref<Transform> source_; // stays where it is when only a piece of it is carried; may be empty

  public:
    static constexpr auto kFields = fields<TableThingView, &DraggableItem::picture_, &DraggableItem::source_>();
};

class DraggableItemPresenter : public TableThingPresenter<DraggableItem>, public IMixingItem {
  public:
    DraggableItemPresenter(IAudioEventTracker& tracker, SharedList<IInteractable>& things, IAppStateService& appState,
                           sig::MixingItemHoveredSignal& hovered, sig::MixingItemHoverEndedSignal& hoverEnded,
                           sig::MixingItemDroppedSignal& dropped)
        : TableThingPresenter(tracker, things, appState), hovered_(hovered), hoverEnded_(hoverEnded),
          dropped_(dropped) {}

    void PickUp() override {
        if (View->Interactable && !View->IsHeld()) View->PickUp();
    }
    void PutDown() override { // the glass decides whether it takes it
        if (!View->IsHeld()) return;
        View->PutDown();
        OnPointedAt(View->IsPointedAt());
        dropped_.Fire(this);
    }

    const std::string& Key() const override { return View->Key; }
    Vec3 Position() const override { return View->transform().position(); }
    void PlaceUnder(engine::Transform& place) override { View->MoveUnder(place); }
    void ReturnHome() override { View->ReturnHome(); }

  protected:
    void OnPointedAt(bool pointedAt) override { pointedAt ? hovered_.Fire(View->Key) : hoverEnded_.Fire(); }

  private:
    sig::MixingItemHoveredSignal& hovered_;
    sig::MixingItemHoverEndedSignal& hoverEnded_;
    sig::MixingItemDroppedSignal& dropped_;
};

// A place of its own for one of the things. It shows while that stands there.
struct ItemAnchor {
    std::string Key;
    Ref<Transform> Place;
    static constexpr auto kFields = fields<&ItemAnchor::Key, &ItemAnchor::Place>();
};

// The same, loaded with the other places of its set.
struct ItemAnchorSource {
    int Set = 0;
    std::string Key;
    AssetRef<Prefab> Place;
    static constexpr auto kFields = fields<&ItemAnchorSource::Set, &ItemAnchorSource::Key, &ItemAnchorSource::Place>();
};

// The shelf. What has no place of its own stands in a row, without gaps for what the player does not have yet.
class MixingItemListView : public FrameworkBehaviour {
  public:
    void HideAnchors();
    void LoadAnchorSet(int set);
    DraggableItem& CreateItem(const std::string& key, int index);

  private:
    void addAnchor(const std::string& key, Load<GameObject>& place);

    Ref<Transform> row_, anchorParent_;
    std::vector<ItemAnchor> anchors_;
    std::vector<ItemAnchorSource> anchorSources_;
    std::vector<Load<GameObject>> anchorLoads_;
    Bag anchorsLoaded_;
    float spacing_ = 1.3f;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &MixingItemListView::row_, &MixingItemListView::anchorParent_,
               &MixingItemListView::anchors_, &MixingItemListView::anchorSources_, &MixingItemListView::spacing_>();
};

class IArticyRecordService;
class IViewBinder;

class MixingItemListPresenter : public Presenter<MixingItemListView> {
  public:
    MixingItemListPresenter(IArticyRecordService& items, IViewBinder& binder, sig::DisableMixingItemsSignal& disable,
                            sig::EnableMixingItemsSignal& enable)
        : records_(items), binder_(binder), disable_(disable), enable_(enable) {}
    void Initialize() override;

  private:
    void populate();
    void enableItems(bool enabled);

    IArticyRecordService& records_;
    IViewBinder& binder_;
    sig::DisableMixingItemsSignal& disable_;
    sig::EnableMixingItemsSignal& enable_;
    std::vector<Ref<DraggableItem>> items_;
};
