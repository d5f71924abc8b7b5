#include "engine/render/Target.h"

#include <array>
#include <cstring>
#include <utility>

namespace engine::detail {

namespace {

constexpr int kTile = 128;
constexpr uint32_t kBlack = 0xff000000;

// ---- Colours as 0xAARRGGBB, two channels at a time ---------------------------------------------------------------

uint32_t scaledBy(uint32_t pixel, uint32_t factor) { // factor 0..255
    const uint32_t redBlue = (pixel & 0xff00ff) * factor + 0x800080;
    const uint32_t alphaGreen = (pixel >> 8 & 0xff00ff) * factor + 0x800080;
    return ((redBlue + (redBlue >> 8 & 0xff00ff)) >> 8 & 0xff00ff) |
           ((alphaGreen + (alphaGreen >> 8 & 0xff00ff)) & 0xff00ff00);
}

uint32_t product(uint32_t a, uint32_t b) {
    uint32_t result = 0;
    for (int shift = 0; shift < 32; shift += 8) {
        const uint32_t channel = (a >> shift & 0xff) * (b >> shift & 0xff) + 0x80;
        result |= (channel + (channel >> 8)) >> 8 << shift;
    }
    return result;
}

uint32_t mixed(uint32_t a, uint32_t b, uint32_t part) { // part of b, 0..256
    const uint32_t redBlue = (a & 0xff00ff) * (256 - part) + (b & 0xff00ff) * part;
    const uint32_t alphaGreen = (a >> 8 & 0xff00ff) * (256 - part) + (b >> 8 & 0xff00ff) * part;
    return (redBlue >> 8 & 0xff00ff) | (alphaGreen & 0xff00ff00);
}

uint32_t packed(SDL_Color c) { return uint32_t(c.a) << 24 | uint32_t(c.r) << 16 | uint32_t(c.g) << 8 | c.b; }
bool same(SDL_Color a, SDL_Color b) { return packed(a) == packed(b); }

void blend(uint32_t* to, const uint32_t* from, int count) {
    for (int i = 0; i < count; ++i) {
        const uint32_t alpha = from[i] >> 24;
        if (alpha == 255)
            to[i] = from[i];
        else if (from[i])
            to[i] = from[i] + scaledBy(to[i], 255 - alpha);
    }
}

// ---- Triangles ---------------------------------------------------------------------------------------------------

// A value that changes evenly over the triangle.
struct Slope {
    float start = 0, perX = 0, perY = 0;
    float at(float x, float y) const { return start + perX * x + perY * y; }
};

struct Triangle {
    const SDL_Vertex* corners[3]; // from top to bottom
    float area = 0;

    Triangle(const SDL_Vertex& a, const SDL_Vertex& b, const SDL_Vertex& c) : corners{&a, &b, &c} {
        std::stable_sort(corners, corners + 3, [](auto* p, auto* q) { return p->position.y < q->position.y; });
        const auto [p, q, r] = positions();
        area = (q.x - p.x) * (r.y - p.y) - (r.x - p.x) * (q.y - p.y);
    }
    std::array<SDL_FPoint, 3> positions() const {
        return {corners[0]->position, corners[1]->position, corners[2]->position};
    }
    template <class F> Slope slope(F&& valueOf) const {
        const auto [p, q, r] = positions();
        const float a = valueOf(*corners[0]), b = valueOf(*corners[1]) - a, c = valueOf(*corners[2]) - a;
        const float perX = (b * (r.y - p.y) - c * (q.y - p.y)) / area;
        const float perY = (c * (q.x - p.x) - b * (r.x - p.x)) / area;
        return {a - perX * p.x - perY * p.y, perX, perY};
    }
    // Neighbours that share an edge get the same number from it, so no pixel is left out or drawn twice.
    static float crossing(SDL_FPoint from, SDL_FPoint to, float y) {
        return from.x + (y - from.y) * (to.x - from.x) / (to.y - from.y);
    }
};

int firstCentreFrom(float edge) { return int(std::ceil(std::clamp(edge, -1e6f, 1e6f) - 0.5f)); }

// Turns one row of a triangle into pixels.
class Shader {
  public:
    Shader(const Triangle& triangle, const Pixmap* texture) : texture_(texture) {
        const auto [a, b, c] = triangle.corners;
        colour_ = packed(a->color);
        evenColour_ = same(a->color, b->color) && same(a->color, c->color);
        if (!evenColour_) {
            channels_[0] = triangle.slope([](const SDL_Vertex& v) { return float(v.color.b); });
            channels_[1] = triangle.slope([](const SDL_Vertex& v) { return float(v.color.g); });
            channels_[2] = triangle.slope([](const SDL_Vertex& v) { return float(v.color.r); });
            channels_[3] = triangle.slope([](const SDL_Vertex& v) { return float(v.color.a); });
        }
        if (!texture_) return;
        const float width = float(texture->width), height = float(texture->height);
        across_ = triangle.slope([=](const SDL_Vertex& v) { return v.tex_coord.x * width - 0.5f; });
        down_ = triangle.slope([=](const SDL_Vertex& v) { return v.tex_coord.y * height - 0.5f; });
        unscaled_ = std::abs(across_.perX - 1) < 1e-4f && std::abs(down_.perX) < 1e-5f;
    }

