#include "game/title/TitleScreen.h"

#include "engine/core/App.h"
#include "engine/system/System.h"
#include "engine/time/Timers.h"
#include "game/config/GameConfig.h"
#include "game/config/SoundBank.h"
#include "game/evening/OutcomeFlags.h"
#include "game/persistence/IGameModeProvider.h"
#include "game/persistence/ISaveService.h"
#include "game/things/IArticyCollectionService.h"

void TitleScreenView::PlayOutro(std::function<void()> done) {
    animator_->setTrigger("outro");
    after(outroDelay_, std::move(done)).tieTo(*this);
}

void TitleScreenView::ShowMenu() {
    animator_->play("Menu");
    HideExtras();
}

void TitleScreenView::HideExtras() {
    for (auto& extra : extras_) extra->setActive(false);
}

void TitleScreenPresenter::Initialize() {
    const AppStateId left = appState_.CurrentAppState();
    const bool wasOpenedHere = left == AppStateId::Carousel || left == AppStateId::SlotBook || ending_->ShownAgain;
    appState_.SetAppState(AppStateId::None);
    if (wasOpenedHere) { // the way back leads to the menu it was chosen in
        View->ShowMenu();
        enterMenu();
    } else {
        anyButton_ = appState_.AnyButtonPressed().AddListener([this] { onAnyButton(); });
    }

    const bool leadsToPage = !mode_.HasSecondMode();
    if (leadsToPage && GameConfig::instance().TitleFallbackLinkUrl.empty()) View->HideSecondMode();
    Subscriptions += View->NewGameClicked.AddListener([this] { askForNewGame(0); });
    Subscriptions += View->SecondModeClicked.AddListener(
        [this, leadsToPage] { leadsToPage ? openSecondModePage() : askForNewGame(1); });
    Subscriptions += stateChanged_.AddListener([this](AppStateId state) {
        if (state == AppStateId::TitleMenu) forgetOtherStory();
    });
    Subscriptions +=
        App::quitting().on([this] { forgetOtherStory(); }); // the next start shows the evenings played last
    Subscriptions += View->LoadClicked.AddListener([this] {
        modeBefore_ = mode_.GetMode(); // the book has the evenings of both stories
        openForLoading_.Fire();
    });
    Subscriptions += View->ScreenSevenClicked.AddListener([this] { screenRequested_.Fire(ScreenId::Carousel); });
    Subscriptions += View->ScreenEightClicked.AddListener([this] { screenRequested_.Fire(ScreenId::SlotBook); });
    Subscriptions += View->TitleTriggerClicked.AddListener([this] { View->PlayTitleTrigger(); });
    Subscriptions += View->QuitRequested.AddListener([this] { quit(); });
}

void TitleScreenPresenter::onAnyButton() {
    anyButton_.end();
    startSound_.emplace(tracker_, SoundBank::instance().TitleStartEvent);
    startSound_->Play();
    View->PlayOutro([this] { enterMenu(); });
}

void TitleScreenPresenter::enterMenu() {
    if (saves_.HasCurrentSave()) View->OfferGoingOnFirst();
    appState_.SetAppState(AppStateId::TitleMenu);
    appState_.DisableAllMaps();
    appState_.EnableMap(InputMapId::Default);
    appState_.EnableMap(InputMapId::DefaultUI);
}

void TitleScreenPresenter::openSecondModePage() {
    System::openUrl(GameConfig::instance().TitleFallbackLinkUrl);
    if (appState_.IsPointing()) View->ClearSelection();
}

void TitleScreenPresenter::askForNewGame(int mode) {
    // A second click of a double click: the menu has given way to what the first one opened.
    if (appState_.CurrentAppState() != AppStateId::TitleMenu) return;
    question_.AskIf(saves_.IsLosingLines(), View->StartUnkeptQuestion.text(), [this, mode] { askToStartOver(mode); });
}

void TitleScreenPresenter::askToStartOver(int mode) {
    modeBefore_ = mode_.GetMode();
    mode_.SetMode(mode);
    question_.AskIf(saves_.HasCurrentSave(), View->StartOverQuestion.text(), [this, mode] { startNewGame(mode); });
}

// It was looked at, but not entered.
void TitleScreenPresenter::forgetOtherStory() {
    if (modeBefore_) mode_.SetMode(*std::exchange(modeBefore_, {}));
}

void TitleScreenPresenter::startNewGame(int mode) {
    modeBefore_ = modeBefore_.value_or(mode_.GetMode()); // the menu is back once the question has been answered
    mode_.SetMode(mode);
    mode == 0 ? collection_.UseFirstStartObject() : collection_.UseSecondStartObject();
    newGameStarted_.Fire();
}

// An ending leads here without a question, though its last lines may not be written yet.
void TitleScreenPresenter::quit() {
    question_.AskIf(saves_.IsLosingLines(), View->LeaveUnkeptQuestion.text(), [] { App::quit(); });
}
