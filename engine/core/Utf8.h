#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

std::u32string toUtf32(std::string_view utf8); // every byte that is not part of a valid character becomes U+FFFD
std::string toUtf8(std::u32string_view text);
std::string repairUtf8(std::string_view text); // likewise

// The longest beginning of `text` that has at most `limit` bytes and splits no character.
constexpr std::string_view cutUtf8(std::string_view text, size_t limit) {
    if (text.size() <= limit) return text;
    size_t end = limit;
    while (end > 0 && limit - end < 3 && (static_cast<uint8_t>(text[end]) & 0xC0) == 0x80) --end;
    return text.substr(0, end);
}

}
