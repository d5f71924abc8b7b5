#include "engine/render/Shapes.h"

#include "engine/render/Spans.h"

#include <array>
#include <initializer_list>
#include <utility>

namespace engine::detail {

namespace {

uint32_t packed(SDL_Color c) { return uint32_t(c.a) << 24 | uint32_t(c.r) << 16 | uint32_t(c.g) << 8 | c.b; }

// A value that changes evenly over the shape.
struct Slope {
    double start = 0, perX = 0, perY = 0;
    double at(int x, int y) const { return start + perX * (x + 0.5) + perY * (y + 0.5); }
};

// Whether two triangles make a parallelogram in one colour, as they do for nearly every picture.
bool makeOne(const SDL_Vertex& a, const SDL_Vertex& b, const SDL_Vertex& c, const SDL_Vertex& d) {
    const auto even = [&](auto&& valueOf, float error) {
        return std::abs(valueOf(a) + valueOf(c) - valueOf(b) - valueOf(d)) < error;
    };
    const uint32_t colour = packed(a.color);
    return colour == packed(b.color) && colour == packed(c.color) && colour == packed(d.color) &&
           even([](const SDL_Vertex& v) { return v.position.x; }, 0.01f) &&
           even([](const SDL_Vertex& v) { return v.position.y; }, 0.01f) &&
           even([](const SDL_Vertex& v) { return v.tex_coord.x; }, 1e-5f) &&
           even([](const SDL_Vertex& v) { return v.tex_coord.y; }, 1e-5f);
}

// A triangle or a parallelogram.
class Shape {
  public:
    Shape(std::initializer_list<const SDL_Vertex*> corners) : count_(int(corners.size())) {
        std::ranges::copy(corners, corners_);
        for (int i = 0; i < count_; ++i) {
            const SDL_FPoint a = corners_[i]->position, b = corners_[(i + 1) % count_]->position;
            edges_[i] = a.y <= b.y ? Edge{a, b} : Edge{b, a};
        }
    }
    const SDL_Vertex& corner(int i) const { return *corners_[i]; }
    bool empty() const { return !(std::abs(area()) > 1e-6); }

    template <class F> Slope slope(F&& valueOf) const {
        const auto [p, q, r] = std::array{corners_[0]->position, corners_[1]->position, corners_[2]->position};
        const double a = valueOf(*corners_[0]), b = valueOf(*corners_[1]) - a, c = valueOf(*corners_[2]) - a;
        Slope slope{0, (b * (double(r.y) - p.y) - c * (double(q.y) - p.y)) / area(),
                    (c * (double(q.x) - p.x) - b * (double(r.x) - p.x)) / area()};
        // A picture shown as large as it is must not be blurred by the last digits.
        for (double* per : {&slope.perX, &slope.perY})
            if (std::abs(*per - std::round(*per)) < 1e-4) *per = std::round(*per);
        slope.start = a - slope.perX * p.x - slope.perY * p.y;
        return slope;
    }

    // Calls draw(x, y, count) for every row of pixels whose middles lie within the shape.
    template <class F> void eachRow(const SDL_Rect& area, F&& draw) const {
        float top = edges_[0].from.y, bottom = edges_[0].to.y;
        for (int i = 1; i < count_; ++i)
            top = std::min(top, edges_[i].from.y), bottom = std::max(bottom, edges_[i].to.y);
        const int from = std::max(area.y, firstCentreFrom(top)),
                  to = std::min(area.y + area.h, firstCentreFrom(bottom));
        const bool upright = std::all_of(edges_, edges_ + count_, [](const Edge& edge) {
            return edge.from.x == edge.to.x || edge.from.y == edge.to.y;
        });
        int left = 0, right = 0;
        for (int y = from; y < to; ++y) {
            if (y == from || !upright) {
                const auto [least, most] = rowAt(float(y) + 0.5f);
                left = std::max(area.x, firstCentreFrom(least));
                right = std::min(area.x + area.w, firstCentreFrom(most));
            }
            if (left < right) draw(left, y, right - left);
        }
    }

