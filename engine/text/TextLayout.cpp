#include "engine/text/TextLayout.h"

#include <algorithm>

namespace engine::detail {

namespace {

bool isSpace(char32_t code) { return code == ' ' || code == '\t' || code == 0x3000; }
bool isIdeograph(char32_t code) {
    return (code >= 0x2E80 && code <= 0x9FFF) || (code >= 0xAC00 && code <= 0xD7A3) ||
           (code >= 0xF900 && code <= 0xFAFF) || (code >= 0xFF00 && code <= 0xFFEF) ||
           (code >= 0x20000 && code <= 0x3FFFF);
}
// Never first in a line.
bool clingsToWord(char32_t code) {
    constexpr std::u32string_view marks =
        U"、。，．・：；？！）」』】〉》ー…‥々ぁぃぅぇぉっゃゅょァィゥェォッャュョ”’)]},.;:!?";
    return marks.find(code) != std::u32string_view::npos;
}
bool mayBreakBetween(char32_t before, char32_t after) {
    if (isSpace(after) || clingsToWord(after)) return false;
    if (isSpace(before) || before == 0x2014 || before == 0x2013) return true;
    if (before == '-') return after > '9' || after < '0';
    return isIdeograph(before) || isIdeograph(after);
}

struct Line {
    size_t begin, end;
    float width; // without the spaces at its end
    bool tornWord = false;
};

// Places the letters of one line after each other from x = 0; gives the index behind its last one.
class LineBreaker {
  public:
    LineBreaker(std::vector<PlacedLetter>& letters, float width, float fontSize)
        : letters_(letters), width_(width > 0 ? width : 1e9f), fontSize_(fontSize) {}

    Line take(size_t begin) {
        float x = 0, ink = 0, inkAtBreak = 0;
        size_t breakAt = begin;
        for (size_t i = begin; i < letters_.size(); ++i) {
            PlacedLetter& letter = letters_[i];
            if (letter.glyph.code == '\n') {
                letter.pen.x = x;
                return {begin, i + 1, ink};
            }
            if (i > begin) {
                if (mayBreakBetween(letters_[i - 1].glyph.code, letter.glyph.code)) {
                    breakAt = i;
                    inkAtBreak = ink;
                }
                x += kerning(letters_[i - 1].glyph, letter.glyph) * fontSize_ * letter.style.size;
            }
            letter.pen.x = x;
            x += letter.width;
            if (isSpace(letter.glyph.code)) continue;
            if (x > width_ + 0.01f && i > begin)
                return breakAt > begin ? Line{begin, breakAt, inkAtBreak} : Line{begin, i, ink, true};
            ink = x;
        }
        return {begin, letters_.size(), ink};
    }

  private:
    std::vector<PlacedLetter>& letters_;
    float width_, fontSize_;
};

std::vector<Line> breakLines(std::vector<PlacedLetter>& letters, float width, float fontSize) {
    LineBreaker breaker(letters, width, fontSize);
    std::vector<Line> lines;
    for (size_t at = 0; at < letters.size(); at = lines.back().end) lines.push_back(breaker.take(at));
    return lines;
}

}

PlacedText layOut(const StyledText& text, float fontSize, bool bold, float width, Align align) {
    PlacedText placed;
    placed.lineHeight = fontSize * kLineHeight;
    placed.letters.reserve(text.letters.size());
    for (const StyledLetter& letter : text.letters) {
        Glyph glyph = letter.code == '\n'
                          ? Glyph{}
                          : glyphOf(letter.code == '\t' ? U' ' : letter.code, bold || letter.style.bold);
        if (letter.code == '\n') glyph.code = '\n';
        placed.letters.push_back({glyph, letter.style, {}, glyph.advance * fontSize * letter.style.size});
    }

    std::vector<Line> lines = breakLines(placed.letters, width, fontSize);
    if (width > 0 && lines.size() > 1 && alignParts(align).x == 0.5f) {
        float tooNarrow = 0, enough = width;
        for (int i = 0; i < 8; ++i) {
            const float tried = (tooNarrow + enough) / 2;
            const auto narrower = breakLines(placed.letters, tried, fontSize);
            const bool holds = narrower.size() == lines.size() && std::ranges::none_of(narrower, &Line::tornWord);
            (holds ? enough : tooNarrow) = tried;
        }
        lines = breakLines(placed.letters, enough, fontSize);
    }
    if (!placed.letters.empty() && placed.letters.back().glyph.code == '\n')
        lines.push_back({placed.letters.size(), placed.letters.size(), 0});

    for (const Line& line : lines) {
        placed.size.x = std::max(placed.size.x, line.width);
        placed.tornWord |= line.tornWord;
    }
    for (const Line& line : lines) {
        float tallest = line.begin == line.end ? 1 : 0;
        for (size_t i = line.begin; i < line.end; ++i) tallest = std::max(tallest, placed.letters[i].style.size);
        const float height = placed.lineHeight * tallest, baseline = placed.size.y + height * kAscentOfLine;
        for (size_t i = line.begin; i < line.end; ++i)
            placed.letters[i].pen += {-line.width * alignParts(align).x, baseline};
        placed.size.y += height;
    }
    return placed;
}

}
