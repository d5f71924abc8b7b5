#pragma once

#include "engine/text/Label.h"
#include "framework/ButtonSignal.h"
#include "framework/Presenter.h"
#include "game/input/DoubleClickFilter.h"
#include "game/input/InputTakeover.h"
#include "game/signals/MenuSignals.h"
#include "game/signals/ScreenSignals.h"

// A question over whatever the player is doing. What counts as no, besides the button: going back, running out of
// time, and a change of screen.
class ConfirmDialogView : public FrameworkBehaviour {
  public:
    ButtonSignal ConfirmClicked, CancelClicked;

    void SetQuestion(const std::string& question) { question_->setText(question); }
    void SetCountdown(int seconds); // none at 0
    void SelectCancel() { cancelButton_->select(); }

  private:
    Ref<Label> question_, countdown_;
    Ref<Button> cancelButton_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &ConfirmDialogView::ConfirmClicked, &ConfirmDialogView::CancelClicked,
               &ConfirmDialogView::question_, &ConfirmDialogView::countdown_, &ConfirmDialogView::cancelButton_>();
};

class ConfirmDialogPresenter : public Presenter<ConfirmDialogView> {
  public:
    ConfirmDialogPresenter(sig::ConfirmRequested& requested, sig::ConfirmAnswered& answered,
                           sig::ScreenSignal& screenRequested, IAppStateService& appState)
        : requested_(requested), answered_(answered), screenRequested_(screenRequested), appState_(appState),
          input_(appState) {}
    void Initialize() override;

  private:
    void ask(const std::string& question, int seconds);
    void tick();
    void answer(bool yes);

    sig::ConfirmRequested& requested_;
    sig::ConfirmAnswered& answered_;
    sig::ScreenSignal& screenRequested_;
    IAppStateService& appState_;
    InputTakeover input_;
    DoubleClickFilter press_; // the second of a double click would answer the next question unread
    Subscription countdown_;
    int secondsLeft_ = 0;
};
