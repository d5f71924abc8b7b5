#include "engine/render/Target.h"
#include "engine/time/Task.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <cstring>
#include <latch>
#include <span>
#include <thread>
#include <utility>

namespace engine::detail {

namespace {

constexpr int kTile = 128;
constexpr uint32_t kBlack = 0xff000000;

// ---- Four pixels at a time ---------------------------------------------------------------------------------------

using Pixels = uint32_t __attribute__((vector_size(16))); // 0xAARRGGBB each
using Channels = uint16_t __attribute__((vector_size(16)));

inline Pixels all(uint32_t value) { return Pixels{} + value; }

// The last ones of a row may be fewer than four. Fixed places keep them in a register.
inline Pixels load(const uint32_t* from, int count) {
    if (count < 4) return Pixels{from[0], count > 1 ? from[1] : 0, count > 2 ? from[2] : 0, 0};
    Pixels pixels;
    std::memcpy(&pixels, from, sizeof pixels);
    return pixels;
}
inline void store(uint32_t* to, Pixels pixels, int count) {
    if (count >= 4) return void(std::memcpy(to, &pixels, sizeof pixels));
    to[0] = pixels[0];
    if (count > 1) to[1] = pixels[1];
    if (count > 2) to[2] = pixels[2];
}

// Every second channel, with room for the result of a multiplication.
inline Channels redBlue(Pixels p) { return Channels(p & 0xff00ff); }
inline Channels alphaGreen(Pixels p) { return Channels(p >> 8 & 0xff00ff); }

inline Pixels product(Pixels a, Pixels b) {
    auto rounded = [](Channels value) { return value + 0x80 + ((value + 0x80) >> 8); };
    return Pixels(rounded(redBlue(a) * redBlue(b)) >> 8) |
           Pixels(rounded(alphaGreen(a) * alphaGreen(b)) & uint16_t(0xff00));
}

inline Pixels mixed(Pixels a, Pixels b, Pixels part) { // part of b, 0..256
    const Channels ofB = Channels(part | part << 16), ofA = 256 - ofB;
    return Pixels((redBlue(a) * ofA + redBlue(b) * ofB) >> 8) |
           Pixels((alphaGreen(a) * ofA + alphaGreen(b) * ofB) & uint16_t(0xff00));
}

uint32_t packed(SDL_Color c) { return uint32_t(c.a) << 24 | uint32_t(c.r) << 16 | uint32_t(c.g) << 8 | c.b; }
bool same(SDL_Color a, SDL_Color b) { return packed(a) == packed(b); }

// Light may add up to more than there is.
inline Pixels sum(Pixels a, Pixels b) {
    using Bytes = uint8_t __attribute__((vector_size(16)));
    const Bytes added = Bytes(a) + Bytes(b);
    return Pixels(added | Bytes(added < Bytes(a)));
}

void blend(uint32_t* to, const uint32_t* from, int count) {
    constexpr uint64_t opaque = 0xff000000ff000000;
    for (int i = 0; i < count; i += 4) {
        const Pixels above = load(from + i, count - i);
        uint64_t halves[2];
        std::memcpy(halves, &above, sizeof halves);
        if (!(halves[0] | halves[1])) continue;
        if ((halves[0] & halves[1] & opaque) == opaque) {
            store(to + i, above, 4);
            continue;
        }
        const Pixels hidden = (255 - (above >> 24)) * 0x1010101;
        store(to + i, sum(above, product(load(to + i, count - i), hidden)), count - i);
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
        upright_ = across_.perX > 0 && std::abs(down_.perX) < 1e-5f;
        if (std::abs(across_.perX - 1) < 1e-4f) across_.perX = 1;
    }

    const uint32_t* row(int x, int y, int count) {
        const uint32_t* source = texture_ ? texels(x, y, count) : nullptr;
        if (evenColour_ && colour_ == ~0u && source) return source;
        if (!evenColour_)
            fillColours(x, y, count);
        else if (!source)
            std::fill_n(pixels_, count, colour_);
        for (int i = 0; source && i < count; i += 4) {
            const Pixels colour = evenColour_ ? all(colour_) : load(colours_ + i, count - i);
            store(pixels_ + i, product(load(source + i, count - i), colour), 4);
        }
        return source || evenColour_ ? pixels_ : colours_;
    }

  private:
    void fillColours(int x, int y, int count) {
        for (int i = 0; i < count; ++i) {
            colours_[i] = 0;
            for (int channel = 0; channel < 4; ++channel) {
                const float value = channels_[channel].at(float(x + i) + 0.5f, float(y) + 0.5f);
                colours_[i] |= uint32_t(std::clamp(value + 0.5f, 0.0f, 255.0f)) << channel * 8;
            }
        }
    }

    // Between the middles of four texels their colours are mixed. Beyond the texture its edge goes on.
    const uint32_t* texels(int x, int y, int count) {
        const float startX = across_.at(float(x) + 0.5f, float(y) + 0.5f);
        const float startY = down_.at(float(x) + 0.5f, float(y) + 0.5f);
        if (const uint32_t* row = upright_ ? uprightTexels(startX, startY, count) : nullptr) return row;

        const int width = texture_->width, height = texture_->height;
        const uint32_t* texels = texture_->pixels.data();
        int64_t u = fixed(startX), v = fixed(startY);
        const int64_t stepU = fixed(across_.perX), stepV = fixed(down_.perX);
        for (int i = 0; i < count; i += 4) {
            const uint32_t *a[4], *b[4], *c[4], *d[4];
            uint32_t partX[4], partY[4];
            for (int lane = 0; lane < 4; ++lane, u += stepU, v += stepV) {
                const int column = int(u >> 16), line = int(v >> 16);
                const int left = std::clamp(column, 0, width - 1), right = std::clamp(column + 1, 0, width - 1);
                const uint32_t* upper = texels + ptrdiff_t(std::clamp(line, 0, height - 1)) * width;
                const uint32_t* lower = texels + ptrdiff_t(std::clamp(line + 1, 0, height - 1)) * width;
                a[lane] = upper + left, b[lane] = upper + right, c[lane] = lower + left, d[lane] = lower + right;
                partX[lane] = partOf(u), partY[lane] = partOf(v);
            }
            auto four = [](auto& at) { return Pixels{*at[0], *at[1], *at[2], *at[3]}; };
            const Pixels beside{partX[0], partX[1], partX[2], partX[3]};
            const Pixels below{partY[0], partY[1], partY[2], partY[3]};
            store(pixels_ + i, mixed(mixed(four(a), four(b), beside), mixed(four(c), four(d), beside), below), 4);
        }
        return pixels_;
    }

    // Neither turned nor sheared, which is nearly everything: first two lines are mixed, then what lies side by side.
    // Null where the span touches an edge of the texture.
    const uint32_t* uprightTexels(float startX, float startY, int count) {
        int64_t u = fixed(startX) + kUnseen, step = fixed(across_.perX);
        const int64_t v = fixed(startY) + kUnseen;
        const int left = int(u >> 16), right = int((u + step * (count - 1)) >> 16), line = int(v >> 16);
        const bool exactX = step == 65536 && partOf(u) == 0, exactY = partOf(v) == 0;
        if (left < 0 || line < 0 || right + !exactX >= texture_->width || line + !exactY >= texture_->height)
            return nullptr;
        if (right - left >= kWidest) return nullptr;

        const uint32_t* source = &texture_->pixels[size_t(line) * size_t(texture_->width) + size_t(left)];
        if (!exactY) {
            const uint32_t *upper = source, *lower = source + texture_->width;
            const int needed = right - left + 1 + !exactX;
            for (int i = 0; i < needed; i += 4)
                store(line_ + i, mixed(load(upper + i, needed - i), load(lower + i, needed - i), all(partOf(v))), 4);
            source = line_;
        }
        if (exactX) return source;
        u -= int64_t(left) << 16;
        for (int i = 0; i < count; i += 4, u += 4 * step) {
            const int64_t at[] = {u, u + step, u + 2 * step, u + 3 * step};
            auto four = [&](int beside) {
                auto texel = [&](int lane) { return source[std::min(int(at[lane] >> 16), right - left) + beside]; };
                return Pixels{texel(0), texel(1), texel(2), texel(3)};
            };
            const Pixels parts{partOf(at[0]), partOf(at[1]), partOf(at[2]), partOf(at[3])};
            store(pixels_ + i, mixed(four(0), four(1), parts), 4);
        }
        return pixels_;
    }

    // Places in the texture with sixteen bits behind the point.
    static int64_t fixed(float value) { return int64_t(double(value) * 65536); }
    static uint32_t partOf(int64_t place) { return uint32_t(place >> 8 & 0xff); }
    static constexpr int64_t kUnseen = 0x80; // half of the smallest part that counts

    const Pixmap* texture_;
    Slope across_, down_, channels_[4];
    uint32_t colour_ = 0;
    bool evenColour_ = true, upright_ = false;
    static constexpr int kWidest = 3 * kTile;
    uint32_t pixels_[kTile], colours_[kTile], line_[kWidest + 4]; // whole fours
};

// Pixels that lie somewhere on the screen.
struct Sheet {
    SDL_Rect area;
    uint32_t* pixels;
    int pitch;
    uint32_t* at(int x, int y) const { return pixels + ptrdiff_t(y - area.y) * pitch + (x - area.x); }
};

void fillTriangle(const Sheet& sheet, const SDL_Rect& area, const Triangle& triangle, const Pixmap* texture) {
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
        blend(sheet.at(left, y), shader.row(left, y, right - left), right - left);
    }
}

// ---- Frames ------------------------------------------------------------------------------------------------------

// What a batch comes to, its members included, for comparison with the frame before.
struct Summary {
    size_t batch = 0;
    SDL_Rect bounds{0, 0, 0, 0};
    uint64_t hash = 0;
    bool solid = false; // hides everything within its bounds
};

// Calls visit(at) for every batch that lies among the others and not within a group.
template <class F> void eachApart(const Frame& frame, size_t from, size_t to, F&& visit) {
    for (size_t at = from; at < to; at += 1 + frame.batches[at].members) visit(at);
}

void drawGroup(const Frame& frame, size_t at, const SDL_Rect& area, const Sheet& below);

void drawBatch(const Frame& frame, size_t at, const SDL_Rect& area, const Sheet& sheet) {
    const Frame::Batch& batch = frame.batches[at];
    SDL_Rect part;
    if (!SDL_IntersectRect(&batch.clip, &area, &part)) return;
    if (batch.members) return drawGroup(frame, at, part, sheet);
    const SDL_Vertex* vertices = &frame.vertices[batch.firstVertex];
    const int* index = &frame.indices[batch.firstIndex];
    for (int t = 0; t + 2 < batch.indexCount; t += 3)
        fillTriangle(sheet, part, Triangle(vertices[index[t]], vertices[index[t + 1]], vertices[index[t + 2]]),
                     batch.image ? &batch.image->pixels : nullptr);
}

void drawGroup(const Frame& frame, size_t at, const SDL_Rect& area, const Sheet& below) {
    const Frame::Batch& group = frame.batches[at];
    std::vector<uint32_t> pixels(size_t(area.w) * size_t(area.h));
    const Sheet sheet{area, pixels.data(), area.w};
    eachApart(frame, at + 1, at + 1 + group.members, [&](size_t member) { drawBatch(frame, member, area, sheet); });
    const Pixels alpha = all(group.alpha * 0x1010101u);
    for (int y = area.y; y < area.y + area.h; ++y) {
        uint32_t* row = sheet.at(area.x, y);
        for (int x = 0; x < area.w; x += 4) store(row + x, product(load(row + x, area.w - x), alpha), area.w - x);
        blend(below.at(area.x, y), row, area.w);
    }
}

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

Summary summary(const Frame& frame, size_t at);

Summary groupSummary(const Frame& frame, size_t at) {
    const Frame::Batch& group = frame.batches[at];
    Summary result{.batch = at, .hash = group.alpha};
    eachApart(frame, at + 1, at + 1 + group.members, [&](size_t member) {
        const Summary part = summary(frame, member);
        if (SDL_RectEmpty(&part.bounds)) return;
        SDL_UnionRect(&result.bounds, &part.bounds, &result.bounds);
        result.hash = hashed(&part.hash, sizeof part.hash, result.hash);
    });
    return result;
}

Summary summary(const Frame& frame, size_t at) {
    const Frame::Batch& batch = frame.batches[at];
    if (batch.members) return groupSummary(frame, at);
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

    Summary result{.batch = at, .solid = solid};
    if (!SDL_IntersectRect(&box, &batch.clip, &result.bounds)) return result;
    result.hash =
        hashed(vertices, size_t(batch.vertexCount) * sizeof(SDL_Vertex), batch.image ? batch.image->version : 0);
    result.hash = hashed(&frame.indices[batch.firstIndex], size_t(batch.indexCount) * sizeof(int), result.hash);
    result.hash = hashed(&batch.clip, sizeof batch.clip, result.hash);
    return result;
}

uint32_t* rowOf(Pixmap& map, const SDL_Rect& area, int row) {
    return &map.pixels[size_t(area.y + row) * size_t(map.width) + size_t(area.x)];
}
void fill(Pixmap& map, const SDL_Rect& area, uint32_t colour) {
    for (int row = 0; row < area.h; ++row) std::fill_n(rowOf(map, area, row), area.w, colour);
}
void copy(Pixmap& from, Pixmap& to, const SDL_Rect& area) {
    for (int row = 0; row < area.h; ++row) std::copy_n(rowOf(from, area, row), area.w, rowOf(to, area, row));
}

// Runs job(0) … job(count - 1) here and on the workers that are free. They must not throw.
template <class F> void inParallel(int count, const F& job) {
    struct Progress {
        explicit Progress(int count) : left(count) {}
        std::atomic<int> next = 0;
        std::latch left;
    };
    const auto progress = std::make_shared<Progress>(count);
    // A worker that comes late finds nothing left to do: `job` is gone by then.
    const auto work = [progress, count, &job] {
        for (int i = progress->next++; i < count; i = progress->next++) {
            job(i);
            progress->left.count_down();
        }
    };
    static const int processors = int(std::thread::hardware_concurrency()); // asking takes long
    for (int i = 1; i < std::min(count, processors); ++i) runOnWorker(work);
    work();
    progress->left.wait();
}

bool contains(const SDL_Rect& outer, const SDL_Rect& inner) {
    return outer.x <= inner.x && outer.y <= inner.y && outer.x + outer.w >= inner.x + inner.w &&
           outer.y + outer.h >= inner.y + inner.h;
}

}

