#pragma once

#include "framework/Signal.h"
#include "game/achievements/AchievementId.h"
#include "game/config/GameEnums.h"

#include <string>

// Menus, settings and what they start.
namespace sig {

struct FlowRequested : Signal<FlowRequest> {};
struct NewGameStarted : EventSignal {}; // a new-game button was pressed; the story itself starts with the next
struct NewStoryRequested : EventSignal {};
struct OpenForLoading : EventSignal {};
struct OpenMenuRequested : EventSignal {};
struct MainMenuOpenRequested : EventSignal {};

struct PromptStyleSignal : Signal<int> {}; // the setting InputOption has this new value
struct LanguageChanged : EventSignal {};
struct HintKeySignal : Signal<std::string> {}; // which control hints to show

struct AchievementSignal : Signal<AchievementId> {};

}
