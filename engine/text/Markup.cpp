#include "engine/text/Markup.h"

#include "engine/core/Numbers.h"
#include "engine/core/Utf8.h"

#include <charconv>

namespace engine {

namespace {

std::optional<Color> readColor(std::string_view text) {
    uint32_t value = 0;
    if (text.size() != 7 || text[0] != '#') return {};
    const auto [end, error] = std::from_chars(text.data() + 1, text.data() + 7, value, 16);
    if (error != std::errc() || end != text.data() + 7) return {};
    return Color{float(value >> 16 & 255) / 255, float(value >> 8 & 255) / 255, float(value & 255) / 255, 1};
}

std::optional<float> readPercent(std::string_view text) {
    if (text.ends_with('%')) text.remove_suffix(1);
    const int value = numberIn<int>(text).value_or(0);
    if (value <= 0 || value > 1000) return {};
    return float(value) / 100;
}

// The styles a tag's opening changes, kept so that its closing brings back what was there before.
class Styles {
  public:
    const TextStyle& now() const { return now_; }
    bool apply(std::string_view tag);

  private:
    template <class T, class V> bool open(std::vector<T>& outer, T& member, const std::optional<V>& value) {
        if (!value) return false;
        outer.push_back(member);
        member = *value;
        return true;
    }
    template <class T> bool close(std::vector<T>& outer, T& member) {
        if (outer.empty()) return true; // closes nothing, yet is no text
        member = outer.back();
        outer.pop_back();
        return true;
    }
    TextStyle now_;
    std::vector<std::optional<Color>> colors_;
    std::vector<float> sizes_;
};

bool Styles::apply(std::string_view tag) {
    const bool closing = tag.starts_with('/');
    if (closing) tag.remove_prefix(1);
    struct Switch {
        std::string_view name;
        bool TextStyle::*member;
    };
    for (const Switch& known : {Switch{"b", &TextStyle::bold}, Switch{"u", &TextStyle::underline},
                                Switch{"wave", &TextStyle::wave}, Switch{"shake", &TextStyle::shake}})
        if (tag == known.name) {
            now_.*known.member = !closing;
            return true;
        }
    if (closing) {
        if (tag == "color") return close(colors_, now_.color);
        return tag == "size" && close(sizes_, now_.size);
    }
    if (tag.starts_with("size=")) return open(sizes_, now_.size, readPercent(tag.substr(5)));
    if (!tag.starts_with("color=")) return false;
    return open(colors_, now_.color, readColor(tag.substr(6)));
}

}

StyledText parseMarkup(std::string_view marked) {
    StyledText text;
    Styles styles;
    auto addText = [&](std::string_view plain) {
        for (char32_t code : toUtf32(plain))
            if (code != '\r') text.letters.push_back({code, styles.now()});
    };
    while (!marked.empty()) {
        const size_t open = marked.find('<');
        addText(marked.substr(0, open));
        if (open == std::string_view::npos) break;
        marked.remove_prefix(open);
        const size_t close = marked.find('>');
        const std::string_view tag = close == std::string_view::npos ? "" : marked.substr(1, close - 1);
        if (tag.size() > 1 && tag[0] == '!' && tag.find('<') == std::string_view::npos) {
            text.marks.push_back({text.letters.size(), std::string(tag.substr(1))});
        } else if (!styles.apply(tag)) {
            addText("<");
            marked.remove_prefix(1);
            continue;
        }
        marked.remove_prefix(close + 1);
    }
    return text;
}

}
