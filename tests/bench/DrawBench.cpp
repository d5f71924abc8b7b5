/*
 * Measures SoftwareTarget, the drawing without a graphics card. A Scene collects pictures as
 * batches of a Frame; disc() and backdrop() make the images for them. Each benchmark builds two
 * scenes before the clock starts and hands them to drawInTurn(), which draws them alternately on
 * one target, so only the drawing is timed. The random numbers have fixed seeds, so each run draws
 * from the same sequence.
 */
#include "engine/render/Target.h"

#include <benchmark/benchmark.h>

#include <cmath>
#include <random>

namespace {

using namespace engine;
using detail::Frame, detail::Image;

// A frame of 1920 x 1080, drawn without a graphics card on as many processors as there are.
struct Scene {
    Frame frame{.size = {1920, 1080}};
    std::minstd_rand random{1};
    // From the first bound up to just below the second, in 10,000 steps. A remainder of 5000 gives
    // the middle: between(-50, 1800) is then 875.
    float between(float from, float to) { return from + (to - from) * float(random() % 10000) / 10000; }

    // Each picture is a batch of its own. The batch notes the sizes of the vertex and index lists
    // as its beginnings, so it has to be pushed before they grow. The picture turns about its
    // corner (0, 0), which stays at the given place.
    void add(const std::shared_ptr<Image>& image, Vec2 place, float scale, float degrees, uint8_t alpha, bool glow) {
        frame.batches.push_back({.image = image,
                                 .clip = {0, 0, 1920, 1080},
                                 .firstVertex = frame.vertices.size(),
                                 .firstIndex = frame.indices.size(),
                                 .vertexCount = 4,
                                 .indexCount = 6});
        const float sine = std::sin(degrees / kDegrees), cosine = std::cos(degrees / kDegrees);
        for (Vec2 corner : {Vec2{0, 0}, {1, 0}, {1, 1}, {0, 1}}) {
            const Vec2 at{corner.x * float(image->pixels.width) * scale,
                          corner.y * float(image->pixels.height) * scale};
            // The colour is already multiplied by its alpha. A glowing picture keeps the colour
            // but has alpha 0, such as 200, 200, 200, 0; in premultiplied blending that adds light
            // and covers nothing.
            frame.vertices.push_back({{place.x + at.x * cosine - at.y * sine, place.y + at.x * sine + at.y * cosine},
                                      {alpha, alpha, alpha, glow ? uint8_t(0) : alpha},
                                      {corner.x, corner.y}});
        }
        // Two triangles. The indices start from 0 in each batch, so they count from its
        // firstVertex and not from the start of the list.
        frame.indices.insert(frame.indices.end(), {0, 1, 2, 0, 2, 3});
    }
};

// A disc whose edge fades.
std::shared_ptr<Image> disc(int size, float soft) {
    auto image = std::make_shared<Image>();
    image->pixels = {size, size, false, {}};
    const float middle = float(size) / 2;
    for (int i = 0; i < size * size; ++i) {
        // The distance from the middle to the centre of the pixel, where 1 is the rim. With soft
        // at 0.1 the disc is solid up to 0.9 of its radius; with 1 it fades all the way from the
        // middle.
        const float away = std::hypot(float(i % size) + 0.5f - middle, float(i / size) + 0.5f - middle) / middle;
        // The multiplication copies the byte into all four channels: 128 becomes 0x80808080, a
        // half transparent white that is already premultiplied.
        image->pixels.pixels.push_back(uint32_t(255 * std::clamp((1 - away) / soft, 0.0f, 1.0f)) * 0x1010101);
    }
    image->pixels.measureRows();
    return image;
}

std::shared_ptr<Image> backdrop(uint32_t colour) {
    auto image = std::make_shared<Image>();
    image->pixels = {1920, 1080, true, std::vector<uint32_t>(1920 * 1080, colour)};
    return image;
}

// An iteration is two frames, so the time shown is that of both, while the items per second are
// frames. The benchmarks use real time because the processor time of this thread would leave out
// work done on others.
void drawInTurn(benchmark::State& state, const Scene& a, const Scene& b) {
    detail::SoftwareTarget target;
    for (auto _ : state) {
        target.draw(a.frame);
        target.draw(b.frame);
    }
    state.SetItemsProcessed(state.iterations() * 2); // frames
}

void drawFullScreen(benchmark::State& state) {
    Scene a, b;
    a.add(backdrop(0xff204060), {}, 1, 0, 255, false);
    b.add(backdrop(0xff604020), {}, 1, 0, 255, false);
    drawInTurn(state, a, b);
}
BENCHMARK(drawFullScreen)->Unit(benchmark::kMillisecond)->UseRealTime();

// The scale is picked between the first two numbers and the angle up to turn degrees either way.
// Equal scales and a turn of 0 leave nothing to chance but the place.
struct Look {
    float leastScale, mostScale, turn;
    uint8_t alpha;
    bool glow;
};
void draw300Sprites(benchmark::State& state, Look look) {
    const auto sprite = disc(200, 0.1f);
    Scene scenes[2];
    // Another seed lays the second scene out differently. Places are rounded down to whole pixels,
    // so sprites of scale 1 without a turn need no sampling between pixels.
    scenes[1].random.seed(2);
    for (Scene& scene : scenes)
        for (int i = 0; i < 300; ++i)
            scene.add(sprite, {std::floor(scene.between(-50, 1800)), std::floor(scene.between(-50, 1000))},
                      scene.between(look.leastScale, look.mostScale), scene.between(-look.turn, look.turn), look.alpha,
                      look.glow);
    drawInTurn(state, scenes[0], scenes[1]);
}
BENCHMARK_CAPTURE(draw300Sprites, asTheyAre, Look{1, 1, 0, 255, false})->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(draw300Sprites, faded, Look{1, 1, 0, 128, false})->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(draw300Sprites, scaled, Look{0.7f, 1.3f, 0, 255, false})
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime();
BENCHMARK_CAPTURE(draw300Sprites, turned, Look{0.7f, 1.3f, 5, 255, false})
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime();
BENCHMARK_CAPTURE(draw300Sprites, glowing, Look{0.7f, 1.3f, 0, 200, true})
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime();

// A room of 150 pictures, 40 flickering lights and 200 particles, with a camera that moves or stands still.
void drawRoom(benchmark::State& state, float pan) {
    const auto wall = backdrop(0xff302030), thing = disc(200, 0.1f), light = disc(400, 1), spark = disc(24, 0.8f);
    Scene scenes[2];
    for (int i = 0; i < 2; ++i) {
        Scene& scene = scenes[i];
        // Both scenes keep the same seed and so the same layout, the second one shifted by pan. A
        // pan of 3.3 also puts the pictures between whole pixels.
        const float moved = float(i) * pan;
        // At 1.13 the wall is about 2170 x 1220 and reaches past all four edges of the frame, even
        // when shifted.
        scene.add(wall, {-100 + moved, -50}, 1.13f, 0, 255, false);
        for (int k = 0; k < 150; ++k)
            scene.add(thing, {scene.between(0, 1800) + moved, scene.between(100, 900)}, scene.between(0.6f, 1.2f),
                      k % 5 ? 0 : 3, 255, false);
        // A light's alpha is 130, 150 or 170 and differs between the scenes: the first goes from
        // 130 to 150, the third from 170 to 130. So even with a still camera the frames are not
        // alike, and the particles sink by two pixels.
        for (int k = 0; k < 40; ++k)
            scene.add(light, {scene.between(-100, 1700) + moved, scene.between(-100, 800)}, 0.93f, 0,
                      uint8_t(130 + (k + i) % 3 * 20), true);
        for (int k = 0; k < 200; ++k)
            scene.add(spark, {scene.between(0, 1900) + moved, scene.between(0, 1060) + float(i) * 2}, 0.8f, float(k),
                      200, k % 2 == 0);
    }
    drawInTurn(state, scenes[0], scenes[1]);
}
BENCHMARK_CAPTURE(drawRoom, cameraMoving, 3.3f)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(drawRoom, cameraStill, 0.0f)->Unit(benchmark::kMillisecond)->UseRealTime();

}
