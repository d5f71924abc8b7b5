#include "game/persistence/GameModeProvider.h"

#include "engine/system/Prefs.h"
#include "game/persistence/IStoryStages.h"

using namespace engine;

static constexpr const char* kModePreference = "game-mode";

GameModeProvider::GameModeProvider(IStoryStages& stages)
    : stages_(stages), mode_(Prefs::getString(kModePreference) == "1" && stages.HasMode(1)) {}

void GameModeProvider::SetMode(int mode) {
    if (mode == mode_) return;
    mode_ = mode;
    Prefs::setString(kModePreference, std::to_string(mode));
    Prefs::save();
}

bool GameModeProvider::HasSecondMode() { return stages_.HasMode(1); }
