#pragma once

#include "engine/core/Math.h"

#include <string>

namespace engine {

class Texture;

namespace detail {

// A letter in the font file that has it. All measures are parts of the font size.
struct Glyph {
    int face = -1; // -1: no font could be opened
    char32_t code = 0;
    float advance = 0;
};
const Glyph& glyphOf(char32_t code, bool bold);
float kerning(const Glyph& first, const Glyph& second);

inline constexpr float kAscentOfLine = 0.72f; // what of a line lies above its baseline
inline constexpr float kLineHeight = 1.2f;    // one for all fonts, so that a foreign name does not move the lines

// Its picture for a height in real pixels, with the pen `quarter` quarters of a pixel right of a pixel's edge.
struct GlyphPicture {
    const Texture* page = nullptr; // null: nothing to see
    Rect part;                     // of the page, 0..1 from its top left
    Vec2 offset, size;             // real pixels; offset of the bottom left corner from the pen, y up
};
const GlyphPicture& pictureOf(const Glyph& glyph, float pixels, int quarter);

void trimGlyphs();   // between frames: starts anew when too many sizes have piled up
void forgetGlyphs(); // the fonts are opened again when they are needed

}

}
