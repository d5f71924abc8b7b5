#pragma once

#include "framework/Presenter.h"
#include "game/evening/IAudioParameterModel.h"
#include "game/signals/InnSignals.h"
#include "game/signals/MenuSignals.h"
#include "game/things/IArticyCollectionService.h"

// Stands in the inn so that its presenter hears the evening end there.
struct StepPromptView : FrameworkBehaviour {
    static constexpr auto kFields = fields<FrameworkBehaviour>();
};

// An evening that has brought a whole rumor together ends at the board.
class StepPromptPresenter : public Presenter<StepPromptView> {
  public:
    StepPromptPresenter(IAudioParameterModel& evening, IArticyCollectionService& collection, sig::HintKeySignal& hints,
                        sig::BoardRequested& board)
        : evening_(evening), collection_(collection), hints_(hints), board_(board) {}

    void Initialize() override {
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
};
