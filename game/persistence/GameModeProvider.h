#pragma once

#include "game/persistence/IGameModeProvider.h"

class IStoryStages;

// The mode outlasts the program, so that the load book first shows the games that were played last.
class GameModeProvider : public IGameModeProvider {
  public:
    explicit GameModeProvider(IStoryStages& stages);
    int GetMode() override { return mode_; }
    void SetMode(int mode) override;
    bool HasSecondModeContent() override { return HasSecondMode(); }
    bool HasSecondMode() override;

  private:
    IStoryStages& stages_;
    int mode_;
};
