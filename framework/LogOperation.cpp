#include "framework/LogOperation.h"

#include "engine/core/Log.h"

using namespace engine;

void DebugLogService::Log(const std::string& message) { Log::info(message); }