    const uint32_t* row(int x, int y, int count) {
        const uint32_t* source = texture_ ? texels(x, y, count) : nullptr;
        if (evenColour_ && colour_ == ~0u && source) return source;
        if (evenColour_) {
            if (!source)
                std::fill_n(pixels_, count, colour_);
            else if ((colour_ & 0xffffff) == (colour_ >> 24) * 0x10101) // only fainter
                for (int i = 0; i < count; ++i) pixels_[i] = scaledBy(source[i], colour_ >> 24);
            else
                for (int i = 0; i < count; ++i) pixels_[i] = product(source[i], colour_);
            return pixels_;
        }
        for (int i = 0; i < count; ++i) {
            uint32_t colour = 0;
            for (int channel = 0; channel < 4; ++channel) {
                const float value = channels_[channel].at(float(x + i) + 0.5f, float(y) + 0.5f);
                colour |= uint32_t(std::clamp(value + 0.5f, 0.0f, 255.0f)) << channel * 8;
            }
            pixels_[i] = source ? product(source[i], colour) : colour;
        }
        return pixels_;
    }

  private:
    const uint32_t* texels(int x, int y, int count) {
        const float startX = across_.at(float(x) + 0.5f, float(y) + 0.5f);
        const float startY = down_.at(float(x) + 0.5f, float(y) + 0.5f);
        const int width = texture_->width, height = texture_->height;
        const float wholeX = std::round(startX), wholeY = std::round(startY);
        if (unscaled_ && std::abs(startX - wholeX) < 0.02f && std::abs(startY - wholeY) < 0.02f && wholeX >= 0 &&
            int(wholeX) + count <= width && wholeY >= 0 && int(wholeY) < height)
            return &texture_->pixels[size_t(wholeY) * size_t(width) + size_t(wholeX)];

        auto fixed = [](float value) { return int64_t(double(value) * 65536); };
        int64_t u = fixed(startX), v = fixed(startY);
        const int64_t stepU = fixed(across_.perX), stepV = fixed(down_.perX);
        const uint32_t* all = texture_->pixels.data();
        auto read = [&](auto&& withinX, auto&& withinY) {
            for (int i = 0; i < count; ++i, u += stepU, v += stepV) {
                const int column = int(u >> 16), line = int(v >> 16);
                const uint32_t* upper = all + ptrdiff_t(withinY(line)) * width;
                const uint32_t* lower = all + ptrdiff_t(withinY(line + 1)) * width;
                const int left = withinX(column), right = withinX(column + 1);
                const uint32_t a = upper[left], b = upper[right], c = lower[left], d = lower[right];
                const uint32_t partX = uint32_t(u >> 8 & 0xff), partY = uint32_t(v >> 8 & 0xff);
                pixels_[i] = a | b | c | d ? mixed(mixed(a, b, partX), mixed(c, d, partX), partY) : 0;
            }
        };
        const int64_t lastU = u + stepU * (count - 1), lastV = v + stepV * (count - 1);
        const bool inside = std::min(u, lastU) >= 0 && std::min(v, lastV) >= 0 &&
                            std::max(u, lastU) >> 16 < width - 1 && std::max(v, lastV) >> 16 < height - 1;
        auto same = [](int at) { return at; };
        if (inside)
            read(same, same);
        else
            read([=](int x) { return std::clamp(x, 0, width - 1); },
                 [=](int y) { return std::clamp(y, 0, height - 1); });
        return pixels_;
    }

