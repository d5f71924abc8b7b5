/*
 * Draws hand-made frames with the software renderer and checks its shortcuts: what it keeps
 * between frames, which pictures it loads, and how it enlarges them. A frame holds shared vertex
 * and index lists and batches that point into them; addQuad() appends to all three. Batches are
 * drawn in their order, and one with members stands for a group made of the batches that follow
 * it. Where a lasting target could go wrong, its picture is compared with that of a new target,
 * which has no earlier frame to lean on.
 */
#include "engine/render/Target.h"
#include "engine/time/Jobs.h"
#include "engine/time/Task.h"

#include <gtest/gtest.h>

#include <cmath>
#include <random>

namespace engine::detail {

namespace {

// A picture whose upper left corner lies there, turned around it.
void addQuad(Frame& frame, SDL_FRect area, SDL_Color colour, std::shared_ptr<Image> image = nullptr, float turn = 0) {
    // Comes before the vertices and indices are added, since their present counts are where this
    // batch begins.
    frame.batches.push_back({.image = std::move(image),
                             .clip = {0, 0, frame.size.x, frame.size.y},
                             .firstVertex = frame.vertices.size(),
                             .firstIndex = frame.indices.size(),
                             .vertexCount = 4,
                             .indexCount = 6});
    const float sine = std::sin(turn), cosine = std::cos(turn);
    // Each corner serves twice: scaled as the place on the screen, and unscaled as the place in
    // the picture.
    for (SDL_FPoint corner : {SDL_FPoint{0, 0}, {1, 0}, {1, 1}, {0, 1}}) {
        const float x = corner.x * area.w, y = corner.y * area.h;
        frame.vertices.push_back({{area.x + x * cosine - y * sine, area.y + x * sine + y * cosine}, colour, corner});
    }
    // Counted from the batch's first vertex, so they are the same for each quad.
    frame.indices.insert(frame.indices.end(), {0, 1, 2, 0, 2, 3});
}

std::shared_ptr<Image> speckled(int width, int height, uint32_t seed) {
    auto image = std::make_shared<Image>();
    image->pixels = {width, height, false, {}};
    std::minstd_rand random(seed);
    for (int i = 0; i < width * height; ++i)
        image->pixels.pixels.push_back(random() % 3 ? uint32_t(random() % 256) * 0x1010101 : 0);
    return image;
}

// Neither what is kept from earlier frames nor how little of a frame is drawn again must ever show.
TEST(SoftwareTargetTest, DrawsTheSameFrameAfterFrameAsAtOnce) {
    struct Thing {
        std::shared_ptr<Image> image;
        float x = 0, y = 0, scale = 1, turn = 0;
        int alpha = 255;
        bool shown = true, light = false;
    };
    // A fixed seed gives the same frames in each run, so a failing step can be repeated.
    std::minstd_rand random(7);
    std::vector<Thing> things(30);
    for (size_t i = 0; i < things.size(); ++i) {
        // The first picture is 700 wide and so wider than the frame. The others mix plain and
        // scaled, straight and turned, covering and glowing ones.
        things[i] = {.image = speckled(i == 0 ? 700 : int(20 + random() % 200), i == 0 ? 300 : int(20 + random() % 90),
                                       unsigned(i)),
                     .scale = i % 3 == 0 ? 1 : 0.6f + float(random() % 100) / 100,
                     .turn = i % 5 == 4 ? 0.3f : 0,
                     .light = i % 7 == 6};
        // Half of the pictures are measured and half are not, so both kinds pass through the
        // drawing.
        if (i % 2) things[i].image->pixels.measureRows();
    }
    SoftwareTarget lasting;
    for (int step = 0; step < 150; ++step) {
        // Long calm stretches, then changes at the bottom, too.
        const size_t lowest = step % 40 < 30 ? things.size() / 2 : 0;
        Thing& changed = things[lowest + random() % (things.size() - lowest)];
        // Steps of a quarter pixel from -50 to 649.75, so things also lie between pixels and
        // across the frame's edges.
        changed.x = float(random() % 2800) / 4 - 50;
        changed.y = float(random() % 1200) / 4 - 50;
        changed.alpha = int(random() % 4 * 85);
        things[lowest + random() % (things.size() - lowest)].shown = random() % 4;

        Frame frame{.size = {600, 300}};
        addQuad(frame, {0, 0, 600, 300}, {30, 40, 50, 255});
        // An index, because adding batches may move them in memory.
        const size_t group = frame.batches.size();
        frame.batches.push_back({.clip = {0, 0, 600, 300}, .members = 0, .alpha = 200});
        for (size_t i = 0; i < things.size(); ++i) {
            // The first six things form the group. Hidden ones add no batch, so its size is
            // counted here, ahead of the check that skips hidden things.
            if (i == 6) frame.batches[group].members = frame.batches.size() - group - 1;
            const Thing& thing = things[i];
            if (!thing.shown) continue;
            const auto alpha = uint8_t(thing.alpha);
            const Pixmap& pixels = thing.image->pixels;
            // Colours are multiplied by alpha beforehand; a light keeps its colour but has alpha
            // 0, so it adds without covering.
            addQuad(frame, {thing.x, thing.y, float(pixels.width) * thing.scale, float(pixels.height) * thing.scale},
                    {alpha, alpha, alpha, thing.light ? uint8_t(0) : alpha}, thing.image, thing.turn);
        }
        // Black over everything in steps 49, 99 and 149; the step after must bring back all that
        // was covered.
        if (step % 50 == 49) addQuad(frame, {0, 0, 600, 300}, {0, 0, 0, 255});
        ASSERT_EQ(lasting.draw(frame).pixels, SoftwareTarget().draw(frame).pixels) << "frame " << step;
    }
}

TEST(SoftwareTargetTest, DrawsAnewWhereNeighboursSwapPlaces) {
    const auto frameOf = [](SDL_Color below, SDL_Color above) {
        Frame frame{.size = {40, 40}};
        // Red lies at 10 to 30 and blue at 0 to 20, whichever is on top. After the swap both quads
        // are the same as before, and just the overlap from 10 to 20 looks different.
        for (const SDL_Color& colour : {below, above}) addQuad(frame, {colour.r > 0 ? 10.0f : 0.0f, 5, 20, 20}, colour);
        return frame;
    };
    const SDL_Color red{255, 0, 0, 255}, blue{0, 0, 255, 255};
    SoftwareTarget lasting;
    lasting.draw(frameOf(red, blue));
    EXPECT_EQ(lasting.draw(frameOf(blue, red)).pixels, SoftwareTarget().draw(frameOf(blue, red)).pixels);
}

TEST(SoftwareTargetTest, ReadsNoFileThatIsHidden) {
    Frame frame{.size = {100, 100}};
    const auto image = std::make_shared<Image>("/no/such/picture.png", 0);
    addQuad(frame, {0, 0, 100, 100}, {255, 255, 255, 255}, image);
    // Opaque and as large as the picture, so nothing of that one can be seen.
    addQuad(frame, {0, 0, 100, 100}, {0, 0, 0, 255});
    SoftwareTarget().draw(frame);
    // The file must be neither read nor on its way.
    EXPECT_FALSE(image->loaded() || image->coming);
}

TEST(SoftwareTargetTest, ReadsWhatItNeedsWhileAllWorkersAreBusy) {
    std::promise<void> end;
    const std::shared_future<void> ended = end.get_future().share();
    std::atomic<bool> gaveUp = false;
    for (int i = 0; i < 8; ++i)
        runOnWorker([&gaveUp, ended] {
            if (ended.wait_for(std::chrono::seconds(5)) != std::future_status::ready) gaveUp = true;
        });
    Image("/no/such/picture.png", 0).load();
    // Has to be read before the jobs are released.
    EXPECT_FALSE(gaveUp);
    end.set_value();
    // The jobs refer to gaveUp, so they must end before this function does.
    waitForWorkers();
}

// Enlarged pictures are mixed from their neighbours, also where a span begins or ends at an edge.
TEST(SoftwareTargetTest, MixesNeighboursOfAnEnlargedPicture) {
    const auto image = std::make_shared<Image>();
    image->pixels = {2, 1, true, {0xff000000, 0xffffffff}};
    Frame frame{.size = {8, 4}};
    addQuad(frame, {0, 0, 8, 4}, {255, 255, 255, 255}, image);
    const Pixmap drawn = SoftwareTarget().draw(frame);
    // Each source pixel becomes four wide. The centre of column 2 lies at 2.5 / 4 - 0.5 = 0.125
    // between the two, and 255 * 0.125 is 32; columns beyond the outer centres keep the pure
    // colour.
    const int expected[] = {0, 0, 32, 96, 159, 223, 255, 255};
    for (int x = 0; x < 8; ++x) EXPECT_NEAR(int(drawn.pixels[size_t(x)] & 255), expected[x], 2) << x;
}

}

}
