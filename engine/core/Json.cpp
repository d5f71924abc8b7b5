/*
 * Writes a value as compact JSON until the text is long enough, then cuts it and adds an ellipsis.
 */
#include "engine/core/Json.h"

#include "engine/core/Utf8.h"

namespace engine {

namespace {

constexpr size_t kLongestExcerpt = 80;

// Every level adds to the text, so its length bounds the depth as well.
void append(std::string& text, const Json& json) {
    // Invalid UTF-8 is replaced, since dump would otherwise throw while an error message is being
    // built.
    if (!json.is_structured()) {
        text += json.dump(-1, ' ', false, Json::error_handler_t::replace);
        return;
    }
    text += json.is_array() ? '[' : '{';
    bool first = true;
    for (const auto& [key, value] : json.items()) {
        // Leaves the brackets unclosed, which doesn't show because excerpt cuts the text before
        // that point.
        if (text.size() > kLongestExcerpt) return;
        if (!std::exchange(first, false)) text += ',';
        if (json.is_object()) text += Json(key).dump(-1, ' ', false, Json::error_handler_t::replace) + ':';
        append(text, value);
    }
    text += json.is_array() ? ']' : '}';
}

}

std::string excerpt(const Json& json) {
    std::string text;
    append(text, json);
    if (text.size() <= kLongestExcerpt) return text;
    return std::string(cutUtf8(text, kLongestExcerpt)) + "…";
}

}
