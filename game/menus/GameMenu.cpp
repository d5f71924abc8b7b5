/*
 * Runs the game menu from the request to open it until the input is given back. Each opening goes
 * through openRequested_ and is tested by mayOpen(). input_ stays held until the closing animation
 * is over, so it stands for the menu being up, while the view's IsMoving() blocks entries during
 * either animation. A change of screen cuts all this short.
 */
#include "game/menus/GameMenu.h"

#include "engine/time/Timers.h"
#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/config/SoundBank.h"
#include "game/evening/IAudioParameterModel.h"
#include "game/menus/ReturnToTitle.h"
#include "game/persistence/ISaveService.h"

void GameMenuView::Open(std::function<void()> whenOpen) {
    Show();
    animator_->play("Open");
    // Opening and closing share moving_, so starting one replaces what the other still had
    // pending.
    moving_ = after(openSeconds_, std::move(whenOpen));
}

void GameMenuView::Close(std::function<void()> whenClosed) {
    animator_->play("Close");
    moving_ = after(closeSeconds_, [this, whenClosed = std::move(whenClosed)] {
        Hide();
        whenClosed();
    });
}

void GameMenuView::CloseAtOnce() {
    moving_.end();
    Hide();
}

void GameMenuPresenter::Initialize() {
    View->Hide();
    Subscriptions += openRequested_.AddListener([this] { open(); });
    // Each entry goes through this one test, so a click during an animation does nothing.
    const auto entry = [this](ButtonSignal& clicked, std::function<void()> choose) {
        Subscriptions += clicked.AddListener([this, choose] {
            if (!View->IsMoving()) choose();
        });
    };
    entry(View->ResumeClicked, [this] { close(); });
    entry(View->SaveClicked, [this] { openForSaving_.Fire(); });
    entry(View->LoadClicked, [this] { openForLoading_.Fire(); });
    entry(View->SettingsClicked, [this] { openSettings_.Fire(); });
    entry(View->QuitClicked, [this] { quit(); });
    entry(View->ReturnToTitleClicked, [this] { returnToTitle(); });
    Subscriptions += screenRequested_.AddListener([this](ScreenId) { onScreenRequested(); });
    Subscriptions += screenEntered_.AddListener([this](ScreenId screen) { isInGame_ = screen != ScreenId::Title; });
    Subscriptions += GameConfig::instance().InputActions()[InGameActions::Menu].performed.on(
        [this](InputAction&) { onMenuAction(); });
}

void GameMenuPresenter::onMenuAction() {
    if (input_.IsHeld())
        close();
    else
        openRequested_.Fire();
}

// Requests can come from elsewhere than the menu key, so the conditions are tested in open() and
// not in onMenuAction(). The held input also covers a menu that is still closing.
bool GameMenuPresenter::mayOpen() const {
    const bool eveningPageIsUp = evening_.Step() == EveningStep::Page;
    return isInGame_ && !eveningPageIsUp && !input_.IsHeld() && appState_.CurrentAppState() != AppStateId::Journal;
}

void GameMenuPresenter::open() {
    if (!mayOpen()) return;
    input_.Take(AppStateId::GameMenu, {InputMapId::Default, InputMapId::DefaultUI, InputMapId::InGame});
    Audio::setParam(SoundBank::instance().JournalParameter, 2);
    tracker_.PlayOneShot(SoundBank::instance().MenuOpenEvent);
    hints_.Fire("gameMenuOpened");
    // opened_ waits for the animation. If the screen changes before that, CloseAtOnce() drops it
    // and neither opened_ nor closed_ is fired.
    View->Open([this] { opened_.Fire(); });
}

void GameMenuPresenter::close() {
    // When the settings or a question lie over the menu, input_ is still held but the state is
    // theirs, and the menu must not close beneath them.
    const bool isUppermost = input_.IsHeld() && appState_.CurrentAppState() == AppStateId::GameMenu;
    if (!isUppermost || View->IsMoving()) return;
    // Keeps the player from acting during the closing animation; GiveBack() follows once the view
    // is hidden.
    appState_.DisableAllMaps();
    Audio::setParam(SoundBank::instance().JournalParameter, 1);
    tracker_.PlayOneShot(SoundBank::instance().MenuCloseEvent);
    hints_.Fire("gameMenuClosed");
    View->Close([this] {
        input_.GiveBack();
        closed_.Fire();
    });
}

void GameMenuPresenter::returnToTitle() {
    // Returning to the title asks in either case, and only the wording depends on whether lines
    // would be lost.
    const LocalizedString& question = saves_.IsLosingLines() ? View->LeaveUnkeptQuestion : View->ReturnQuestion;
    leaving_.Ask(question.text(), [this](bool yes) {
        if (yes) ReturnToTitle(audio_, cover_);
    });
}

void GameMenuPresenter::quit() {
    leaving_.AskIf(saves_.IsLosingLines(), View->LeaveUnkeptQuestion.text(), [] { App::quit(); });
}

void GameMenuPresenter::onScreenRequested() {
    // Stands before the test below because the screen is being left whether the menu is up or not.
    // Until a screen other than the title is entered, mayOpen() refuses.
    isInGame_ = false;
    if (!input_.IsHeld()) return;
    // close() is not run on this path, so the parameter has to be set here as well.
    Audio::setParam(SoundBank::instance().JournalParameter, 1);
    View->CloseAtOnce();
    input_.Forget();
}
