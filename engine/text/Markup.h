#pragma once

#include "engine/core/Math.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct TextStyle {
    bool bold = false, underline = false, wave = false, shake = false;
    float size = 1; // of the label's
    std::optional<Color> color;
    bool operator==(const TextStyle&) const = default;
};
struct StyledLetter {
    char32_t code;
    TextStyle style;
};
struct TextMark {
    size_t at; // letters before it
    std::string name;
};
struct StyledText {
    std::vector<StyledLetter> letters;
    std::vector<TextMark> marks;
};
// <b> <u> <color=#rrggbb> <size=%> <wave> <shake>, their closing tags and <!name> marks. Anything else in angle
// brackets is text; an unclosed tag lasts to the end.
StyledText parseMarkup(std::string_view marked);

}
