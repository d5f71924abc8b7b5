#include "engine/render/Image.h"

#include "engine/core/Errors.h"
#include "engine/core/Log.h"
#include "engine/render/Target.h"
#include "engine/time/Task.h"

#include <SDL_image.h>

#include <algorithm>
#include <atomic>

namespace engine::detail {

namespace {

struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

// Takes over pixels of straight red, green, blue, alpha.
void convert(Pixmap& map, uint32_t* to, const uint8_t* rgba, int count) {
    for (uint32_t* end = to + count; to != end; ++to, rgba += 4) {
        const uint32_t alpha = rgba[3];
        auto channel = [=](uint32_t value) {
            value = value * alpha + 0x80;
            return (value + (value >> 8)) >> 8;
        };
        *to = alpha << 24 | channel(rgba[0]) << 16 | channel(rgba[1]) << 8 | channel(rgba[2]);
        map.opaque &= alpha == 255;
    }
}

Pixmap sized(int width, int height) {
    return {width, height, true, std::vector<uint32_t>(size_t(width) * size_t(height))};
}

}

Pixmap Pixmap::readPng(const std::string& file, int halvings) {
    Surface surface(IMG_Load(file.c_str()));
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32)
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!surface) throw DecodeError("cannot read the picture " + file + ": " + IMG_GetError());
    Pixmap map = sized(surface->w, surface->h);
    for (int y = 0; y < map.height; ++y)
        convert(map, &map.pixels[size_t(y) * size_t(map.width)],
                static_cast<const uint8_t*>(surface->pixels) + ptrdiff_t(y) * surface->pitch, map.width);
    for (int i = 0; i < halvings; ++i) map = map.halved();
    map.measureRows();
    return map;
}

Pixmap Pixmap::fromRgba(int width, int height, const uint8_t* rgba) {
    Pixmap map = sized(width, height);
    convert(map, map.pixels.data(), rgba, width * height);
    return map;
}

Pixmap Pixmap::halved() const {
    Pixmap half{std::max(1, (width + 1) / 2), std::max(1, (height + 1) / 2), opaque, {}};
    half.pixels.resize(size_t(half.width) * size_t(half.height));
    for (int y = 0; y < half.height; ++y) {
        const uint32_t* upper = &pixels[size_t(2 * y) * size_t(width)];
        const uint32_t* lower = 2 * y + 1 < height ? upper + width : upper;
        uint32_t* out = &half.pixels[size_t(y) * size_t(half.width)];
        for (int x = 0; x < half.width; ++x) {
            const int left = 2 * x, right = std::min(left + 1, width - 1);
            const uint32_t four[] = {upper[left], upper[right], lower[left], lower[right]};
            uint32_t redBlue = 0x20002, alphaGreen = 0x20002;
            for (uint32_t pixel : four) {
                redBlue += pixel & 0xff00ff;
                alphaGreen += pixel >> 8 & 0xff00ff;
            }
            out[x] = (redBlue >> 2 & 0xff00ff) | (alphaGreen >> 2 & 0xff00ff) << 8;
        }
    }
    return half;
}

void Pixmap::measureRows() {
    rows.assign(size_t(height), {});
    for (int y = 0; y < height; ++y) {
        const uint32_t* row = &pixels[size_t(y) * size_t(width)];
        Row& measured = rows[size_t(y)];
        measured.seen = width;
        for (int x = 0, solid = 0; x < width; ++x) {
            if (row[x]) {
                measured.seen = std::min(measured.seen, x);
                measured.seenEnd = x + 1;
            }
            if (row[x] >> 24 != 255)
                solid = x + 1;
            else if (x + 1 - solid > measured.solidEnd - measured.solid)
                measured.solid = solid, measured.solidEnd = x + 1;
        }
    }
}

void Pixmap::writePng(const std::string& file) const {
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint32_t*>(pixels.data()), width, height, 32,
                                                             width * 4, SDL_PIXELFORMAT_RGB888));
    if (!surface || IMG_SavePNG(surface.get(), file.c_str()) != 0)
        throw InvalidOperation("cannot write the picture " + file + ": " + SDL_GetError());
}

uint32_t Image::nextVersion() {
    static std::atomic<uint32_t> last = 0;
    return ++last;
}

Image::~Image() { dropTexture(*this); }

void Image::prepare() {
    if (!fromFile() || loaded() || coming) return;
    coming = std::make_shared<Reading>([file = file, halvings = halvings] { return Pixmap::readPng(file, halvings); });
    runOnWorker([reading = coming] { reading->begin(); });
}

void Image::load() {
    prepare();
    if (!coming) return;
    try {
        pixels = std::exchange(coming, nullptr)->take();
    } catch (const std::exception& error) {
        Log::error(error.what());
        pixels = {1, 1, false, {0}}; // said once, then nothing is seen
    }
}

}
