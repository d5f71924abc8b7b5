#pragma once

#include "framework/AudioEvent.h"
#include "framework/Presenter.h"
#include "framework/SharedValue.h"
#include "game/evening/ISceneCharacter.h"
#include "game/inn/InnSceneView.h"
#include "game/input/IAppStateService.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/InnSignals.h"
#include "game/signals/JournalSignals.h"
#include "game/signals/PollSignals.h"
#include "game/signals/StorySignals.h"

class IArticyCollectionService;
class ISaveService;
struct VisitorEntry;

// The seats to try for a guest, from the middle of the room outwards.
std::vector<int> SeatOrder(int seats);

// Seats the guests and serves them, and takes the player's wish to read on. It takes none while the journal is open.
class InnScenePresenter : public Presenter<InnSceneView> {
  public:
    InnScenePresenter(IAudioEventTracker& tracker, ISaveService& saves, IArticyCollectionService& collection,
                      IAppStateService& appState, IViewBinder& binder, SharedList<ISceneCharacter>& present,
                      SharedValue<ISceneCharacter>& currentVisitor, sig::SlotRequestSignal& slotRequest,
                      sig::SlotAssignedSignal& slotAssigned, sig::LeaveSignal& leave,
                      sig::RestoreServedSignal& restoreServed, sig::ServeSignal& serve,
                      sig::ServingFinishedSignal& servingFinished, sig::GlassLiftedSignal& glassLifted,
                      sig::ServedItemClearSignal& servedItemClear, sig::IndicatorCheckSignal& indicatorCheck,
                      sig::MusicSignal& music, sig::CharacterArrivedSignal& arrived, sig::ProceedSignal& proceed,
                      sig::OpenJournalSignal& openJournal, sig::JournalTabSignal& journalTab,
                      sig::JournalClosedSignal& journalClosed, sig::TwitchCommandSignal& command,
                      sig::InputUnblockSignal& inputUnblock, sig::InputReblockSignal& inputReblock,
                      RoomBlocked& blocked)
        : tracker_(tracker), saves_(saves), collection_(collection), appState_(appState), binder_(binder),
          present_(present), currentVisitor_(currentVisitor), slotRequest_(slotRequest), slotAssigned_(slotAssigned),
          leave_(leave), restoreServed_(restoreServed), serve_(serve), servingFinished_(servingFinished),
          glassLifted_(glassLifted), servedItemClear_(servedItemClear), indicatorCheck_(indicatorCheck), music_(music),
          arrived_(arrived), proceed_(proceed), openJournal_(openJournal), journalTab_(journalTab),
          journalClosed_(journalClosed), command_(command), inputUnblock_(inputUnblock), inputReblock_(inputReblock),
          blocked_(blocked) {}
    void Initialize() override;

  private:
    void onAdvance();
    void openRumors();
    void assignSeat(const std::string& characterId, bool atOnce);
    void takeSeat(VisitorEntry& visitor);
    void freeSeat(const std::string& characterId);
    void showLeftDrinks();
    void clearLeftDrink(int seat);                  // somebody needs the place
    int seatOf(std::string_view characterId) const; // -1: none
    void showDrink(const std::string& characterId, int seat, const std::string& drinkKey, bool wasThere);
    void putDrinkBack(const std::string& characterId);
    void serve();
    void clearServedItem(const std::string& characterId);
    void focus(const std::string& characterId);

    IAudioEventTracker& tracker_;
    ISaveService& saves_;
    IArticyCollectionService& collection_;
    IAppStateService& appState_;
    IViewBinder& binder_;
    SharedList<ISceneCharacter>& present_;
    SharedValue<ISceneCharacter>& currentVisitor_;
    sig::SlotRequestSignal& slotRequest_;
    sig::SlotAssignedSignal& slotAssigned_;
    sig::LeaveSignal& leave_;
    sig::RestoreServedSignal& restoreServed_;
    sig::ServeSignal& serve_;
    sig::ServingFinishedSignal& servingFinished_;
    sig::GlassLiftedSignal& glassLifted_;
    sig::ServedItemClearSignal& servedItemClear_;
    sig::IndicatorCheckSignal& indicatorCheck_;
    sig::MusicSignal& music_;
    sig::CharacterArrivedSignal& arrived_;
    sig::ProceedSignal& proceed_;
    sig::OpenJournalSignal& openJournal_;
    sig::JournalTabSignal& journalTab_;
    sig::JournalClosedSignal& journalClosed_;
    sig::TwitchCommandSignal& command_;
    sig::InputUnblockSignal& inputUnblock_;
    sig::InputReblockSignal& inputReblock_;
    RoomBlocked& blocked_;

    std::vector<std::string> seats_; // who sits there; empty: nobody
    std::optional<AudioEvent> focusSound_;
    Subscription release_, firstSip_, servingEnds_, markNews_;
};
