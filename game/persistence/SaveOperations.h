#pragma once

#include "framework/OneShotOperation.h"
#include "game/config/GameEnums.h"
#include "game/persistence/ISaveService.h"

// Steps of the game's rules that load and save.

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
