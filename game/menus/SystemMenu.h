#pragma once

#include "framework/ButtonSignal.h"
#include "framework/Presenter.h"
#include "game/input/InputTakeover.h"
#include "game/menus/Question.h"
#include "game/signals/FaderSignals.h"
#include "game/signals/MenuSignals.h"
#include "game/signals/ScreenSignals.h"

class IAudioService;
class ISaveService;

// What is left when the story has no more to tell: the title or the way out. There is no way back from it.
class SystemMenuView : public FrameworkBehaviour {
  public:
    ButtonSignal ReturnToTitleClicked, QuitClicked;
    LocalizedString LeaveUnkeptQuestion;
    static constexpr auto kFields = fields<FrameworkBehaviour, &SystemMenuView::ReturnToTitleClicked,
                                           &SystemMenuView::QuitClicked, &SystemMenuView::LeaveUnkeptQuestion>();
};

class SystemMenuPresenter : public Presenter<SystemMenuView> {
  public:
    SystemMenuPresenter(sig::SystemMenuOpenRequested& openRequested, sig::ScreenSignal& screenRequested,
                        IAppStateService& appState, IAudioService& audio, ISaveService& saves,
                        sig::BlankCoverRequested& cover, sig::ConfirmRequested& ask, sig::ConfirmAnswered& answered,
                        sig::HintKeySignal& hints)
        : openRequested_(openRequested), screenRequested_(screenRequested), audio_(audio), saves_(saves), cover_(cover),
          hints_(hints), input_(appState), leaving_(ask, answered) {}
    void Initialize() override;

  private:
    void leave(std::function<void()> way);

    sig::SystemMenuOpenRequested& openRequested_;
    sig::ScreenSignal& screenRequested_;
    IAudioService& audio_;
    ISaveService& saves_;
    sig::BlankCoverRequested& cover_;
    sig::HintKeySignal& hints_;
    InputTakeover input_;
    Question leaving_;
};
