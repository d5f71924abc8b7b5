#pragma once

#include "framework/OneShotOperation.h"
#include "game/config/GameConfig.h"
#include "game/input/DevicePrompts.h"
#include "game/input/IAppStateService.h"

// The pictures of the prompts, before the first screen that shows some.
class LoadInputIconDatabaseStep : public Operation<> {
  public:
    explicit LoadInputIconDatabaseStep(IAppStateService& appState) : appState_(appState) {}

  protected:
    void OnExecute() override {
        if (appState_.PromptCatalogue()) return;
        appState_.SetPromptCatalogue(Assets::get<DevicePromptCatalogue>(GameConfig::instance().InputIconDatabaseKey));
    }

  private:
    IAppStateService& appState_;
};