  private:
    struct Edge {
        SDL_FPoint from, to; // downwards
    };
    double area() const {
        const auto [p, q, r] = std::array{corners_[0]->position, corners_[1]->position, corners_[2]->position};
        return (double(q.x) - p.x) * (double(r.y) - p.y) - (double(r.x) - p.x) * (double(q.y) - p.y);
    }
    std::pair<float, float> rowAt(float centre) const {
        float least = 1e6f, most = -1e6f;
        for (int i = 0; i < count_; ++i) {
            const auto& [above, below] = edges_[i];
            if (centre < above.y || centre >= below.y) continue;
            const float x = above.x == below.x ? above.x : crossing(above, below, centre);
            least = std::min(least, x), most = std::max(most, x);
        }
        return {least, most};
    }
    // Neighbours that share an edge get the same number from it, so no pixel is left out or drawn twice.
    static float crossing(SDL_FPoint from, SDL_FPoint to, float y) {
        return from.x + (y - from.y) * (to.x - from.x) / (to.y - from.y);
    }

    const SDL_Vertex* corners_[4];
    Edge edges_[4];
    int count_;
};

// Turns rows of a shape into pixels. What a pixel becomes depends on its place alone, not on where the row begins.
class Brush {
  public:
    Brush(const Shape& shape, const Pixmap* texture) : texture_(texture), colour_(packed(shape.corner(0).color)) {
        evenColour_ = colour_ == packed(shape.corner(1).color) && colour_ == packed(shape.corner(2).color);
        solidColour_ =
            shape.corner(0).color.a == 255 && shape.corner(1).color.a == 255 && shape.corner(2).color.a == 255;
        if (!evenColour_) {
            channels_[0] = shape.slope([](const SDL_Vertex& v) { return double(v.color.b); });
            channels_[1] = shape.slope([](const SDL_Vertex& v) { return double(v.color.g); });
            channels_[2] = shape.slope([](const SDL_Vertex& v) { return double(v.color.r); });
            channels_[3] = shape.slope([](const SDL_Vertex& v) { return double(v.color.a); });
        }
        if (!texture_) return;
        const double width = texture->width, height = texture->height;
        u_ = shape.slope([=](const SDL_Vertex& v) { return double(v.tex_coord.x) * width - 0.5; });
        v_ = shape.slope([=](const SDL_Vertex& v) { return double(v.tex_coord.y) * height - 0.5; });
        upright_ = v_.perX == 0 && std::abs(u_.perX) <= place(kMostTexels);
        if (upright_) u_.start += kUnseen, v_.start += kUnseen;
        pixelsPerTexel_ = float(1 << spans::kPlaceBits) / float(u_.perX);
    }

    void draw(uint32_t* to, int x, int y, int count) {
        if (texture_ && texture_->opaque && colour_ == ~0u && evenColour_)
            return void(std::copy_n(texels(x, y, count), count, to));
        if (!texture_ || !evenColour_ || texture_->rows.empty()) return blend(to, x, y, count);
        const auto [seen, solid] = partsOf(x, y, count);
        if (colour_ != ~0u || solid.to - solid.from < kWorthwhile)
            return blend(to + seen.from, x + seen.from, y, seen.to - seen.from);
        blend(to + seen.from, x + seen.from, y, solid.from - seen.from);
        std::copy_n(texels(x + solid.from, y, solid.to - solid.from), solid.to - solid.from, to + solid.from);
        blend(to + solid.to, x + solid.to, y, seen.to - solid.to);
    }

  private:
    void blend(uint32_t* to, int x, int y, int count) {
        if (count <= 0) return;
        const uint32_t* row = texture_ ? texels(x, y, count) : nullptr;
        if (evenColour_) {
            if (row) return spans::blend(to, row, colour_, count);
            if (solidColour_) return void(std::fill_n(to, count, colour_));
            std::fill_n(pixels_, count, colour_);
            return spans::blend(to, pixels_, ~0u, count);
        }
        if (!row && solidColour_) {
            const int whole = count & ~7; // the last ones may write over what lies beside the row
            fillColours(to, x, y, whole);
            to += whole, x += whole, count -= whole;
            fillColours(colours_, x, y, count);
            return void(std::copy_n(colours_, count, to));
        }
        fillColours(colours_, x, y, count);
        if (row) spans::multiply(colours_, row, count);
        spans::blend(to, colours_, ~0u, count);
    }

