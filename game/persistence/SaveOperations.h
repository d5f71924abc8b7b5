#pragma once

#include "framework/CallOperation.h"
#include "game/config/GameEnums.h"
#include "game/persistence/ISaveService.h"

// Steps of the game's rules that load and save.

// Before any other: nothing can be loaded until the save service has its storage.
using InitializeSaveServiceCommand = CallOperation<&ISaveService::Initialize>;
using ProfileLoadTrigger = CallOperation<&ISaveService::LoadProfile>;
using AutosaveTrigger = CallOperation<&ISaveService::SaveCurrent>;
using ProfileSaveTrigger = CallOperation<&ISaveService::SaveProfile>;
using ProfileFlushTrigger = CallOperation<&ISaveService::FlushProfile>;
using SettingsSaveTrigger = CallOperation<&ISaveService::SaveSettings>;

struct SaveOperation : Operation<> {
    explicit SaveOperation(ISaveService& saves) : saves_(saves) {}

  protected:
    ISaveService& saves_;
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
