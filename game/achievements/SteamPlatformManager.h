#pragma once

#include "engine/core/GameObject.h"
#include "engine/time/Event.h"

using namespace engine;

// Keeps the store platform running: made on first use, it outlives scenes and the return to the title.
class SteamPlatformManager : public Component {
  public:
    static SteamPlatformManager& Instance();
    static bool IsInitialized() { return Instance().isInitialized_; } // the platform has answered
    static void LogPersonaName();                                     // how the platform calls the player
    static void ResetStatics();                                       // as if the program had just begun

  protected:
    void awake() override;
    void update() override;
    void onDestroy() override;

  private:
    bool isInitialized_ = false;
    Subscription warnings_;
};
