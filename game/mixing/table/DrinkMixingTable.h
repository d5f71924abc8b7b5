#pragma once

#include "game/mixing/table/HeldItem.h"
#include "game/mixing/table/Liquid.h"
#include "game/mixing/table/PouringStream.h"
#include "game/mixing/table/TableThing.h"
#include "game/signals/MixingSignals.h"

#include <deque>

class IArticyRecordService;
class IDrinkMixingService;
class IMixingItem;

// The glass in which drinks are mixed.
class DrinkMixingTableView : public TableThingView {
  public:
    Signal<float> PouredOutTo; // how full it still is, after each portion and at the end
    EventSignal ServeFinished;

    bool Catches(Vec3 pourPoint) const; // of a bottle that is over it, be it by its edge
    float NearestToPourAt(float x) const;
    bool TakesUnderneath(Vec3 thing) const {
        const Vec3 away = thing - transform().position();
        return std::abs(away.x) <= coasterRadius_ && away.y <= rimHeight_;
    }
    float SurfaceHeight() const { return liquid_->SurfaceHeight(); }
    Color SurfaceColour() const { return liquid_->SurfaceColour(); }
    float Sway() const { return liquid_->Sway(); }
    bool IsEmpty() const { return level_ <= 0; }
    engine::Transform& ItemAnchor() const { return *itemAnchor_; }

    void SetLiquid(float level, std::vector<Color> layers);
    void SetPourDistance(float distance) { pourDistance_ = distance; }
    void ReachOver(float x) { reach_ = x - transform().position().x; }
    void StartPourOut();
    void StopPourOut();
    std::optional<Vec3> Lip() const; // where it runs out
    void ShowStream(const std::optional<PourFlow>& flow);
    void Serve();

  protected:
    void awake() override;
    void update() override;
    void land() override;

  private:
    void tilt();
    void drain();

    Ref<Liquid> liquid_;
    Ref<PouringStream> stream_; // into it
    engine::Ref<engine::Transform> itemAnchor_;
    Vec2 catchRange_{-1.5f, 1.5f};
    float mouthRadius_ = 0.65f;
    float streamAngle_ = 0; // degrees from the vertical
    float minimumPourHeight_ = 1.2f;
    float coasterRadius_ = 1.7f, rimHeight_ = 1.6f; // within them a thing that is let go gets under the glass
    Vec2 lip_{0.95f, 1.42f};
    float tiltRange_ = 1.1f, tiltAngleFull_ = -34, tiltAngleEmpty_ = -82;
    float levelSpeed_ = 0.7f, drainSpeed_ = 0.55f; // of the glass per second

    float level_ = 0, targetLevel_ = 0;
    float pourDistance_ = std::numeric_limits<float>::infinity();
    float reach_ = 0; // from the hand to where it is emptied
    bool isPouringOut_ = false;
    float levelBefore_ = 0, pause_ = 0;
    int portionsLeft_ = 0;
    Subscription landing_, serving_;

  public:
    static constexpr auto kFields =
        fields<TableThingView, &DrinkMixingTableView::liquid_, &DrinkMixingTableView::stream_,
               &DrinkMixingTableView::itemAnchor_, &DrinkMixingTableView::catchRange_,
               &DrinkMixingTableView::mouthRadius_, &DrinkMixingTableView::streamAngle_,
               &DrinkMixingTableView::minimumPourHeight_, &DrinkMixingTableView::coasterRadius_,
               &DrinkMixingTableView::rimHeight_, &DrinkMixingTableView::lip_, &DrinkMixingTableView::tiltRange_,
               &DrinkMixingTableView::tiltAngleFull_, &DrinkMixingTableView::tiltAngleEmpty_,
               &DrinkMixingTableView::levelSpeed_, &DrinkMixingTableView::drainSpeed_>();
};

// Fills the glass from what is held over it, and takes what was poured out of the drink again.
class DrinkMixingTablePresenter : public TableThingPresenter<DrinkMixingTableView>, public HeldItem {
  public:
    DrinkMixingTablePresenter(IAudioEventTracker& tracker, SharedList<IInteractable>& things,
                              IAppStateService& appState, IDrinkMixingService& mix, SharedValue<HeldItem>& held,
                              IArticyRecordService& items, sig::MixingItemDroppedSignal& itemDropped,
                              sig::ServeGlassSignal& serve, sig::GlassServedSignal& served,
                              sig::GlassCatchesSignal& catches, sig::ItemReleasedSignal& released,
                              sig::GlassLevelSettledSignal& levelSettled, sig::ReturnMixingItemSignal& returnItem)
        : TableThingPresenter(tracker, things, appState), mix_(mix), held_(held), items_(items),
          itemDropped_(itemDropped), serve_(serve), served_(served), catches_(catches), released_(released),
          levelSettled_(levelSettled), returnItem_(returnItem) {}
    void Initialize() override;

    void PickUp() override;
    void PutDown() override;

    std::optional<IngredientCategory> Ingredient() const override { return {}; }
    Vec3 PourPoint() const override { return View->transform().position(); }
    bool IsGlass() const override { return true; }
    bool IsEmpty() const override { return View->IsEmpty(); }
    void SetPourDistance(float distance) override { View->SetPourDistance(distance); }
    void ReachOver(float x) override { View->ReachOver(x); }
    void StartPouring() override { View->StartPourOut(); }
    void StopPouring() override;
    std::optional<PourFlow> Flow() const override;

  protected:
    void OnDispose() override;

  private:
    HeldItem* pouredIn() const; // the bottle that is held, if any
    bool wouldCatch() const;    // what is held, if the player let go or poured just here
    void fixedTick();
    void setFlowing(HeldItem* bottle, bool flowing);
    void refreshLiquid();
    void onItemDropped(IMixingItem& item);
    void sendHome(IMixingItem& item);

    IDrinkMixingService& mix_;
    SharedValue<HeldItem>& held_;
    IArticyRecordService& items_;
    sig::MixingItemDroppedSignal& itemDropped_;
    sig::ServeGlassSignal& serve_;
    sig::GlassServedSignal& served_;
    sig::GlassCatchesSignal& catches_;
    sig::ItemReleasedSignal& released_;
    sig::GlassLevelSettledSignal& levelSettled_;
    sig::ReturnMixingItemSignal& returnItem_;

    IMixingItem* placedItem_ = nullptr;
    bool isFlowing_ = false;                           // from the held bottle into the glass
    std::optional<AudioEvent> fillSound_, sloshSound_; // the fuller, the higher; the more it sways, the louder
    std::optional<AudioEvent> pourOutSound_;
    std::deque<float> fallingTicks_; // when each will arrive
};
