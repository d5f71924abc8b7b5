#include "engine/text/Label.h"

#include "engine/core/Utf8.h"
#include "engine/render/Painter.h"
#include "engine/text/TextLayout.h"
#include "engine/time/Timers.h"

#include <algorithm>

namespace engine {

struct Label::Glyphs {
    struct Key {
        float fontSize, width;
        FontStyle style;
        Align align;
        bool markup;
        bool operator==(const Key&) const = default;
    } key;
    std::string text;
    detail::PlacedText placed;
    float seenScale = 0, drawnScale = 0; // real pixels for each of the label's
};

Label::Label() = default;
Label::~Label() = default;

void Label::awake() {
    if (!localized_.set()) return;
    text_ = localized_.text();
    Locales::changed()
        .on([this](int) {
            if (localized_.set()) text_ = localized_.text();
        })
        .tieTo(*this);
}

void Label::setText(std::string text) {
    localized_ = {};
    text_ = std::move(text);
}

void Label::showCaret(int at, Color color) {
    caret_ = at;
    caretColor_ = color;
}

const Label::Glyphs& Label::glyphs() const {
    const RectTransform* place = object().rect();
    const Glyphs::Key key{fontSize, wrap && place ? place->size().x : 0, style, align, markup};
    if (glyphs_ && glyphs_->key == key && glyphs_->text == text_) return *glyphs_;

    if (!glyphs_) glyphs_ = std::make_unique<Glyphs>();
    StyledText styled;
    if (markup)
        styled = parseMarkup(text_);
    else
        for (char32_t code : toUtf32(text_)) styled.letters.push_back({code, {}});
    glyphs_->placed = detail::layOut(styled, fontSize, style == FontStyle::Bold, key.width, align);
    glyphs_->key = key;
    glyphs_->text = text_;
    return *glyphs_;
}

Vec2 Label::measured() const { return glyphs().placed.size; }

bool Label::fits() const {
    const detail::PlacedText& placed = glyphs().placed;
    const Vec2 room = rect().size();
    return !placed.tornWord && placed.size.x <= room.x + 0.5f && placed.size.y <= room.y + 0.5f;
}

namespace {

// Where the label's own pixels lie on the screen.
struct Plane {
    Vec2 origin, right, up; // logical pixels, for one of the label's
    Vec2 at(Vec2 local) const { return origin + right * local.x + up * local.y; }
    bool upright() const { return right.y == 0 && up.x == 0 && right.x > 0 && std::abs(right.x - up.y) < 1e-4f; }
};

Plane planeOf(const RectTransform& place) {
    constexpr float far = 1000; // tells the directions more exactly than one pixel would
    const Vec2 origin = place.toWorld({}).xy();
    return {origin, (place.toWorld({far, 0}).xy() - origin) / far, (place.toWorld({0, far}).xy() - origin) / far};
}

// Triangles by the page of glyphs they are cut from.
class Pages {
  public:
    void add(const Texture* page, Vec2 corner, Vec2 right, Vec2 up, Color color, Rect part) {
        DrawList& list = listOf(page);
        addQuad(list, {Vec3(corner), corner + up, corner + up + right, corner + right}, color, part);
    }
    void draw(Painter& painter, bool glow) {
        for (auto& [page, list] : lists_) {
            list.glow = glow;
            painter.draw(list, page);
        }
    }