    // Which pixels of a row show something, and which of them hide what lies below.
    struct Part {
        int from, to;
    };
    std::pair<Part, Part> partsOf(int x, int y, int count) const {
        const spans::Place u = u_.at(x, y), v = v_.at(x, y), end = v + (count - 1) * v_.perX;
        const int last = texture_->height - 1;
        const int upper = std::clamp(int(std::min(v, end) >> spans::kPlaceBits), 0, last);
        const int lower = std::clamp(int(std::max(v, end) >> spans::kPlaceBits) + 1, 0, last);
        if (lower - upper > kMostLines) return {{0, count}, {0, 0}};
        Pixmap::Row all = texture_->rows[size_t(upper)];
        for (int line = upper + 1; line <= lower; ++line) {
            const Pixmap::Row& row = texture_->rows[size_t(line)];
            all = {std::min(all.seen, row.seen), std::max(all.seenEnd, row.seenEnd), std::max(all.solid, row.solid),
                   std::min(all.solidEnd, row.solidEnd)};
        }
        const Part seen = between(all.seen - 1, all.seenEnd, u, count, 1);
        const Part solid = between(all.solid, all.solidEnd - 1, u, count, -2);
        return {seen, {std::max(seen.from, solid.from), std::min(seen.to, solid.to)}};
    }
    // The pixels whose places lie between two texels, one more or less on each side for the rounding.
    Part between(int from, int to, spans::Place u, int count, int more) const {
        if (from >= to) return {0, 0};
        if (u_.perX == 0) return {0, more > 0 ? count : 0};
        const float at = float(u) / (1 << spans::kPlaceBits);
        const float a = (float(from) - at) * pixelsPerTexel_, b = (float(to) - at) * pixelsPerTexel_;
        const auto within = [=](float pixel) { return int(std::clamp(pixel, 0.0f, float(count))); };
        return {within(std::min(a, b) - float(more)), within(std::max(a, b) + float(1 + more))};
    }

    void fillColours(uint32_t* to, int x, int y, int count) {
        spans::Place values[4], steps[4];
        for (int i = 0; i < 4; ++i) {
            values[i] = channels_[i].at(x, y) + place(0.5);
            steps[i] = channels_[i].perX;
        }
        spans::shade(to, values, steps, count);
    }

    // Between the middles of four texels their colours are mixed. Beyond the texture its edge goes on.
    const uint32_t* texels(int x, int y, int count) {
        const spans::Place u = u_.at(x, y), v = v_.at(x, y);
        return upright_ ? uprightTexels(u, v, count) : turnedTexels(u, v, count);
    }

    const uint32_t* turnedTexels(spans::Place u, spans::Place v, int count) {
        spans::turn(pixels_, {texture_->pixels.data(), texture_->width, texture_->height}, u, v, u_.perX, v_.perX,
                    count);
        return pixels_;
    }

    // Neither turned nor sheared, which is nearly everything: first two lines are mixed, then what lies side by side.
    const uint32_t* uprightTexels(spans::Place u, spans::Place v, int count) {
        const int width = texture_->width, height = texture_->height;
        const auto lineAt = [&](spans::Place place) {
            const int line = std::clamp(int(place >> spans::kPlaceBits), 0, height - 1);
            return &texture_->pixels[size_t(line) * size_t(width)];
        };
        const uint32_t *upper = lineAt(v), *lower = lineAt(v + place(1));
        const uint32_t below = partOf(v);

        const spans::Place end = u + (count - 1) * u_.perX;
        const int first = int(std::min(u, end) >> spans::kPlaceBits),
                  last = int(std::max(u, end) >> spans::kPlaceBits) + 1;
        if (first < -1 || last > width) return turnedTexels(u, v, count); // only the last digits of far places do that
        const bool exact = u_.perX == place(1) && partOf(u) == 0 && first >= 0;
        if (exact && below == 0) return upper + first;

        // From here the line begins with the texel `first`.
        const int from = std::max(first, 0), to = std::min(last, width - 1);
        uint32_t* line = line_ + kSpare;
        if (below)
            spans::mix(line + from - first, upper + from, lower + from, below, to - from + 1);
        else
            std::copy(upper + from, upper + to + 1, line + from - first);
        if (exact) return line;
        if (first < from) line[0] = line[1];
        if (last > to) line[last - first] = line[to - first];
        spans::stretch(pixels_, line, u - (spans::Place(first) << spans::kPlaceBits), u_.perX, count);
        return pixels_;
    }

