#pragma once

#include "framework/OneShotOperation.h"
#include "game/audio/IAudioParameterModel.h"
#include "game/input/IAppStateService.h"

// What a screen's rule says about the input and the state of the application.

class DisableAllActionMapsStep : public Operation<> {
  public:
    explicit DisableAllActionMapsStep(IAppStateService& appState) : appState_(appState) {}

  protected:
    void OnExecute() override { appState_.DisableAllMaps(); }

  private:
    IAppStateService& appState_;
};

class EnableActionMapStep : public Operation<InputMapId> {
  public:
    EnableActionMapStep(IAppStateService& appState, IAudioParameterModel& evening)
        : appState_(appState), evening_(evening) {}

  protected:
    void OnExecute(InputMapId map) override {
        const bool eveningPageIsUp = evening_.Step() == 2;
        if (!eveningPageIsUp) appState_.EnableMap(map);
    }

  private:
    IAppStateService& appState_;
    IAudioParameterModel& evening_;
};

class SetAppStateStep : public Operation<AppStateId> {
  public:
    explicit SetAppStateStep(IAppStateService& appState) : appState_(appState) {}

  protected:
    void OnExecute(AppStateId state) override { appState_.SetAppState(state); }

  private:
    IAppStateService& appState_;
};
