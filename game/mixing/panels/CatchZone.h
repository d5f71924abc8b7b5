#pragma once

#include "engine/text/Label.h"
#include "framework/SharedValue.h"
#include "game/audio/StateSoundBehaviour.h"
#include "game/mixing/table/PouringStream.h"
#include "game/mixing/table/TableThing.h"
#include "game/signals/MenuSignals.h"
#include "game/signals/MixingSignals.h"
#include "game/signals/PollSignals.h"

class IArticyObjectRecordService;
class IDrinkMixingService;
class ISaveService;

// The copper pot that takes what went wrong. It opens by itself, has a face, and knows every drink by name.
class CatchZoneView : public FrameworkBehaviour, public PointerHandler, public IStateSound {
  public:
    EventSignal LidOpened, Clicked;

    void Setup(IAudioEventTracker& tracker);
    bool Contains(Vec3 world) const;
    float DistanceTo(float x) const; // to its nearer side
    float NearestToPourAt(float x) const;
    void SetLidOpen(bool open); // it closes a little later
    void SetFull();             // of drinks nobody wanted: it stays open
    bool IsFocused() const { return isFocused_; }
    void SetFocused(bool focused) { isFocused_ = focused; }
    void ShowIndicator(); // it knows somebody in the room
    void ShowLine(const std::string& text, bool isSpecial);
    void ShowStream(const std::optional<PourFlow>& flow);
    void Poke();                                                 // nothing until it stands still again
    void StartStateSound() override { sounds_[Rattles].Play(); } // of the lid
    void StopStateSound() override { sounds_[Rattles].Stop(true); }

    void onPointerEnter(const PointerEvent&) override { isPointedAt_ = true; }
    void onPointerExit(const PointerEvent&) override { isPointedAt_ = false; }
    void onPointerClick(const PointerEvent&) override { Clicked.Fire(); }

  protected:
    void update() override;

  private:
    void hop();

    Vec2 minCorner_, maxCorner_; // where things are emptied into it, in the world
    float rim_ = 1;              // from its sides to where what is poured falls into it
    float surfaceHeight_ = 0;
    Ref<Transform> body_, lid_;
    Ref<Animator> animator_;
    Ref<PouringStream> stream_;
    Ref<GameObject> light_, indicator_;
    Ref<CanvasGroup> words_;
    Ref<Label> text_;
    float closeDelay_ = 0.5f, lidAngle_ = 74, lineSeconds_ = 3.5f;

    bool isWishedOpen_ = false, isOpen_ = false, isFull_ = false, takesIn_ = false;
    bool isFocused_ = false, isPointedAt_ = false;
    float lidTurn_ = 0; // 0..1
    Subscription closing_, silence_;
    Tween hop_, fade_;
    // As the sound bank has them.
    enum Cue { LidOpens, LidCloses, TakesIn, Jumps, Speaks, Rattles, SpeaksSpecially, Glows, IsFull };
    std::vector<AudioEvent> sounds_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &CatchZoneView::minCorner_, &CatchZoneView::maxCorner_, &CatchZoneView::rim_,
               &CatchZoneView::surfaceHeight_, &CatchZoneView::body_, &CatchZoneView::lid_, &CatchZoneView::animator_,
               &CatchZoneView::stream_, &CatchZoneView::light_, &CatchZoneView::indicator_, &CatchZoneView::words_,
               &CatchZoneView::text_, &CatchZoneView::closeDelay_, &CatchZoneView::lidAngle_,
               &CatchZoneView::lineSeconds_>();
    static constexpr auto kMethods = std::tuple{method("StartStateSound", &CatchZoneView::StartStateSound),
                                                method("StopStateSound", &CatchZoneView::StopStateSound)};
};

class CatchZonePresenter : public Presenter<CatchZoneView>, public IInteractable {
  public:
    CatchZonePresenter(IAudioEventTracker& tracker, SharedValue<HeldItem>& held, SharedList<IInteractable>& things,
                       ISaveService& saves, IArticyObjectRecordService& characters, IDrinkMixingService& mix,
                       sig::DrinkLineSignal& drinkLine, sig::CatchZoneCloseSignal& close,
                       sig::CatchZonePokeSignal& poke, sig::TwitchCommandSignal& command,
                       sig::AchievementSignal& achievement)
        : tracker_(tracker), held_(held), things_(things), saves_(saves), characters_(characters), mix_(mix),
          drinkLine_(drinkLine), close_(close), poke_(poke), command_(command), achievement_(achievement) {}
    void Initialize() override;

    // Keys and the gamepad reach it like the things around it, but it stays where it is.
    engine::Transform& Transform() override { return View->transform(); }
    bool IsFocused() const override { return View->IsFocused(); }
    bool IsHeld() const override { return false; }
    bool IsUnavailable() const override { return false; }
    void SetFocused(bool focused) override { View->SetFocused(focused); }
    void PickUp() override { poke_.Fire(); }
    void PutDown() override {}

  protected:
    void OnDispose() override {
        View->StopStateSound(); // it would go on in the inn
        things_.Remove(this);
    }

  private:
    void followHeldItem();

    IAudioEventTracker& tracker_;
    SharedValue<HeldItem>& held_;
    SharedList<IInteractable>& things_;
    ISaveService& saves_;
    IArticyObjectRecordService& characters_;
    IDrinkMixingService& mix_;
    sig::DrinkLineSignal& drinkLine_;
    sig::CatchZoneCloseSignal& close_;
    sig::CatchZonePokeSignal& poke_;
    sig::TwitchCommandSignal& command_;
    sig::AchievementSignal& achievement_;
    const HeldItem* inside_ = nullptr; // what is emptied at the moment
};
