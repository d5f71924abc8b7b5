#pragma once

#include "framework/OneShotOperation.h"
#include "game/evening/IAudioParameterModel.h"
#include "game/input/IAppStateService.h"

#include <array>

// What the player can use on a screen, by its maps.
using ScreenMaps = std::array<InputMapId, 3>;
inline constexpr ScreenMaps kInnMaps{InputMapId::DefaultUI, InputMapId::InGame, InputMapId::Inn};
inline constexpr ScreenMaps kDrinkMixingMaps{InputMapId::DefaultUI, InputMapId::InGame, InputMapId::DrinkMixing};
inline constexpr ScreenMaps kRumorBoardMaps{InputMapId::DefaultUI, InputMapId::InGame, InputMapId::Rumor};

class EnableActionMapStep : public Operation<ScreenMaps> {
  public:
    EnableActionMapStep(IAppStateService& appState, IAudioParameterModel& evening)
        : appState_(appState), evening_(evening) {}

  protected:
    void OnExecute(ScreenMaps maps) override {
        if (evening_.Step() == EveningStep::Page) return;
        for (InputMapId map : maps) appState_.EnableMap(map);
    }

  private:
    IAppStateService& appState_;
    IAudioParameterModel& evening_;
};
