/*
 * Opens, closes and leafs through the journal in answer to signals, keys and clicks. Opening takes
 * the input over, shows the view and has the pages refreshed; closing announces itself at once,
 * but gives the input back when the view has finished. The open flag guards both ways, so repeated
 * requests do no harm. Changes of screen or app state can come in between, and then the input is
 * forgotten or taken anew instead of being given back.
 */
#include "game/journal/JournalPresenter.h"

#include "engine/time/Timers.h"
#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/config/SoundBank.h"
#include "game/persistence/ISaveService.h"

void JournalPresenter::Initialize() {
    View->Hide();
    Subscriptions += openRequested_.AddListener([this] { open(); });
    Subscriptions += closeRequested_.AddListener([this] {
        if (!isOpen_) return closed_.Fire(); // whoever asks hears it, also when there is nothing to close
        close();
    });
    Subscriptions += forceClose_.AddListener([this] { closeAtOnce(); });
    Subscriptions += tabRequested_.AddListener([this](JournalTab tab) { showTab(tab); });
    Subscriptions += screen_.AddListener([this](ScreenId next) { leaveScreen(next); });
    Subscriptions += stateChanged_.AddListener([this](AppStateId state) {
        const bool isBelow = state == AppStateId::Inn || state == AppStateId::DrinkMixing;
        // The work waits a frame, so takeInputAgain() has to check once more that the book is
        // still open.
        if (isOpen_ && isBelow) inputTakenAgain_ = nextFrame([this] { takeInputAgain(); });
    });

    Subscriptions += View->CloseClicked.AddListener([this] { close(); });
    Subscriptions += View->DeskClicked.AddListener([this] { close(); });
    Subscriptions += View->BookmarkClicked.AddListener([this](JournalTab tab) { turnTo(tab); });
    Subscriptions += View->LeafTurned.AddListener([this] {
        tracker_.PlayOneShot(SoundBank::instance().PageTurnSound);
        focusPage();
    });
    listenToKeys();
    listenToNews();
}

void JournalPresenter::listenToKeys() {
    const GameInputActions& actions = GameConfig::instance().InputActions();
    const auto listen = [&](JournalActions action, std::function<void()> act) {
        // The action is moved into the stored handler, because the parameter is gone once listen()
        // returns.
        Subscriptions += actions[action].performed.on([act = std::move(act)](InputAction&) { act(); });
    };
    listen(JournalActions::PreviousTab, [this] { turnTo(View->NeighbourTab(-1)); });
    listen(JournalActions::NextTab, [this] { turnTo(View->NeighbourTab(1)); });
    listen(JournalActions::CloseJournal, [this] { close(); });
    Subscriptions += appState_.SelectionRequested().AddListener([this] {
        // The request can come in any app state; it counts just while the journal is the current
        // one.
        if (appState_.CurrentAppState() == AppStateId::Journal) View->CurrentPage().FocusFirst();
    });
}

// A notice is fired before what it tells of is written down.
void JournalPresenter::listenToNews() {
    const auto refreshAfter = [this](auto& notice, JournalTab about) {
        Subscriptions += notice.AddListener([this, about](const auto&) {
            // The refresh waits a frame so that the page reads the new data. A closed book needs
            // none, as open() refreshes the pages anyway. Each page has a slot of its own, so news
            // for two pages in one frame does not collide.
            if (isOpen_) news_[about] = nextFrame([this, about] { View->RefreshPage(about); });
        });
    };
    refreshAfter(rumor_, JournalTab::Board);
    refreshAfter(recipe_, JournalTab::Chart);
    refreshAfter(item_, JournalTab::MixingItems);
    refreshAfter(character_, JournalTab::Characters);
    refreshAfter(rumorChanged_, JournalTab::Rumors);
    Subscriptions += language_.AddListener([this] {
        if (isAtMixingTable_) View->Relocalize();
    });
}

