#include "engine/render/Target.h"

#include <gtest/gtest.h>

#include <random>

namespace engine::detail {

namespace {

void addQuad(Frame& frame, SDL_FRect area, SDL_Color colour, std::shared_ptr<Image> image = nullptr) {
    frame.batches.push_back({.image = std::move(image),
                             .clip = {0, 0, frame.size.x, frame.size.y},
                             .firstVertex = frame.vertices.size(),
                             .firstIndex = frame.indices.size(),
                             .vertexCount = 4,
                             .indexCount = 6});
    for (SDL_FPoint corner : {SDL_FPoint{0, 0}, {1, 0}, {1, 1}, {0, 1}})
        frame.vertices.push_back({{area.x + corner.x * area.w, area.y + corner.y * area.h}, colour, corner});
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

// What is kept from earlier frames must never show.
TEST(SoftwareTargetTest, DrawsTheSameFrameAfterFrameAsAtOnce) {
    const std::array images{speckled(400, 300, 1), speckled(60, 60, 2), speckled(300, 300, 3)};
    std::minstd_rand random(7);
    std::array<Vec2, 6> places{};
    std::array<uint8_t, 6> alphas;
    alphas.fill(255);
    SoftwareTarget lasting;
    for (int step = 0; step < 40; ++step) {
        const size_t moving = random() % places.size();
        places[moving] = {float(random() % 1500) / 4 - 50, float(random() % 1200) / 4 - 50};
        alphas[random() % alphas.size()] = uint8_t(random() % 4 * 85);

        Frame frame{.size = {400, 300}};
        addQuad(frame, {0, 0, 400, 300}, {30, 40, 50, 255});
        for (size_t i = 0; i < places.size(); ++i) {
            const auto& image = images[i % images.size()];
            const float scale = i < 3 ? 1 : 1.3f;
            const uint8_t alpha = alphas[i];
            if (alpha || step % 2)
                addQuad(
                    frame,
                    {places[i].x, places[i].y, float(image->pixels.width) * scale, float(image->pixels.height) * scale},
                    {alpha, alpha, alpha, alpha}, image);
        }
        if (step % 10 == 9) addQuad(frame, {0, 0, 400, 300}, {0, 0, 0, 255});
        ASSERT_EQ(lasting.draw(frame).pixels, SoftwareTarget().draw(frame).pixels) << "frame " << step;
    }
}

TEST(SoftwareTargetTest, ReadsNoFileThatIsHidden) {
    Frame frame{.size = {100, 100}};
    const auto image = std::make_shared<Image>("/no/such/picture.png", 0);
    addQuad(frame, {0, 0, 100, 100}, {255, 255, 255, 255}, image);
    addQuad(frame, {0, 0, 100, 100}, {0, 0, 0, 255});
    SoftwareTarget().draw(frame);
    EXPECT_FALSE(image->loaded() || image->coming.valid());
}

// Enlarged pictures are mixed from their neighbours, also where a span begins or ends at an edge.
TEST(SoftwareTargetTest, MixesNeighboursOfAnEnlargedPicture) {
    const auto image = std::make_shared<Image>();
    image->pixels = {2, 1, true, {0xff000000, 0xffffffff}};
    Frame frame{.size = {8, 4}};
    addQuad(frame, {0, 0, 8, 4}, {255, 255, 255, 255}, image);
    const Pixmap drawn = SoftwareTarget().draw(frame);
    const int expected[] = {0, 0, 32, 96, 159, 223, 255, 255};
    for (int x = 0; x < 8; ++x) EXPECT_NEAR(int(drawn.pixels[size_t(x)] & 255), expected[x], 2) << x;
}

}

}
