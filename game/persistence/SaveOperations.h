#pragma once

#include "framework/OneShotOperation.h"
#include "game/config/GameEnums.h"

class IAppStateService;
class IPersistentDataService;
class ISaveService;

// Steps of the game's rules that load and save.

// Before any other: nothing can be loaded until the save service has its storage.
struct InitializeSaveServiceCommand : Operation<> {
    InitializeSaveServiceCommand(ISaveService& saves, IPersistentDataService& data) : saves_(saves), data_(data) {}

  protected:
    void OnExecute() override;

  private:
    ISaveService& saves_;
    IPersistentDataService& data_;
};

struct SaveOperation : Operation<> {
    explicit SaveOperation(ISaveService& saves) : saves_(saves) {}

  protected:
    ISaveService& saves_;
};

// Loads the settings and puts the volumes, the language and the control scheme into effect.
struct SettingsApplier : SaveOperation {
    SettingsApplier(ISaveService& saves, IAppStateService& appState) : SaveOperation(saves), appState_(appState) {}
    void OnExecute() override;

  private:
    IAppStateService& appState_;
};
struct ProfileLoadTrigger : SaveOperation {
    using SaveOperation::SaveOperation;
    void OnExecute() override;
};
struct AutosaveTrigger : SaveOperation {
    using SaveOperation::SaveOperation;
    void OnExecute() override;
};
struct ProfileSaveTrigger : SaveOperation {
    using SaveOperation::SaveOperation;
    void OnExecute() override;
};
struct ProfileFlushTrigger : SaveOperation {
    using SaveOperation::SaveOperation;
    void OnExecute() override;
};
struct SessionFlushTrigger : SaveOperation {
    using SaveOperation::SaveOperation;
    void OnExecute() override;
};
// Notes in the running game which screen it is on.
struct ScreenIdStamp : SaveOperation {
    using SaveOperation::SaveOperation;
    ::ScreenId ScreenId{};
    static constexpr auto kArgs = std::tuple{&ScreenIdStamp::ScreenId};
    void OnExecute() override;
};
