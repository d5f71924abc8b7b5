/*
 * Filters messages by level and channel and hands the rest to the engine's log. The three
 * shorthands only choose a kind; Write asks IsWritten, which reads the set that SetChannelEnabled
 * changes.
 */
#include "framework/internal/ChannelLogger.h"

#include "engine/core/Log.h"

#include <set>
#include <string>

using namespace engine;

namespace ChannelLogger {

namespace {
constexpr LogLevel kLeastWritten{2};

// Made at first use, so other static initialisers may already call it. std::less<> allows a search
// by string_view without building a string.
std::set<std::string, std::less<>>& enabledChannels() {
    static std::set<std::string, std::less<>> channels;
    return channels;
}
}

void Write(std::string_view message, LogKind kind, LogLevel level, std::string_view channel) {
    if (!IsWritten(level, channel)) return;
    switch (kind) {
    case LogKind::Message:
        // Before `::` a function's name is passed over, so this is the engine's Log.
        return Log::info(message);
    case LogKind::Warning:
        return Log::warning(message);
    case LogKind::Error:
        return Log::error(message);
    }
}

void Log(std::string_view message, LogLevel level, std::string_view channel) {
    Write(message, LogKind::Message, level, channel);
}
void LogWarning(std::string_view message, LogLevel level, std::string_view channel) {
    Write(message, LogKind::Warning, level, channel);
}
void LogError(std::string_view message, LogLevel level, std::string_view channel) {
    Write(message, LogKind::Error, level, channel);
}

void SetChannelEnabled(std::string_view channel, bool enabled) {
    if (enabled)
        enabledChannels().emplace(channel);
    else if (auto found = enabledChannels().find(channel); found != enabledChannels().end())
        enabledChannels().erase(found);
}

bool IsChannelEnabled(std::string_view channel) { return enabledChannels().contains(channel); }

bool IsWritten(LogLevel level, std::string_view channel) {
    // An enabled channel does not lift a level of 1.
    return level >= kLeastWritten && (channel.empty() || IsChannelEnabled(channel));
}

}
