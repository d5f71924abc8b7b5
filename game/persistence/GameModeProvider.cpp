#include "game/persistence/GameModeProvider.h"

#include "engine/system/Prefs.h"
#include "game/persistence/IStoryStages.h"

static constexpr const char* kModePreference = "game-mode";

GameModeProvider::GameModeProvider(IStoryStages& stages)
    : stages_(stages), mode_(engine::Prefs::getString(kModePreference) == "1" && stages.HasMode(1)) {}

void GameModeProvider::SetMode(int mode) {
    if (mode == mode_) return;
    mode_ = mode;
    engine::Prefs::setString(kModePreference, std::to_string(mode));
    engine::Prefs::save();
}

bool GameModeProvider::HasSecondMode() { return stages_.HasMode(1); }