const Pixmap& SoftwareTarget::draw(const Frame& frame) {
    const int columns = (frame.size.x + kTile - 1) / kTile, rows = (frame.size.y + kTile - 1) / kTile;
    if (picture_.width != frame.size.x || picture_.height != frame.size.y) {
        picture_ = {frame.size.x, frame.size.y, true, {}};
        picture_.pixels.resize(size_t(frame.size.x) * size_t(frame.size.y));
        steady_ = picture_;
        forget();
    }
    tiles_.resize(size_t(columns) * size_t(rows));

    std::vector<Summary> batches;
    eachApart(frame, 0, frame.batches.size(), [&](size_t at) { batches.push_back(summary(frame, at)); });

    struct Work {
        SDL_Rect area;
        Tile* tile;
        size_t first = 0;     // batches before it are hidden
        bool covered = false; // by that one
        size_t unchanged = 0; // layers that are as they were in the frame before
    };
    std::vector<Work> work;
    size_t firstSeen = batches.size();
    std::vector<uint64_t> layers;
    for (int i = 0; i < columns * rows; ++i) {
        const int x = i % columns * kTile, y = i / columns * kTile;
        Tile& tile = tiles_[size_t(i)];
        Work todo{{x, y, std::min(kTile, frame.size.x - x), std::min(kTile, frame.size.y - y)}, &tile};
        layers.clear();
        for (size_t b = 0; b < batches.size(); ++b) {
            if (!SDL_HasIntersection(&batches[b].bounds, &todo.area)) continue;
            if (batches[b].solid && contains(batches[b].bounds, todo.area)) {
                todo.first = b;
                todo.covered = true;
                layers.clear();
            }
            layers.push_back(batches[b].hash);
        }
        if (tile.drawn && layers == tile.layers) continue;
        if (tile.drawn) todo.unchanged = size_t(std::ranges::mismatch(layers, tile.layers).in1 - layers.begin());
        if (tile.kept > todo.unchanged) tile.kept = 0;
        tile.drawn = true;
        std::swap(tile.layers, layers);
        firstSeen = std::min(firstSeen, todo.first);
        work.push_back(todo);
    }

    const auto seen =
        std::span(frame.batches).subspan(firstSeen < batches.size() ? batches[firstSeen].batch : frame.batches.size());
    for (const Frame::Batch& batch : seen)
        if (batch.image) batch.image->prepare();
    for (const Frame::Batch& batch : seen)
        if (batch.image) batch.image->load();

    const Sheet screen{{0, 0, picture_.width, picture_.height}, picture_.pixels.data(), picture_.width};
    inParallel(int(work.size()), [&](int i) {
        const auto& [area, tile, first, covered, unchanged] = work[size_t(i)];
        if (tile->kept)
            copy(steady_, picture_, area);
        else if (!covered)
            fill(picture_, area, kBlack);
        size_t layer = 0;
        for (size_t b = first; b < batches.size(); ++b) {
            SDL_Rect part;
            if (!SDL_IntersectRect(&batches[b].bounds, &area, &part)) continue;
            if (layer == unchanged && layer > tile->kept) {
                copy(picture_, steady_, area);
                tile->kept = layer;
            }
            if (layer++ < tile->kept) continue;
            drawBatch(frame, batches[b].batch, part, screen);
        }
    });

    changed_.clear();
    for (const Work& done : work) changed_.push_back(done.area);
    return picture_;
}

}
