/*
 * Puts a yes-or-no question on the screen and fires exactly one answer for it. ask() takes over
 * the input, and input_ being held is what marks a question as open. The buttons and the countdown
 * end in answer(), which gives the input back.
 */
#include "game/menus/ConfirmDialog.h"

#include "engine/time/Timers.h"

void ConfirmDialogView::SetCountdown(int seconds) {
    countdown_->object().setActive(seconds > 0);
    countdown_->setText(std::to_string(seconds));
}

void ConfirmDialogPresenter::Initialize() {
    View->Hide();
    Subscriptions +=
        requested_.AddListener([this](const std::string& question, int seconds) { ask(question, seconds); });
    Subscriptions += View->ConfirmClicked.AddListener([this] {
        if (press_.Counts()) answer(true);
    });
    Subscriptions += View->CancelClicked.AddListener([this] { answer(false); });
    Subscriptions += screenRequested_.AddListener([this](ScreenId) {
        // Without this test a change of screen would send a no that nobody had asked for.
        if (!input_.IsHeld()) return;
        View->Hide();
        // The new screen sets its own input, so the earlier one is not restored here as answer()
        // does.
        input_.Forget();
        countdown_.end();
        answered_.Fire(false);
    });
}

void ConfirmDialogPresenter::ask(const std::string& question, int seconds) {
    View->SetQuestion(question);
    View->SetCountdown(seconds);
    View->Show();
    input_.Take(AppStateId::ConfirmDialog, {InputMapId::Default, InputMapId::DefaultUI});
    if (!appState_.IsPointing()) View->SelectCancel();

    secondsLeft_ = seconds;
    // Asked with 3 seconds, the ticks show 2, 1 and 0, and the third one answers no. With 0 the
    // empty subscription replaces any earlier countdown and the question waits.
    countdown_ = seconds > 0 ? every(1, [this] { tick(); }) : Subscription();
}

void ConfirmDialogPresenter::tick() {
    View->SetCountdown(--secondsLeft_);
    if (secondsLeft_ <= 0) answer(false);
}

void ConfirmDialogPresenter::answer(bool yes) {
    if (!input_.IsHeld()) return; // the second click of a double click
    countdown_.end();
    View->Hide();
    input_.GiveBack();
    answered_.Fire(yes);
}
