#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

std::string base64(std::span<const uint8_t> bytes);
// Ignores white space; nothing when the rest is not valid.
std::optional<std::vector<uint8_t>> fromBase64(std::string_view text);

}
