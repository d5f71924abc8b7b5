#pragma once

#include <charconv>
#include <optional>
#include <string_view>

namespace engine {

// The number that makes up the whole text; nothing when it is none, or one that T cannot hold.
template <class T> std::optional<T> numberIn(std::string_view text) {
    T value{};
    const char* end = text.data() + text.size();
    const auto [stopped, error] = std::from_chars(text.data(), end, value);
    if (error != std::errc() || stopped != end) return {};
    return value;
}

}