    // Where in the texture a pixel lies. Whole numbers give every pixel the same place, however it is come by.
    struct Path {
        spans::Place start = 0, perX = 0, perY = 0; // start: the middle of the first pixel
        Path& operator=(const Slope& slope) {
            start = place(slope.at(0, 0));
            perX = place(slope.perX);
            perY = place(slope.perY);
            return *this;
        }
        spans::Place at(int x, int y) const { return start + x * perX + y * perY; }
    };
    static spans::Place place(double value) { return spans::Place(std::floor(value * (1 << spans::kPlaceBits) + 0.5)); }
    static uint32_t partOf(spans::Place place) { return uint32_t(place >> (spans::kPlaceBits - 8) & 255); }
    static constexpr spans::Place kUnseen = 1 << (spans::kPlaceBits - 9); // half of the smallest part that counts

    const Pixmap* texture_;
    Path u_, v_;
    float pixelsPerTexel_ = 0;
    Path channels_[4];
    uint32_t colour_;
    bool evenColour_ = true, solidColour_ = false, upright_ = false;
    static constexpr int kWorthwhile = 16; // pixels: below it, taking a row apart costs more than it saves
    static constexpr int kMostLines = 32;
    static constexpr int kMostTexels = 3; // for one pixel; pictures are halved before they get that small
    static constexpr int kSpare = 32;     // the loops over pixels may go on for some more
    uint32_t pixels_[kWidestArea + kSpare], colours_[kWidestArea + kSpare],
        line_[kMostTexels * kWidestArea + 2 * kSpare];
};

void fillShape(const Sheet& sheet, const SDL_Rect& area, const Shape& shape, const Pixmap* texture) {
    if (shape.empty()) return;
    Brush brush(shape, texture);
    shape.eachRow(area, [&](int x, int y, int count) { brush.draw(sheet.at(x, y), x, y, count); });
}

bool reach(const SDL_Rect& area, const std::array<const SDL_Vertex*, 4>& corners) {
    const auto beyond = [&](auto&& test) {
        return std::ranges::all_of(corners, [&](const SDL_Vertex* v) { return test(v->position); });
    };
    return !beyond([&](SDL_FPoint p) { return p.y < float(area.y); }) &&
           !beyond([&](SDL_FPoint p) { return p.y > float(area.y + area.h); }) &&
           !beyond([&](SDL_FPoint p) { return p.x < float(area.x); }) &&
           !beyond([&](SDL_FPoint p) { return p.x > float(area.x + area.w); });
}

}

void drawTriangles(const Sheet& sheet, const SDL_Rect& area, const SDL_Vertex* vertices, const int* indices, int count,
                   const Pixmap* texture) {
    for (int i = 0; i + 2 < count; i += 3) {
        const int* index = indices + i;
        const SDL_Vertex &a = vertices[index[0]], &b = vertices[index[1]], &c = vertices[index[2]];
        const bool fan = i + 5 < count && index[3] == index[0] && index[4] == index[2];
        const SDL_Vertex& d = fan ? vertices[index[5]] : a;
        if (!reach(area, {&a, &b, &c, &d})) {
            if (fan) i += 3;
        } else if (fan && makeOne(a, b, c, d)) {
            fillShape(sheet, area, {&a, &b, &c, &d}, texture);
            i += 3;
        } else {
            fillShape(sheet, area, {&a, &b, &c}, texture);
        }
    }
}

}
