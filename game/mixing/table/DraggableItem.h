#pragma once

#include "game/mixing/table/IMixingItem.h"
#include "game/mixing/table/TableThing.h"
#include "game/signals/MixingSignals.h"

// One of the things on the shelf.
class DraggableItem : public TableThingView {
  public:
    std::string Key; // of its record
    void SetPicture(Ref<Sprite> picture) { picture_->setSprite(picture); }

  private:
    Ref<SpriteRenderer> picture_;

  public:
    static constexpr auto kFields = fields<TableThingView, &DraggableItem::picture_>();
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
        hoverEnded_.Fire();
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

// The shelf. What the player does not have yet leaves its place empty.
class MixingItemListView : public FrameworkBehaviour {
  public:
    DraggableItem& CreateItem(const std::string& key, int index);

  private:
    Ref<Transform> row_;
    float spacing_ = 1.3f;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &MixingItemListView::row_, &MixingItemListView::spacing_>();
};

class IArticyRecordService;
class IViewBinder;

class MixingItemListPresenter : public Presenter<MixingItemListView> {
  public:
    MixingItemListPresenter(IArticyRecordService& items, IViewBinder& binder) : items_(items), binder_(binder) {}
    void Initialize() override;

  private:
    void populate();
    IArticyRecordService& items_;
    IViewBinder& binder_;
};
