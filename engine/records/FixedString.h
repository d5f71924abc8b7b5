#pragma once

#include "engine/core/Utf8.h"

#include <algorithm>
#include <array>
#include <concepts>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

namespace engine {

// UTF-8 text that takes N bytes in a record: a 16-bit length, the text, and at least one zero.
// Longer text is cut at a whole character. Compares by content with either size and with plain text.
template <size_t N> class FixedString {
  public:
    static constexpr size_t kCapacity = N - 3;

    constexpr FixedString() = default;
    template <std::convertible_to<std::string_view> S> constexpr FixedString(const S& text) {
        const std::string_view kept = cutUtf8(text, kCapacity);
        std::copy(kept.begin(), kept.end(), text_.begin());
        length_ = static_cast<uint16_t>(kept.size());
    }

    // The bytes as they are stored.
    constexpr std::string_view view() const { return {text_.data(), length_}; }
    // Always valid UTF-8, whatever a damaged file held.
    std::string str() const { return repairUtf8(view()); }
    constexpr bool empty() const { return length_ == 0; }

    template <size_t M> constexpr bool operator==(const FixedString<M>& other) const { return view() == other.view(); }
    constexpr bool operator==(std::string_view other) const { return view() == other; }

    // For the codec: takes a stored length and text area, and keeps only what can be valid.
    static constexpr FixedString fromStored(uint16_t length, const char* area) {
        FixedString result;
        result.length_ = std::min<uint16_t>(length, kCapacity);
        std::copy_n(area, result.length_, result.text_.begin());
        return result;
    }
    constexpr const std::array<char, N - 2>& area() const { return text_; }

  private:
    uint16_t length_ = 0;
    std::array<char, N - 2> text_{};
};

using FixedString32 = FixedString<32>;
using FixedString64 = FixedString<64>;

}

template <size_t N> struct std::hash<engine::FixedString<N>> {
    size_t operator()(const engine::FixedString<N>& text) const { return std::hash<std::string_view>()(text.view()); }
};