void JournalPresenter::open() {
    // The flag is raised before anything is fired, so a second request during opening ends here.
    if (std::exchange(isOpen_, true)) return;
    Log::info("the journal opens");
    hints_.Fire("journalOpened");
    Audio::setParam(SoundBank::instance().JournalParameter, 2);
    tracker_.PlayOneShot(SoundBank::instance().JournalOpenSound);
    if (isAtMixingTable_) openedAtTable_.Fire();
    // A lesson that explains the book keeps the input to itself.
    if (appState_.CurrentAppState() != AppStateId::TutorialOverlay) takeInput();
    // The view opens before the refresh, since the log page skips a refresh while it is not
    // active.
    View->Open(saves_.Settings().GetBool(SettingKey::JournalOption));
    View->RefreshPages();
    announceTab(View->CurrentPage().Tab());
    focusPage();
}

void JournalPresenter::takeInput() {
    input_.Take(AppStateId::Journal, {InputMapId::Default, InputMapId::DefaultUI, InputMapId::Journal});
}

// The story may open the book before the inn has come up, and a lesson may end below it.
void JournalPresenter::takeInputAgain() {
    if (!isOpen_) return;
    // The old takeover is dropped first, and the book's own maps are switched off, so that
    // takeInput() starts afresh from the state that has now come up.
    input_.Forget();
    for (InputMapId own : {InputMapId::Default, InputMapId::Journal}) appState_.DisableMap(own);
    takeInput();
}

void JournalPresenter::announceTab(JournalTab tab) {
    // The tab's value is the index into the names, so renaming a tab also changes the hint that is
    // fired.
    hints_.Fire("journalTab" + std::string(enumNames(tab).at(size_t(tab))));
}

void JournalPresenter::close() {
    // The flag falls at the start of closing, not at its end. A second close() does nothing, and a
    // pending takeInputAgain() finds the book shut.
    if (!std::exchange(isOpen_, false)) return;
    hints_.Fire("journalClosed");
    Audio::setParam(SoundBank::instance().JournalParameter, 1);
    tracker_.PlayOneShot(SoundBank::instance().JournalCloseSound);
    closed_.Fire();
    // No keys should act while the book is still closing. If a lesson kept the input, nothing is
    // held and the maps stay as they are.
    if (input_.IsHeld()) appState_.DisableAllMaps();
    View->Close([this] {
        shut_.Fire();
        // Another state may have come on top in the meantime. Giving back would then disturb it,
        // so the takeover is just forgotten.
        const bool isOnTop = appState_.CurrentAppState() == AppStateId::Journal;
        isOnTop ? input_.GiveBack() : input_.Forget();
    });
}

// There is no check of the flag, so both signals are fired even when the book was shut. The input
// is forgotten, not given back, which leaves it to whoever forced the closing.
void JournalPresenter::closeAtOnce() {
    isOpen_ = false;
    closed_.Fire();
    input_.Forget();
    View->CloseAtOnce();
    shut_.Fire();
}

// The next screen sets input and state itself, perhaps while the book is still closing.
void JournalPresenter::leaveScreen(ScreenId next) {
    isAtMixingTable_ = next == ScreenId::DrinkMixing;
    // The tab is chosen for the next opening; open() then shows and announces it.
    if (isAtMixingTable_) View->SelectTab(JournalTab::Chart);
    close();
    // This stands outside close() because that returns early when the book is already shut,
    // perhaps with its closing still under way.
    input_.Forget();
}

void JournalPresenter::showTab(JournalTab tab) {
    View->SelectTab(tab);
    announceTab(tab);
    // A tab can be chosen while the book is shut. It is selected and announced, and the refresh is
    // left to open().
    if (!isOpen_) return;
    View->RefreshPages();
    focusPage();
}

void JournalPresenter::turnTo(JournalTab tab) {
    tracker_.PlayOneShot(SoundBank::instance().PageTurnSound);
    showTab(tab);
}

void JournalPresenter::focusPage() {
    // With a pointer in use nothing is selected; the listener for SelectionRequested makes up for
    // it later.
    if (!appState_.IsPointing()) View->CurrentPage().FocusFirst();
}
