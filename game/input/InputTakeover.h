#pragma once

#include "game/input/IAppStateService.h"

#include <algorithm>
#include <optional>
#include <utility>

// What lies on top of a screen (menu, journal, dialog) takes the player's input while it is open:
//
//     input_.Take(AppStateId::GameMenu, {InputMapId::Default, InputMapId::DefaultUI});
//     ...
//     input_.GiveBack(); // state and maps are what they were before the first Take
//
// After a change of screen there is nothing to give back, since the next one sets both itself: Forget().
class InputTakeover {
  public:
    explicit InputTakeover(IAppStateService& appState) : appState_(appState) {}

    bool IsHeld() const { return stateBelow_.has_value(); }

    void Take(AppStateId state, const std::vector<InputMapId>& maps) {
        Take(state);
        if (!mapsBelow_) mapsBelow_ = appState_.GetEnabledMaps();
        appState_.EnableOnlyMaps(maps);
    }
    void Take(AppStateId state) { // the maps of the screen below stay on
        if (!stateBelow_) stateBelow_ = appState_.CurrentAppState();
        appState_.SetAppState(state);
    }
    void GiveBack() {
        if (auto maps = std::exchange(mapsBelow_, std::nullopt)) appState_.EnableOnlyMaps(*maps);
        if (auto state = std::exchange(stateBelow_, std::nullopt)) appState_.SetAppState(*state);
    }
    // The same for what a press puts away: whatever else it has taken hold of stays in hand.
    void GiveBackWhilePressed() {
        const auto maps = std::exchange(mapsBelow_, std::nullopt).value_or(appState_.GetEnabledMaps());
        for (InputMapId map : appState_.GetEnabledMaps())
            if (std::ranges::find(maps, map) == maps.end()) appState_.DisableMap(map);
        for (InputMapId map : maps) appState_.EnableMap(map);
        GiveBack();
    }
    void Forget() {
        mapsBelow_.reset();
        stateBelow_.reset();
    }

  private:
    IAppStateService& appState_;
    std::optional<AppStateId> stateBelow_; // set while the input is taken
    std::optional<std::vector<InputMapId>> mapsBelow_;
};
