#pragma once

#include "engine/text/Label.h"
#include "engine/ui/Selectable.h"
#include "framework/ButtonSignal.h"
#include "framework/Presenter.h"
#include "game/evening/IAudioParameterModel.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/InnSignals.h"
#include "game/signals/MenuSignals.h"
#include "game/things/IArticyCollectionService.h"

// Offers to go on to the evening's next step. Hidden until code shows it.
class StepPromptView : public FrameworkBehaviour {
  public:
    ButtonSignal Clicked;
    void Show(const std::string& text, bool locked) {
        label_->setText(text);
        button_->setInteractable(!locked);
        FrameworkBehaviour::Show();
    }

  private:
    Ref<Label> label_;
    Ref<Button> button_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &StepPromptView::Clicked, &StepPromptView::label_, &StepPromptView::button_>();
};

// An evening that has brought a whole rumor together ends at the board.
class StepPromptPresenter : public Presenter<StepPromptView> {
  public:
    StepPromptPresenter(IAudioParameterModel& evening, IArticyCollectionService& collection, sig::HintKeySignal& hints,
                        sig::BoardRequested& board, sig::ContinueRequested& goOn)
        : evening_(evening), collection_(collection), hints_(hints), board_(board), goOn_(goOn) {}

    void Initialize() override {
        View->Hide();
        Subscriptions += View->Clicked.AddListener([this] { evening_.Advance(); });
        Subscriptions += evening_.FourthStepReached().AddListener([this] {
            goOn_.Fire(true);
            hints_.Fire("evening-over");
        });
        Subscriptions += evening_.FirstStepReached().AddListener([this] {
            if (collection_.AllReadyGroupsCompleted()) return;
            hints_.Fire("board");
            board_.Fire();
        });
    }

  private:
    IAudioParameterModel& evening_;
    IArticyCollectionService& collection_;
    sig::HintKeySignal& hints_;
    sig::BoardRequested& board_;
    sig::ContinueRequested& goOn_;
};
