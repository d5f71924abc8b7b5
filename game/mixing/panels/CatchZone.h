#pragma once

#include "engine/text/Label.h"
#include "framework/SharedValue.h"
#include "game/mixing/table/PouringStream.h"
#include "game/mixing/table/TableThing.h"
#include "game/signals/MenuSignals.h"
#include "game/signals/MixingSignals.h"

class IArticyObjectRecordService;
class IDrinkMixingService;
class ISaveService;

// The copper pot that takes what went wrong. It opens by itself, has a face, and knows every drink by name.
class CatchZoneView : public FrameworkBehaviour, public PointerHandler {
  public:
    EventSignal LidOpened, Poked;

    void Setup(IAudioEventTracker& tracker);
    bool Contains(Vec3 world) const;
    float DistanceTo(float x) const; // to its nearer side
    void SetLidOpen(bool open);      // it closes a little later
    void SetFull();                  // of drinks nobody wanted: it stays open
    void ShowIndicator(bool shown) { indicator_->setActive(shown); }
    void ShowLine(const std::string& text, bool isSpecial);
    void ShowStream(const std::optional<PourFlow>& flow) { stream_->Feed(flow, surfaceHeight_); }
    void Hop();

    void onPointerClick(const PointerEvent&) override { Poked.Fire(); }

  protected:
    void update() override;

  private:
    Vec2 minCorner_, maxCorner_; // where things are emptied into it, in the world
    float surfaceHeight_ = 0;
    Ref<Transform> body_, lid_;
    Ref<PouringStream> stream_;
    Ref<GameObject> indicator_;
    Ref<CanvasGroup> words_;
    Ref<Label> text_;
    float closeDelay_ = 0.5f, lidAngle_ = 74, lineSeconds_ = 3.5f;

    bool isWishedOpen_ = false, isOpen_ = false, isFull_ = false;
    float lidTurn_ = 0; // 0..1
    Subscription closing_, silence_;
    Tween hop_, fade_;
    std::optional<AudioEvent> openSound_, closeSound_, lineSound_, specialSound_, fullSound_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &CatchZoneView::minCorner_, &CatchZoneView::maxCorner_,
               &CatchZoneView::surfaceHeight_, &CatchZoneView::body_, &CatchZoneView::lid_, &CatchZoneView::stream_,
               &CatchZoneView::indicator_, &CatchZoneView::words_, &CatchZoneView::text_, &CatchZoneView::closeDelay_,
               &CatchZoneView::lidAngle_, &CatchZoneView::lineSeconds_>();
};

class CatchZonePresenter : public Presenter<CatchZoneView> {
  public:
    CatchZonePresenter(IAudioEventTracker& tracker, SharedValue<HeldItem>& held, sig::DrinkLineSignal& drinkLine,
                       ISaveService& saves, IArticyObjectRecordService& characters, IDrinkMixingService& mix,
                       sig::AchievementSignal& achievement)
        : tracker_(tracker), held_(held), drinkLine_(drinkLine), saves_(saves), characters_(characters), mix_(mix),
          achievement_(achievement) {}
    void Initialize() override;

  private:
    void followHeldItem();

    IAudioEventTracker& tracker_;
    SharedValue<HeldItem>& held_;
    sig::DrinkLineSignal& drinkLine_;
    ISaveService& saves_;
    IArticyObjectRecordService& characters_;
    IDrinkMixingService& mix_;
    sig::AchievementSignal& achievement_;
    const HeldItem* inside_ = nullptr; // what is emptied at the moment
};
