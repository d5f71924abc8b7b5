#pragma once

#include "framework/ButtonSignal.h"
#include "framework/Presenter.h"
#include "game/input/InputTakeover.h"
#include "game/signals/FaderSignals.h"
#include "game/signals/MenuSignals.h"
#include "game/signals/ScreenSignals.h"

class IAudioService;

// What is left when the story has no more to tell: the title or the way out. There is no way back from it.
class SystemMenuView : public FrameworkBehaviour {
  public:
    ButtonSignal ReturnToTitleClicked, QuitClicked;
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &SystemMenuView::ReturnToTitleClicked, &SystemMenuView::QuitClicked>();
};

class SystemMenuPresenter : public Presenter<SystemMenuView> {
  public:
    SystemMenuPresenter(sig::SystemMenuOpenRequested& openRequested, sig::ScreenSignal& screenRequested,
                        IAppStateService& appState, IAudioService& audio, sig::BlankCoverRequested& cover,
                        sig::HintKeySignal& hints)
        : openRequested_(openRequested), screenRequested_(screenRequested), audio_(audio), cover_(cover), hints_(hints),
          input_(appState) {}
    void Initialize() override;

  private:
    sig::SystemMenuOpenRequested& openRequested_;
    sig::ScreenSignal& screenRequested_;
    IAudioService& audio_;
    sig::BlankCoverRequested& cover_;
    sig::HintKeySignal& hints_;
    InputTakeover input_;
};
