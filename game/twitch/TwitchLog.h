#pragma once

#include "framework/internal/ChannelLogger.h"

// What the chat is doing, for whoever looks for a fault in it. Tokens and codes never belong here.
namespace TwitchLog {
inline constexpr std::string_view kChannel = "Twitch";

inline void Log(std::string_view message, LogLevel level = LogLevel{1}) {
    ChannelLogger::Log(message, level, kChannel);
}
inline void SetEnabled(bool enabled) { ChannelLogger::SetChannelEnabled(kChannel, enabled); }
}