  private:
    DrawList& listOf(const Texture* page) {
        for (auto& [known, list] : lists_)
            if (known == page) return list;
        return lists_.emplace_back(page, DrawList()).second;
    }
    std::vector<std::pair<const Texture*, DrawList>> lists_;
};

Vec2 unrest(const TextStyle& style, size_t index, float size) {
    const float time = Time::time();
    Vec2 offset;
    if (style.wave) offset.y += std::sin(time * 5 - float(index) * 0.6f) * 0.08f * size;
    if (style.shake) { // a new place twenty times a second, the same in every run
        const auto noise = (uint32_t(index) * 374761393u + uint32_t(time * 20) * 668265263u) * 1274126177u;
        offset += Vec2{float(noise >> 8 & 255) / 255 - 0.5f, float(noise >> 16 & 255) / 255 - 0.5f} * (0.09f * size);
    }
    return offset;
}

// Moves a letter to a whole pixel; returns how many quarters further right its picture must be drawn.
int snap(Vec2& pen, float pixel) {
    const float quarters = std::round(pen.x / pixel * 4), whole = std::floor(quarters / 4);
    pen.x = whole * pixel;
    return int(quarters - whole * 4);
}

// The baseline of the place before letter number `caret`, of `count` that are seen.
Vec2 caretPlace(const detail::PlacedText& placed, Vec2 start, size_t caret, size_t count) {
    if (caret == 0 || count == 0) {
        const float indent = count == 0 ? 0 : placed.letters.front().pen.x;
        return {start.x + indent, start.y - placed.lineHeight * detail::kAscentOfLine};
    }
    const detail::PlacedLetter& before = placed.letters[std::min(caret, count) - 1];
    return {start.x + before.pen.x + before.width, start.y - before.pen.y};
}

}

void Label::paint(Painter& painter, Color tint) {
    const Color base = color_ * tint;
    if (base.a <= 0 || (text_.empty() && caret_ < 0)) return;
    const Plane plane = planeOf(rect());
    const float scale = std::sqrt(std::abs(plane.right.x * plane.up.y - plane.right.y * plane.up.x)) * painter.scale();
    if (!(scale > 0)) return;

    const detail::PlacedText& placed = glyphs().placed;
    // While a label grows or shrinks its letters are stretched; their size follows when it rests.
    if (std::exchange(glyphs_->seenScale, scale) == scale || glyphs_->drawnScale == 0) glyphs_->drawnScale = scale;
    const float drawn = glyphs_->drawnScale;
    const bool sharp = plane.upright() && drawn == scale;

    const Rect area = rect().rect();
    const Vec2 part = alignParts(align);
    const float height = std::max(placed.size.y, placed.lineHeight);
    const Vec2 start{area.x + area.width * part.x, area.max().y - (area.height - height) * part.y};
    const Vec2 right = plane.right / drawn, up = plane.up / drawn; // for one pixel of a glyph's picture
    const float pixel = 1 / painter.scale();

    const size_t count =
        visibleCharacters < 0 ? placed.letters.size() : std::min(placed.letters.size(), size_t(visibleCharacters));
    Pages pages;
    for (size_t i = 0; i < count; ++i) {
        const detail::PlacedLetter& letter = placed.letters[i];
        const float size = fontSize * letter.style.size;
        const Color color = letter.style.color ? letter.style.color->withAlpha(1) * Color{1, 1, 1, base.a} : base;
        const Vec2 local{start.x + letter.pen.x, start.y - letter.pen.y};
        Vec2 pen = plane.at(local + unrest(letter.style, i, size));
        int quarter = 0;
        if (sharp) {
            quarter = snap(pen, pixel);
            if (!letter.style.wave) pen.y = std::round(pen.y / pixel) * pixel;
        }
        const detail::GlyphPicture& picture = detail::pictureOf(letter.glyph, size * drawn, quarter);
        if (picture.page)
            pages.add(picture.page, pen + right * picture.offset.x + up * picture.offset.y, right * picture.size.x,
                      up * picture.size.y, color, picture.part);
        if (style == FontStyle::Underline || letter.style.underline) {
            const float thick = std::max(1 / drawn, size * 0.05f);
            pages.add(nullptr, plane.at(local - Vec2{0, size * 0.12f + thick}), plane.right * letter.width,
                      plane.up * thick, color, {});
        }
    }
    if (caret_ >= 0) {
        const Vec2 at = caretPlace(placed, start, size_t(caret_), count);
        pages.add(nullptr, plane.at(at - Vec2{0, fontSize * 0.22f}), plane.right * std::max(2.0f, fontSize * 0.06f),
                  plane.up * fontSize, caretColor_ * tint, {});
    }
    pages.draw(painter, glow);
}

}
