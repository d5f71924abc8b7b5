#pragma once

// The game has two stories with saves of their own: mode 0 and, if the content has it, mode 1.
class IGameModeProvider {
  public:
    virtual ~IGameModeProvider() = default;
    virtual int GetMode() = 0;
    virtual void SetMode(int mode) = 0;
    virtual bool HasSecondModeContent() = 0; // load the second set of catalogues
    virtual bool HasSecondMode() = 0;        // the title offers it
};
