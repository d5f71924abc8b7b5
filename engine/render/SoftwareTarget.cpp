/*
 * Draws a frame with the processor alone and redraws little more than what differs from the frame
 * before. draw() has layOut() cut the screen into tiles and list for each tile the layers seen in
 * it, from bottom to top. Tile::compare() sets that list against the last one by hash and turns
 * the difference into rectangles, which drawTile() fills on several threads. picture_ and steady_
 * outlive the frame: the first is the result, the second holds lower layers of tiles where these
 * have stayed the same.
 */
#include "engine/render/Shapes.h"
#include "engine/render/Spans.h"
#include "engine/render/Target.h"
#include "engine/time/Task.h"

#include <algorithm>
#include <atomic>
#include <cstring>
#include <latch>
#include <thread>
#include <utility>

namespace engine::detail {

namespace {

constexpr int kTileWidth = kWidestArea, kTileHeight = 64;
constexpr int kCalmFrames = 8;
constexpr uint32_t kBlack = 0xff000000;

using Layer = SoftwareTarget::Layer;

// Calls visit(at) for every batch that lies among the others and not within a group.
template <class F> void eachApart(const Frame& frame, size_t from, size_t to, F&& visit) {
    // The members follow their group directly, and nested groups count with their own members.
    // After a group at 0 with 3 members the next one visited is 4.
    for (size_t at = from; at < to; at += 1 + frame.batches[at].members) visit(at);
}

void drawGroup(const Frame& frame, size_t at, const SDL_Rect& area, const Sheet& below);

void drawBatch(const Frame& frame, size_t at, const SDL_Rect& area, const Sheet& sheet) {
    const Frame::Batch& batch = frame.batches[at];
    SDL_Rect part;
    if (!SDL_IntersectRect(&batch.clip, &area, &part)) return;
    if (batch.members) return drawGroup(frame, at, part, sheet);
    drawTriangles(sheet, part, &frame.vertices[batch.firstVertex], &frame.indices[batch.firstIndex], batch.indexCount,
                  batch.image ? &batch.image->pixels : nullptr);
}

// The members go onto a transparent sheet of their own, which is faded once as a whole. Faded one
// by one, the lower ones would shine through where they overlap.
void drawGroup(const Frame& frame, size_t at, const SDL_Rect& area, const Sheet& below) {
    const Frame::Batch& group = frame.batches[at];
    std::vector<uint32_t> pixels(size_t(area.w) * size_t(area.h));
    const Sheet sheet{area, pixels.data(), area.w};
    eachApart(frame, at + 1, at + 1 + group.members, [&](size_t member) { drawBatch(frame, member, area, sheet); });
    // The colours are already multiplied by their alpha, so all four channels are scaled alike:
    // alpha 128 becomes 0x80808080, and 255 becomes ~0u, for which blend() skips the
    // multiplication.
    for (int y = area.y; y < area.y + area.h; ++y)
        spans::blend(below.at(area.x, y), sheet.at(area.x, y), group.alpha * 0x1010101u, area.w);
}

// Takes four bytes at a time and leaves out a remainder, so the size has to be divisible by four.
// The hash passed in is the start, which lets calls be chained.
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

Layer layerOf(const Frame& frame, size_t at);

Layer groupLayer(const Frame& frame, size_t at) {
    const Frame::Batch& group = frame.batches[at];
    Layer result{.batch = at, .hash = group.alpha};
    eachApart(frame, at + 1, at + 1 + group.members, [&](size_t member) {
        const Layer part = layerOf(frame, member);
        if (SDL_RectEmpty(&part.area)) return;
        SDL_UnionRect(&result.area, &part.area, &result.area);
        result.hash = hashed(&part.hash, sizeof part.hash, result.hash);
    });
    return result;
}

Layer layerOf(const Frame& frame, size_t at) {
    const Frame::Batch& batch = frame.batches[at];
    if (batch.members) return groupLayer(frame, at);
    const SDL_Vertex* vertices = &frame.vertices[batch.firstVertex];
    Vec2 least{1e6f, 1e6f}, most{-1e6f, -1e6f};
    bool solid = batch.vertexCount == 4 && batch.indexCount == 6 && (!batch.image || batch.image->pixels.opaque);
    for (int i = 0; i < batch.vertexCount; ++i) {
        const auto [x, y] = vertices[i].position;
        least = {std::min(least.x, x), std::min(least.y, y)};
        most = {std::max(most.x, x), std::max(most.y, y)};
        solid = solid && vertices[i].color.a == 255;
    }
    // Each corner has to lie on the bounding box in both directions. A quad turned by a few
    // degrees fails here, as it leaves parts of its box open.
    for (int i = 0; solid && i < 4; ++i) {
        const auto [x, y] = vertices[i].position;
        solid = (x == least.x || x == most.x) && (y == least.y || y == most.y);
    }
    least = {std::max(least.x, -1e6f), std::max(least.y, -1e6f)};
    most = {std::min(most.x, 1e6f), std::min(most.y, 1e6f)};
    // What is solid hides only pixels it covers whole, the others may touch one more on each side.
    const int grow = solid ? 0 : 1;
    // With edges at 10.2 and 20.6 the first middles are those of pixels 10 and 21. A solid box
    // then starts at 10 and is 11 wide, any other starts at 9 and is 13 wide.
    const int left = firstCentreFrom(least.x) - grow, top = firstCentreFrom(least.y) - grow;
    const SDL_Rect box{left, top, firstCentreFrom(most.x) + grow - left, firstCentreFrom(most.y) + grow - top};

    Layer result{.batch = at, .solid = solid};
    if (!SDL_IntersectRect(&box, &batch.clip, &result.area)) return result;
    // The version of the image is the start, so the same corners with another version count as a
    // change.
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
    // Shared, because a worker may get its turn after this function has returned, and it still
    // counts up `next`.
    const auto progress = std::make_shared<Progress>(count);
    // A worker that comes late finds nothing left to do: `job` is gone by then.
    const auto work = [progress, count, &job] {
        // Taking a number is one atomic step, so no job runs twice. Whoever gets one below count
        // knows that the caller still waits at the latch, which keeps `job` alive.
        for (int i = progress->next++; i < count; i = progress->next++) {
            job(i);
            progress->left.count_down();
        }
    };
    static const int processors = int(std::thread::hardware_concurrency()); // asking takes long
    // This thread takes part itself, hence from 1: 12 jobs on 4 processors ask for 3 workers. If
    // the number of processors is unknown it is 0, and everything is done here.
    for (int i = 1; i < std::min(count, processors); ++i) runOnWorker(work);
    work();
    progress->left.wait();
}

bool contains(const SDL_Rect& outer, const SDL_Rect& inner) {
    return outer.x <= inner.x && outer.y <= inner.y && outer.x + outer.w >= inner.x + inner.w &&
           outer.y + outer.h >= inner.y + inner.h;
}

// Keeps at most four rectangles; once there are four, the first takes in whatever comes. Grown
// ones may overlap each other, which costs time but changes no pixel, since drawTile() builds up
// each from the ground.
void addArea(std::vector<SDL_Rect>& areas, const SDL_Rect& added) {
    constexpr size_t most = 4;
    for (SDL_Rect& area : areas)
        if (SDL_HasIntersection(&area, &added) || areas.size() == most) return SDL_UnionRect(&area, &added, &area);
    areas.push_back(added);
}

// What must be drawn again for one list of layers to become the other: the places of all that is in only one of them.
void addDifferences(const std::vector<Layer>& before, const std::vector<Layer>& now, std::vector<SDL_Rect>& to) {
    constexpr size_t farthest = 8; // where lists differ this much, more is drawn again than need be
    const auto drop = [&](const std::vector<Layer>& layers, size_t& at, size_t count) {
        for (; count > 0 && at < layers.size(); --count) addArea(to, layers[at++].area);
    };
    for (size_t i = 0, j = 0; i < before.size() || j < now.size();) {
        const auto same = [&](size_t a, size_t b) {
            return i + a < before.size() && j + b < now.size() && before[i + a].hash == now[j + b].hash;
        };
        if (same(0, 0)) {
            ++i, ++j;
            continue;
        }
        size_t gone = 1, added = 1;
        // From A B C to A X B C, B turns up one step ahead in the new list: gone is 0, added is 1,
        // and just the place of X is drawn again. Where X replaces B, the lists match again one
        // step ahead in both, and one layer of each is dropped. The same happens when nothing
        // matches within reach.
        for (size_t step = 1; step <= farthest; ++step) {
            if (!same(step, step) && !same(step, 0) && !same(0, step)) continue;
            gone = same(0, step) ? 0 : step;
            added = gone > 0 && same(step, 0) ? 0 : step; // one of them moves on, also where two have swapped places
            break;
        }
        drop(before, i, gone);
        drop(now, j, added);
    }
}

}

// Sorts what is seen of the frame into the tiles it lies in.
void SoftwareTarget::layOut(const Frame& frame) {
    const int columns = (frame.size.x + kTileWidth - 1) / kTileWidth,
              rows = (frame.size.y + kTileHeight - 1) / kTileHeight;
    tiles_.resize(size_t(columns) * size_t(rows));
    for (int i = 0; i < columns * rows; ++i) {
        Tile& tile = tiles_[size_t(i)];
        const int x = i % columns * kTileWidth, y = i / columns * kTileHeight;
        tile.area = {x, y, std::min(kTileWidth, frame.size.x - x), std::min(kTileHeight, frame.size.y - y)};
        std::swap(tile.layers, tile.before);
        tile.layers.clear();
    }
    eachApart(frame, 0, frame.batches.size(), [&](size_t at) {
        const Layer whole = layerOf(frame, at);
        const SDL_Rect& box = whole.area;
        if (SDL_RectEmpty(&box)) return;
        // The box picks the tiles unchecked, so the clips of a frame have to lie on the screen.
        // From y 60 with height 10 it lies in tile rows 0 and 1.
        for (int row = box.y / kTileHeight; row <= (box.y + box.h - 1) / kTileHeight; ++row)
            for (int column = box.x / kTileWidth; column <= (box.x + box.w - 1) / kTileWidth; ++column) {
                Tile& tile = tiles_[size_t(row * columns + column)];
                Layer layer = whole;
                SDL_IntersectRect(&box, &tile.area, &layer.area);
                // What is hidden is not even listed, so its changes cause no drawing in this tile.
                // It follows that only the lowest layer can be solid and cover the whole tile, on
                // which drawTile() relies.
                if (layer.solid && contains(layer.area, tile.area)) tile.layers.clear();
                tile.layers.push_back(layer);
            }
    });
}

// Finds what must be drawn again. What stays the same at the bottom for a while is kept apart, so that only what lies
// above it has to be drawn.
void SoftwareTarget::Tile::compare() {
    changed.clear();
    keepNow = 0;
    if (!drawn) {
        drawn = true;
        changed.push_back(area);
        return;
    }
    addDifferences(before, layers, changed);
    if (changed.empty()) return;
    const auto differs = std::ranges::mismatch(before, layers, {}, &Layer::hash, &Layer::hash).in1;
    const size_t same = size_t(differs - before.begin());
    // steady_ shows a layer that has changed or gone, so it must not be used until it is filled
    // anew.
    if (same < kept) kept = 0;
    // The least number of bottom layers that stayed the same throughout this round of changes.
    // With ten layers and just the topmost changing it is 9. After eight changes these nine are
    // kept, and from then on a change draws one layer upon a copy.
    calm = changes++ == 0 ? same : std::min(calm, same);
    if (changes < kCalmFrames) return;
    changes = 0;
    if (calm <= kept) return;
    keepNow = calm;
    // steady_ needs the whole tile, including the parts that have not changed.
    changed.assign(1, area);
}

void SoftwareTarget::drawTile(const Frame& frame, Tile& tile) {
    const Sheet screen{{0, 0, picture_.width, picture_.height}, picture_.pixels.data(), picture_.width};
    for (const SDL_Rect& area : tile.changed) {
        // Searches downwards for the topmost solid layer that covers the area, as nothing below it
        // can be seen. The search ends at the kept layers, which steady_ already holds.
        size_t first = tile.layers.size();
        while (first > tile.kept && !(tile.layers[first - 1].solid && contains(tile.layers[first - 1].area, area)))
            --first;
        if (first > tile.kept)
            --first;
        else if (tile.kept > 0)
            copy(steady_, picture_, area);
        else
            fill(picture_, area, kBlack);
        for (size_t i = first;; ++i) {
            // Stands before the check for the end, as the layers to keep may be all there are, for
            // instance when the one above them has just gone. While keepNow is set the area is the
            // whole tile, so no solid layer higher up can make the loop start beyond this point.
            if (i == tile.keepNow && i > 0) copy(picture_, steady_, area);
            if (i == tile.layers.size()) break;
            SDL_Rect part;
            if (SDL_IntersectRect(&tile.layers[i].area, &area, &part))
                drawBatch(frame, tile.layers[i].batch, part, screen);
        }
    }
    if (tile.keepNow > 0) tile.kept = tile.keepNow;
}

const Pixmap& SoftwareTarget::draw(const Frame& frame) {
    if (picture_.width != frame.size.x || picture_.height != frame.size.y) {
        picture_ = {frame.size.x, frame.size.y, true, {}};
        picture_.pixels.resize(size_t(frame.size.x) * size_t(frame.size.y));
        steady_ = picture_;
        forget();
    }
    layOut(frame);
    std::vector<Tile*> work;
    changed_.clear();
    for (Tile& tile : tiles_) {
        tile.compare();
        if (tile.changed.empty()) continue;
        work.push_back(&tile);
        changed_.insert(changed_.end(), tile.changed.begin(), tile.changed.end());
    }

    const auto eachImage = [&](auto&& visit) {
        for (const Tile* tile : work)
            for (const Layer& layer : tile->layers)
                for (size_t at = layer.batch; at <= layer.batch + frame.batches[layer.batch].members; ++at)
                    if (frame.batches[at].image) visit(*frame.batches[at].image);
    };
    eachImage([](Image& image) { image.prepare(); });
    // Loaded on this thread before the tiles are drawn: several tiles may share an image, and
    // drawBatch() reads its pixels without a lock. The jobs themselves write to separate tiles.
    eachImage([](Image& image) { image.load(); });
    inParallel(int(work.size()), [&](int i) { drawTile(frame, *work[size_t(i)]); });
    return picture_;
}

}
