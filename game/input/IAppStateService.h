#pragma once

#include "engine/core/Object.h"
#include "framework/Signal.h"
#include "game/config/GameEnums.h"
#include "game/config/InputEnums.h"
#include "game/input/BackRequest.h"

#include <vector>

struct DevicePromptCatalogue;
struct DevicePromptSet;

// What the player holds in the hands, which screen state is current, and which input maps are on.
class IAppStateService {
  public:
    virtual ~IAppStateService() = default;

    virtual GamepadFamily CurrentGamepadFamily() const = 0;
    virtual InputMode CurrentInputMode() const = 0;
    virtual bool IsPointing() const = 0; // with the mouse; whoever uses anything else needs a selection
    virtual AppStateId CurrentAppState() const = 0;

    virtual EventSignal& SelectionRequested() = 0; // nothing is selected and the player uses keys
    virtual BackRequest& BackRequested() = 0;
    virtual EventSignal& GamepadDisconnected() = 0;
    virtual EventSignal& GamepadConnected() = 0;
    virtual EventSignal& AnyButtonPressed() = 0; // whatever maps are enabled
    virtual Signal<InputMode>& InputModeChanged() = 0;
    virtual EventSignal& PromptsChanged() = 0;

    virtual Ref<DevicePromptCatalogue> PromptCatalogue() const = 0;
    virtual void SetPromptCatalogue(Ref<DevicePromptCatalogue> catalogue) = 0;

    virtual void SetAppState(AppStateId state) = 0; // tells everybody, also when the state stays the same
    virtual void EnableMap(InputMapId map) = 0;
    virtual void DisableMap(InputMapId map) = 0;
    virtual void DisableAllMaps() = 0;
    virtual std::vector<InputMapId> GetEnabledMaps() const = 0; // to be given back to the next
    virtual void EnableOnlyMaps(const std::vector<InputMapId>& maps) = 0;
    virtual void ReapplyControlScheme() = 0; // with the stick's dead zone, after their settings have changed

    // Of what the player uses: the gamepad, or keys. Null while the mouse is in use, which needs none.
    virtual const DevicePromptSet* CurrentPrompts() const = 0;
    // Of the gamepad that is there; without one, of the family asked for. Null when there is none.
    virtual const DevicePromptSet* GetPromptSet(GamepadFamily otherwise) const = 0;
};
