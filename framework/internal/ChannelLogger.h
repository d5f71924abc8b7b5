#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>

// How much a message matters. Below 2 nothing is written.
enum class LogLevel : uint32_t {};
enum class LogKind { Message, Warning, Error };

// The log of modules that can be switched on one by one: a message that names a channel is written only while that
// channel is enabled. The text is written as it is.
namespace ChannelLogger {
void Write(std::string_view message, LogKind kind, LogLevel level, std::string_view channel = {});
void Log(std::string_view message, LogLevel level, std::string_view channel = {});
void LogWarning(std::string_view message, LogLevel level, std::string_view channel = {});
void LogError(std::string_view message, LogLevel level, std::string_view channel = {});
void SetChannelEnabled(std::string_view channel, bool enabled);
bool IsChannelEnabled(std::string_view channel);
bool IsWritten(LogLevel level, std::string_view channel = {});

// For a text that is put together only if somebody reads it: Write([&] { return name + " sits down"; }, …).
template <std::invocable Text>
void Write(const Text& text, LogKind kind, LogLevel level, std::string_view channel = {}) {
    if (IsWritten(level, channel)) Write(std::string_view(text()), kind, level, channel);
}
}
