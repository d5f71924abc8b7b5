#pragma once

#include "framework/AudioEvent.h"
#include "framework/Presenter.h"
#include "game/input/IAppStateService.h"
#include "game/signals/MenuSignals.h"
#include "game/signals/ScreenSignals.h"
#include "game/title/TitleScreenView.h"

#include <optional>

class IGameModeProvider;

class TitleScreenPresenter : public Presenter<TitleScreenView> {
  public:
    TitleScreenPresenter(IAppStateService& appState, IAudioEventTracker& tracker, sig::NewGameStarted& newGameStarted,
                         sig::OpenForLoading& openForLoading, sig::ScreenSignal& screenRequested,
                         IGameModeProvider& mode)
        : appState_(appState), tracker_(tracker), newGameStarted_(newGameStarted), openForLoading_(openForLoading),
          screenRequested_(screenRequested), mode_(mode) {}
    void Initialize() override;

  private:
    void onAnyButton();
    void enterMenu();
    void startNewGame(int mode);
    void openLink(const std::string& url);

    IAppStateService& appState_;
    IAudioEventTracker& tracker_;
    sig::NewGameStarted& newGameStarted_;
    sig::OpenForLoading& openForLoading_;
    sig::ScreenSignal& screenRequested_;
    IGameModeProvider& mode_;
    Subscription anyButton_; // until the first one
    std::optional<AudioEvent> startSound_;
};