    const Pixmap* texture_;
    Slope across_, down_, channels_[4];
    uint32_t colour_ = 0;
    bool evenColour_ = true, unscaled_ = false;
    uint32_t pixels_[kTile];
};

void fillTriangle(Pixmap& picture, const SDL_Rect& area, const Triangle& triangle, const Pixmap* texture) {
    const auto [top, middle, bottom] = triangle.positions();
    const int from = std::max(area.y, firstCentreFrom(top.y));
    const int to = std::min(area.y + area.h, firstCentreFrom(bottom.y));
    const auto [least, most] = std::minmax({top.x, middle.x, bottom.x});
    if (from >= to || least >= float(area.x + area.w) || most <= float(area.x)) return;
    if (!(std::abs(triangle.area) > 1e-6f)) return;

    Shader shader(triangle, texture);
    for (int y = from; y < to; ++y) {
        const float centre = float(y) + 0.5f;
        const float along = Triangle::crossing(top, bottom, centre);
        const float other =
            centre < middle.y ? Triangle::crossing(top, middle, centre) : Triangle::crossing(middle, bottom, centre);
        const int left = std::max(area.x, firstCentreFrom(std::min(along, other)));
        const int right = std::min(area.x + area.w, firstCentreFrom(std::max(along, other)));
        if (left >= right) continue;
        blend(&picture.pixels[size_t(y) * size_t(picture.width) + size_t(left)], shader.row(left, y, right - left),
              right - left);
    }
}

// ---- Frames ------------------------------------------------------------------------------------------------------

// What a batch comes to, for comparison with the frame before.
struct Summary {
    SDL_Rect bounds;
    uint64_t hash = 0;
    bool solid = false; // hides everything within its bounds
};

uint64_t hashed(const void* data, size_t size, uint64_t hash) {
    const auto* bytes = static_cast<const char*>(data);
    for (; size >= 4; size -= 4, bytes += 4) {
        uint32_t word;
        std::memcpy(&word, bytes, 4);
        hash = (hash ^ word) * 0x9E3779B97F4A7C15u;
        hash ^= hash >> 29;
    }
    return hash;
}

Summary summary(const Frame& frame, const Frame::Batch& batch) {
    const SDL_Vertex* vertices = &frame.vertices[batch.firstVertex];
    Vec2 least{1e6f, 1e6f}, most{-1e6f, -1e6f};
    bool solid = batch.vertexCount == 4 && batch.indexCount == 6 && (!batch.image || batch.image->pixels.opaque);
    for (int i = 0; i < batch.vertexCount; ++i) {
        const auto [x, y] = vertices[i].position;
        least = {std::min(least.x, x), std::min(least.y, y)};
        most = {std::max(most.x, x), std::max(most.y, y)};
        solid = solid && vertices[i].color.a == 255;
    }
    for (int i = 0; solid && i < 4; ++i) {
        const auto [x, y] = vertices[i].position;
        solid = (x == least.x || x == most.x) && (y == least.y || y == most.y);
    }
    least = {std::max(least.x, -1e6f), std::max(least.y, -1e6f)};
    most = {std::min(most.x, 1e6f), std::min(most.y, 1e6f)};
    // What is solid hides only pixels it covers whole, the others may touch one more on each side.
    const int grow = solid ? 0 : 1;
    const int left = firstCentreFrom(least.x) - grow, top = firstCentreFrom(least.y) - grow;
    const SDL_Rect box{left, top, firstCentreFrom(most.x) + grow - left, firstCentreFrom(most.y) + grow - top};

    Summary result{.solid = solid};
    if (!SDL_IntersectRect(&box, &batch.clip, &result.bounds)) return result;
    result.hash =
        hashed(vertices, size_t(batch.vertexCount) * sizeof(SDL_Vertex), batch.image ? batch.image->version : 0);
    result.hash = hashed(&frame.indices[batch.firstIndex], size_t(batch.indexCount) * sizeof(int), result.hash);
    result.hash = hashed(&batch.clip, sizeof batch.clip, result.hash);
    return result;
}

bool contains(const SDL_Rect& outer, const SDL_Rect& inner) {
    return outer.x <= inner.x && outer.y <= inner.y && outer.x + outer.w >= inner.x + inner.w &&
           outer.y + outer.h >= inner.y + inner.h;
}

}

const Pixmap& SoftwareTarget::draw(const Frame& frame) {
    std::vector<Image*> missing;
    for (const Frame::Batch& batch : frame.batches)
        if (batch.image && batch.image->pixels.pixels.empty() &&
            std::ranges::find(missing, batch.image.get()) == missing.end())
            missing.push_back(batch.image.get());
    inParallel(int(missing.size()), [&](int i) { missing[size_t(i)]->load(); });

    const int columns = (frame.size.x + kTile - 1) / kTile, rows = (frame.size.y + kTile - 1) / kTile;
    if (picture_.width != frame.size.x || picture_.height != frame.size.y) {
        picture_ = {frame.size.x, frame.size.y, true, {}};
        picture_.pixels.resize(size_t(frame.size.x) * size_t(frame.size.y));
        forget();
    }
    tiles_.resize(size_t(columns) * size_t(rows));

    std::vector<Summary> batches;
    for (const Frame::Batch& batch : frame.batches) batches.push_back(summary(frame, batch));

    struct Work {
        SDL_Rect area;
        size_t first = 0;     // batches before it are hidden
        bool covered = false; // by that one
    };
    std::vector<Work> work;
    for (int i = 0; i < columns * rows; ++i) {
        const int x = i % columns * kTile, y = i / columns * kTile;
        Work tile{{x, y, std::min(kTile, frame.size.x - x), std::min(kTile, frame.size.y - y)}};
        uint64_t hash = 1;
        for (size_t b = 0; b < batches.size(); ++b) {
            if (!SDL_HasIntersection(&batches[b].bounds, &tile.area)) continue;
            if (batches[b].solid && contains(batches[b].bounds, tile.area)) {
                tile.first = b;
                tile.covered = true;
                hash = 1;
            }
            hash = hashed(&batches[b].hash, sizeof hash, hash);
        }
        if (std::exchange(tiles_[size_t(i)], hash) != hash) work.push_back(tile);
    }

    inParallel(int(work.size()), [&](int i) {
        const Work& tile = work[size_t(i)];
        for (int y = tile.area.y; !tile.covered && y < tile.area.y + tile.area.h; ++y)
            std::fill_n(&picture_.pixels[size_t(y) * size_t(picture_.width) + size_t(tile.area.x)], tile.area.w,
                        kBlack);
        for (size_t b = tile.first; b < batches.size(); ++b) {
            SDL_Rect area;
            if (!SDL_IntersectRect(&batches[b].bounds, &tile.area, &area)) continue;
            const Frame::Batch& batch = frame.batches[b];
            const SDL_Vertex* vertices = &frame.vertices[batch.firstVertex];
            const int* index = &frame.indices[batch.firstIndex];
            for (int t = 0; t + 2 < batch.indexCount; t += 3)
                fillTriangle(picture_, area,
                             Triangle(vertices[index[t]], vertices[index[t + 1]], vertices[index[t + 2]]),
                             batch.image ? &batch.image->pixels : nullptr);
        }
    });

    changed_.clear();
    for (const Work& tile : work) changed_.push_back(tile.area);
    return picture_;
}

}
