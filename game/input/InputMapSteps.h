#pragma once

#include "framework/CallOperation.h"
#include "game/audio/IAudioParameterModel.h"
#include "game/input/IAppStateService.h"

// What a screen's rule says about the input and the state of the application.

using DisableAllActionMapsStep = CallOperation<&IAppStateService::DisableAllMaps>;
using SetAppStateStep = CallOperation<&IAppStateService::SetAppState>;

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
