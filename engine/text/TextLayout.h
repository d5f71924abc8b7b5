#pragma once

#include "engine/text/Fonts.h"
#include "engine/text/Markup.h"
#include "engine/ui/Layout.h"

namespace engine::detail {

struct PlacedLetter {
    Glyph glyph;
    TextStyle style;
    Vec2 pen; // on the baseline; x from the side or middle it is aligned to, y down from the top
    float width;
};
struct PlacedText {
    std::vector<PlacedLetter> letters; // as many as the text has; those without a picture too
    Vec2 size;
    float lineHeight = 0;
    bool tornWord = false; // one was wider than the area
};
// Breaks lines at spaces and between ideographs; a word wider than the area anywhere. Width 0 or less: never.
// Centred lines come out about equally long, so that no last word stands alone.
PlacedText layOut(const StyledText& text, float fontSize, bool bold, float width, Align align);

}
