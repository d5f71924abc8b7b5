#include "engine/core/Utf8.h"

#include <algorithm>

namespace engine {
namespace {

// Length of the valid character at the start of `text`, 0 when there is none.
size_t characterLength(std::string_view text) {
    const auto byte = [&](size_t i) { return i < text.size() ? static_cast<uint8_t>(text[i]) : 0u; };
    const uint32_t first = byte(0);
    if (first < 0x80) return 1;

    const size_t length = first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : 2;
    if (first < 0xC2 || first > 0xF4) return 0;
    for (size_t i = 1; i < length; ++i)
        if ((byte(i) & 0xC0) != 0x80) return 0;

    const bool overlong = (first == 0xE0 && byte(1) < 0xA0) || (first == 0xF0 && byte(1) < 0x90);
    const bool surrogate = first == 0xED && byte(1) >= 0xA0;
    const bool beyondUnicode = first == 0xF4 && byte(1) >= 0x90;
    return overlong || surrogate || beyondUnicode ? 0 : length;
}

}

std::u32string toUtf32(std::string_view utf8) {
    std::u32string text;
    text.reserve(utf8.size());
    while (!utf8.empty()) {
        const size_t length = characterLength(utf8);
        char32_t code = length ? uint8_t(utf8[0]) : U'\uFFFD';
        if (length > 1) code &= 0x7F >> length;
        for (size_t i = 1; i < length; ++i) code = code << 6 | (utf8[i] & 0x3F);
        text += code;
        utf8.remove_prefix(std::max<size_t>(length, 1));
    }
    return text;
}

std::string toUtf8(std::u32string_view text) {
    std::string utf8;
    for (char32_t code : text) {
        auto tail = [&](int shift) { utf8 += char(0x80 | (code >> shift & 0x3F)); };
        if (code < 0x80)
            utf8 += char(code);
        else if (code < 0x800)
            utf8 += char(0xC0 | code >> 6), tail(0);
        else if (code < 0x10000)
            utf8 += char(0xE0 | code >> 12), tail(6), tail(0);
        else
            utf8 += char(0xF0 | code >> 18), tail(12), tail(6), tail(0);
    }
    return utf8;
}

std::string repairUtf8(std::string_view text) {
    std::string result;
    result.reserve(text.size());
    while (!text.empty()) {
        const size_t length = characterLength(text);
        result += length ? text.substr(0, length) : std::string_view("\uFFFD");
        text.remove_prefix(std::max<size_t>(length, 1));
    }
    return result;
}

}

// Declared in engine/pch.h.
template class std::basic_string<char>;
