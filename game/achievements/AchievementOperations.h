#pragma once

#include "framework/CallOperation.h"
#include "game/achievements/IAchievementService.h"

using AchievementStartupOperation = CallOperation<&IAchievementService::Initialize>;
using AchievementReconcileCommand = CallOperation<&IAchievementService::ReconcileAchievementCount>;
