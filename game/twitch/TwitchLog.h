/*
 * Sends log lines to the channel logger under one fixed channel name, so they can be switched on
 * and off together.
 */
#pragma once

#include "framework/internal/ChannelLogger.h"

#include <string>

// What the chat is doing, for whoever looks for a fault in it. Tokens and codes never belong here.
namespace TwitchLog {
inline constexpr std::string_view kChannel = "Twitch";

inline void Log(std::string_view message, LogLevel level = LogLevel{1}) {
    ChannelLogger::Log(message, level, kChannel);
}
inline void LogWarning(std::string_view message, LogLevel level = LogLevel{1}) {
    ChannelLogger::LogWarning(message, level, kChannel);
}
inline void LogError(std::string_view message, LogLevel level = LogLevel{1}) {
    ChannelLogger::LogError(message, level, kChannel);
}
// The callable is handed on uncalled, so the caller does not build a text that the logger may
// drop. String literals are not invocable and still take the plain overload.
template <std::invocable Text> void Log(const Text& text, LogLevel level = LogLevel{1}) {
    ChannelLogger::Write(text, LogKind::Message, level, kChannel);
}
inline void LogBool(bool value) { Log(value ? "True" : "False"); }
inline void LogInt(int value) { Log(std::to_string(value)); }
inline void LogFloat(float value) { Log(std::to_string(value)); }
inline void SetEnabled(bool enabled) { ChannelLogger::SetChannelEnabled(kChannel, enabled); }
}
