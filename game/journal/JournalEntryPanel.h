/*
 * Declares a panel of cards for drink orders and the presenter that goes with it. The orders go in
 * as a list, collecting runs as a routine over time, and a signal tells listeners when the cards
 * are back. The presenter gets its signals and the sound tracker from outside and declares no
 * state beyond these references.
 */
#pragma once

#include "engine/time/Routines.h"
#include "framework/Presenter.h"
#include "game/journal/JournalNoticeCard.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/MenuSignals.h"
#include "game/signals/MixingSignals.h"
#include "game/signals/ScreenSignals.h"

class IAudioEventTracker;

// Small cards with what the guest has ordered. They can be held up to be looked at.
class JournalEntryPanelView : public FrameworkBehaviour {
  public:
    EventSignal Settled; // they are back in their place

    void ShowRoot(bool shown);
    void ShowOrders(const std::vector<DrinkOrder>& orders);
    void PlayCollect();
    void StopCollecting();
    bool IsCollecting() const { return isCollecting_; }
    // True from two cards up; none or a single one gives false.
    bool IsPair() const { return shownCount_ > 1; }

  private:
    Routine collect();
    void putBack();

    Ref<GameObject> root_;
    std::vector<Ref<JournalNoticeCard>> cards_;
    float popDelay_ = 1, shrinkDuration_ = 0.5f, settleDuration_ = 0.5f; // seconds
    float popScale_ = 3, pairScaleFactor_ = 0.6f, pairSpacing_ = 280;
    size_t shownCount_ = 0;
    bool isCollecting_ = false;

  public:
    // The count and the collecting flag are not listed here, so they begin at 0 and false whatever
    // the listed fields are set to.
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &JournalEntryPanelView::root_, &JournalEntryPanelView::cards_,
               &JournalEntryPanelView::popDelay_, &JournalEntryPanelView::shrinkDuration_,
               &JournalEntryPanelView::settleDuration_, &JournalEntryPanelView::popScale_,
               &JournalEntryPanelView::pairScaleFactor_, &JournalEntryPanelView::pairSpacing_>();
};

class JournalEntryPanelPresenter : public Presenter<JournalEntryPanelView> {
  public:
    // Everything is kept by reference, so the tracker and the signals must outlive the presenter.
    JournalEntryPanelPresenter(IAudioEventTracker& tracker, sig::DrinkOrderSignal& ordered,
                               sig::OrderRearmSignal& rearm, sig::OrderAdvanceSignal& advance,
                               sig::OrderDoneSignal& done, sig::ScreenEnteredSignal& screenEntered,
                               sig::HintKeySignal& hints)
        : tracker_(tracker), ordered_(ordered), rearm_(rearm), advance_(advance), done_(done),
          screenEntered_(screenEntered), hints_(hints) {}
    void Initialize() override;

  private:
    void finish();

    IAudioEventTracker& tracker_;
    sig::DrinkOrderSignal& ordered_;
    sig::OrderRearmSignal& rearm_;
    sig::OrderAdvanceSignal& advance_;
    sig::OrderDoneSignal& done_;
    sig::ScreenEnteredSignal& screenEntered_;
    sig::HintKeySignal& hints_;
};
