/*
 * Declares the presenter that ties the journal's view to the rest of the game. Requests, notices
 * and changes of screen come in as signals, and others go out to tell that the book has opened or
 * closed. Between them stand two flags and the input takeover, which have to change together: the
 * takeover is held while the book has the input, and is given back or forgotten afterwards.
 */
#pragma once

#include "framework/AudioEvent.h"
#include "framework/Presenter.h"
#include "game/input/InputTakeover.h"
#include "game/journal/JournalView.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/InnSignals.h"
#include "game/signals/JournalSignals.h"
#include "game/signals/MenuSignals.h"
#include "game/signals/ScreenSignals.h"

class ISaveService;

// Opens the book over whatever the player is doing, leafs through it, and gives the screen below back as it was.
// What stands on the pages is the business of each page's own presenter.
class JournalPresenter : public Presenter<JournalView> {
  public:
    // The signals and services are kept by reference and must outlive the presenter. The takeover
    // is built from the same app state service that is used here directly.
    JournalPresenter(IAppStateService& appState, ISaveService& saves, IAudioEventTracker& tracker,
                     sig::HintKeySignal& hints, sig::OpenJournalSignal& openRequested,
                     sig::JournalCloseRequested& closeRequested, sig::JournalForceCloseRequested& forceClose,
                     sig::JournalClosedSignal& closed, sig::JournalViewClosedSignal& shut,
                     sig::JournalTabSignal& tabRequested, sig::ChartOpenedSignal& openedAtTable,
                     sig::ScreenSignal& screen, sig::RumorNoticeSignal& rumor, sig::RecipeNoticeSignal& recipe,
                     sig::MixingItemNoticeSignal& item, sig::CharacterNoticeSignal& character,
                     sig::CollectibleChangedSignal& rumorChanged, sig::LanguageChanged& language,
                     sig::AppStateChangedSignal& stateChanged)
        : appState_(appState), saves_(saves), tracker_(tracker), hints_(hints), openRequested_(openRequested),
          closeRequested_(closeRequested), forceClose_(forceClose), closed_(closed), shut_(shut),
          tabRequested_(tabRequested), openedAtTable_(openedAtTable), screen_(screen), rumor_(rumor), recipe_(recipe),
          item_(item), character_(character), rumorChanged_(rumorChanged), language_(language),
          stateChanged_(stateChanged), input_(appState) {}
    void Initialize() override;

  private:
    void listenToKeys();
    void listenToNews();
    void open();
    void takeInput();
    // For a change of state below an open book; does nothing once it is shut.
    void takeInputAgain();
    void close();
    void closeAtOnce();
    void leaveScreen(ScreenId next);
    void showTab(JournalTab tab);
    void announceTab(JournalTab tab);
    // Like showTab(), with the sound of a page; used for bookmarks and keys, while a tab asked for
    // by signal changes silently.
    void turnTo(JournalTab tab);
    void focusPage();

    IAppStateService& appState_;
    ISaveService& saves_;
    IAudioEventTracker& tracker_;
    sig::HintKeySignal& hints_;
    sig::OpenJournalSignal& openRequested_;
    sig::JournalCloseRequested& closeRequested_;
    sig::JournalForceCloseRequested& forceClose_;
    // Fired when closing begins, whereas shut_ follows when the view is done. Use the latter for
    // anything that needs the book out of sight.
    sig::JournalClosedSignal& closed_;
    sig::JournalViewClosedSignal& shut_;
    sig::JournalTabSignal& tabRequested_;
    // Fired on opening, and just if the mixing table is the current screen.
    sig::ChartOpenedSignal& openedAtTable_;
    sig::ScreenSignal& screen_;
    sig::RumorNoticeSignal& rumor_;
    sig::RecipeNoticeSignal& recipe_;
    sig::MixingItemNoticeSignal& item_;
    sig::CharacterNoticeSignal& character_;
    sig::CollectibleChangedSignal& rumorChanged_;
    sig::LanguageChanged& language_;
    sig::AppStateChangedSignal& stateChanged_;

    InputTakeover input_;
    // Already false while the view is still closing.
    bool isOpen_ = false;
    // Follows the last screen signal, so it is false until the first one arrives.
    bool isAtMixingTable_ = false;
    // Holds the refresh put off to the next frame, one for each tab, so that it stays alive until
    // then.
    std::map<JournalTab, Subscription> news_; // for the page it is about
    Subscription inputTakenAgain_;
};
