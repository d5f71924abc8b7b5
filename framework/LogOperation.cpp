#include "framework/LogOperation.h"

#include "engine/core/Log.h"

void DebugLogService::Log(const std::string& message) { engine::Log::info(message); }
