#pragma once

#include "framework/Presenter.h"
#include "game/dialogue/tutorial/EmptyClickDetector.h"
#include "game/input/InputTakeover.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/MenuSignals.h"
#include "game/signals/MixingSignals.h"

class ISaveService;

// While the story explains a screen, the player reads on by clicking beside things or with the confirm button, and
// nothing else reacts. The story opens and ends it by the detector's mode.
class TutorialOverlayPresenter : public Presenter<EmptyClickDetector> {
  public:
    TutorialOverlayPresenter(sig::ProceedSignal& proceed, sig::TutorialShowRequested& show,
                             sig::TutorialCloseRequested& close, sig::TutorialRecordRequested& record,
                             sig::TutorialLockRequested& lock, sig::TutorialUnlockRequested& unlock,
                             ISaveService& saves, IAppStateService& appState, sig::TutorialOpenRequested& open,
                             sig::HintKeySignal& hints)
        : proceed_(proceed), show_(show), close_(close), record_(record), lock_(lock), unlock_(unlock), saves_(saves),
          input_(appState), open_(open), hints_(hints) {}
    void Initialize() override;

  protected:
    void OnDispose() override { EmptyClickDetector::UsePrimary = false; } // the next story explains anew

  private:
    void open();
    void close();

    sig::ProceedSignal& proceed_;
    sig::TutorialShowRequested& show_;
    sig::TutorialCloseRequested& close_;
    sig::TutorialRecordRequested& record_;
    sig::TutorialLockRequested& lock_;
    sig::TutorialUnlockRequested& unlock_;
    ISaveService& saves_;
    InputTakeover input_;
    sig::TutorialOpenRequested& open_;
    sig::HintKeySignal& hints_;

    bool isSuppressed_ = false; // the player has to wait
    Subscription unlocks_;
};
