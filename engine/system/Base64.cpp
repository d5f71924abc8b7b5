/*
 * Turns bytes into Base64 text and back, by way of 24-bit groups that hold three bytes or four
 * digits.
 */
#include "engine/system/Base64.h"

namespace engine {

static constexpr std::string_view kDigits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

std::string base64(std::span<const uint8_t> bytes) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (size_t i = 0; i < bytes.size(); i += 3) {
        const size_t left = bytes.size() - i;
        // Missing bytes count as zero: the single byte 77 gives 0x4D0000, whose first digits are
        // 19 and 16, hence "TQ==".
        const uint32_t group = bytes[i] << 16 | (left > 1 ? bytes[i + 1] << 8 : 0) | (left > 2 ? bytes[i + 2] : 0);
        text += kDigits[group >> 18];
        text += kDigits[group >> 12 & 63];
        text += left > 1 ? kDigits[group >> 6 & 63] : '=';
        text += left > 2 ? kDigits[group & 63] : '=';
    }
    return text;
}

std::optional<std::vector<uint8_t>> fromBase64(std::string_view text) {
    std::vector<uint8_t> bytes;
    bytes.reserve(text.size() / 4 * 3);
    uint32_t group = 0;
    int digits = 0, padding = 0;
    for (const char c : text) {
        if (c == ' ' || c == '\t' || c == '\r' || c == '\n') continue;
        const size_t digit = kDigits.find(c);
        const bool isPadding = c == '=' && digits % 4 >= 2;
        // Padding may only be third or fourth in a group, and after it nothing but the rest of
        // that padding is valid.
        if (padding ? !isPadding : !isPadding && digit == std::string_view::npos) return std::nullopt;

        padding += isPadding;
        group = group << 6 | (isPadding ? 0 : digit);
        if (++digits % 4) continue;
        // Each padding sign takes away one byte: for "TQ==" only shift 16 runs and gives 77.
        for (int shift = 16; shift >= padding * 8; shift -= 8) bytes.push_back(group >> shift);
        group = 0;
    }
    if (digits % 4) return std::nullopt;
    return bytes;
}

}
