/*
 * Draws small scenes and compares single pixels of the result with colours worked out by hand. A
 * test writes its pictures and JSON files, calls start() to boot the app with a camera, places
 * sprites or graphics, and then takes a Shot, which holds the picture as it was at that moment;
 * later changes need another one. Shots count from the top left in real pixels, while the camera
 * and the UI count from the bottom left in logical ones. Sizes of 1920 x 1080 make both units
 * equal, so most expected positions are offsets from the centre at 960, 540.
 */
#include "engine/render/Camera.h"
#include "engine/render/Painter.h"
#include "engine/render/Renderer.h"
#include "engine/system/Screen.h"
#include "engine/test/TestApp.h"
#include "engine/ui/Graphic.h"

#include <SDL_image.h>

namespace engine {

namespace {

struct RenderTest : TestApp {
    // Null until start() has run; the object it belongs to is the engine's.
    Camera* camera = nullptr;

    void start(Vec2i size = {192, 108}) {
        boot({}, AppConfig{.content = contentDir(), .size = size});
        camera = &addCamera();
    }
    static Camera& addCamera() {
        GameObject& object = GameObject::create("Camera");
        // Camera::main() is expected to find cameras by this tag.
        object.tag = "MainCamera";
        // The camera looks along positive z, so sprites at z = 0 lie 10 in front of it.
        object.transform().setPosition({0, 0, -10});
        return object.add<Camera>();
    }

    // A file below content/ of one colour for each pixel, 0xAARRGGBB.
    void picture(const std::string& file, int width, int height, const std::function<uint32_t(int, int)>& colour) {
        SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888);
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x)
                static_cast<uint32_t*>(surface->pixels)[y * surface->pitch / 4 + x] = colour(x, y);
        ASSERT_EQ(IMG_SavePNG(surface, (contentDir() + "/" + file).c_str()), 0);
        SDL_FreeSurface(surface);
    }
    static SpriteRenderer& show(const std::string& path, Vec3 position = {}) {
        GameObject& object = GameObject::create(path);
        object.transform().setPosition(position);
        auto& renderer = object.add<SpriteRenderer>();
        renderer.setSprite(Assets::get<Sprite>(path));
        return renderer;
    }

    // Real pixels from the top left, 0xRRGGBB.
    struct Shot {
        SDL_Surface* surface;
        ~Shot() { SDL_FreeSurface(surface); }
        uint32_t at(int x, int y) const {
            // The pitch is in bytes and a pixel takes four of them. The mask drops alpha, so
            // expected colours are written without it.
            return static_cast<uint32_t*>(surface->pixels)[y * surface->pitch / 4 + x] & 0xffffff;
        }
    };
    Shot shoot() {
        // Lies beside the data folder, not in it, and is overwritten by the next shot.
        const std::string file = dataDir() + "-shot.png";
        savePicture(file);
        SDL_Surface* read = IMG_Load(file.c_str());
        // A loaded PNG may have another pixel layout, whereas at() reads 32-bit ARGB.
        Shot shot{SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_ARGB8888, 0)};
        SDL_FreeSurface(read);
        return shot;
    }
};

constexpr uint32_t kRed = 0xffff0000, kGreen = 0xff00ff00, kBlue = 0xff0000ff;
auto plain(uint32_t colour) {
    return [=](int, int) { return colour; };
}

TEST_F(RenderTest, SortsByLayerThenOrderThenHierarchy) {
    write("project.json", R"({"sortingLayers": ["Default", "Table"]})");
    // Large enough for all three to cover the middle, so the colour there tells which was drawn
    // last.
    for (auto [name, colour] : {std::pair{"red.png", kRed}, {"green.png", kGreen}, {"blue.png", kBlue}})
        picture(name, 400, 400, plain(colour));
    start();
    SpriteRenderer &red = show("red.png"), &green = show("green.png"), &blue = show("blue.png");
    // Takes a new shot on each call, so it sees the changes made since the last one.
    auto middle = [&] { return shoot().at(96, 54); };
    EXPECT_EQ(middle(), 0x0000ffu);
    green.order = 1;
    EXPECT_EQ(middle(), 0x00ff00u);
    // A later layer outweighs an order: red wins although green has order 1 and red has 0.
    red.setSortingLayer("Table");
    EXPECT_EQ(middle(), 0xff0000u);

    // Below a group, layers count only among themselves.
    GameObject& group = GameObject::create("Group");
    group.add<SortingGroup>().order = -1;
    red.transform().setParent(&group.transform(), true);
    EXPECT_EQ(middle(), 0x00ff00u);

    // An orthographic camera shows also what lies behind it, and depth changes nothing.
    blue.transform().setPosition({0, 0, -50});
    EXPECT_EQ(middle(), 0x00ff00u);
    // With green gone, blue has order 0 and still lies over the group, whose order is -1.
    green.object().setActive(false);
    EXPECT_EQ(middle(), 0x0000ffu);
    camera->orthographic = false;
    red.order = green.order = blue.order = 0;
    // Seen from z = -10, blue is now 15 away and red 10. In perspective this distance decides,
    // since layers and orders are equal.
    blue.transform().setPosition({0, 0, 5});
    red.transform().setParent(nullptr, true);
    red.setSortingLayer("Default");
    EXPECT_EQ(middle(), 0xff0000u) << "the nearer one covers the later one";
}

TEST_F(RenderTest, PutsPixelsWhereTheCameraSaysTheyAre) {
    // Four quarters of different colours.
    picture("quarters.png", 200, 100,
            [](int x, int y) { return x < 100 ? (y < 50 ? kRed : kGreen) : (y < 50 ? kBlue : ~0u); });
    start({960, 540});
    // 200 x 100 pixels make 2 x 1 units, so around its centre the sprite reaches from -1 to 1 and
    // from -0.5 to 0.5.
    SpriteRenderer& sprite = show("quarters.png", {1, 2, 0});
    for (bool flat : {true, false})
        for (float turn : {0.0f, 30.0f, 90.0f}) {
            camera->orthographic = flat;
            camera->fieldOfView = 60;
            // The tilt around y is kept for the perspective camera, where it makes one side of the
            // sprite nearer than the other.
            sprite.transform().setEuler({0, flat ? 0.0f : 50.0f, turn});
            const Shot shot = shoot();
            auto seen = [&](float x, float y) {
                const Vec3 at = camera->worldToScreen(sprite.transform().toWorld({x, y, 0}));
                // The logical screen is 1920 x 1080, twice the real size, hence the halves; y is
                // turned over because shots count from the top.
                return shot.at(int(at.x / 2), 540 - 1 - int(at.y / 2));
            };
            SCOPED_TRACE(testing::Message() << "flat " << flat << " turned " << turn);
            EXPECT_EQ(seen(-0.1f, 0.1f), 0xff0000u);
            EXPECT_EQ(seen(-0.9f, -0.4f), 0x00ff00u);
            EXPECT_EQ(seen(0.1f, 0.1f), 0x0000ffu);
            EXPECT_EQ(seen(0.9f, -0.4f), 0xffffffu);
            // 0.6 lies above the upper edge at 0.5, where the black background shows.
            EXPECT_EQ(seen(0, 0.6f), 0u);
        }
}

TEST_F(RenderTest, KeepsOutsideOfViewportsBlack) {
    picture("white.png", 10, 10, plain(~0u));
    start({200, 200}); // logical screen 1920 x 1920
    EXPECT_EQ(Screen::height(), 1920);
    // A quarter of 200 rows stays free below and above, which leaves rows 50 to 149. The blue
    // background would show in rows 49 and 150 if clearing went beyond the viewport.
    camera->viewport = {0, 0.25f, 1, 0.5f};
    camera->background = {0, 0, 1, 1};
    // 10 pixels are 0.1 units, so the scale makes a square of 50 units that would cover the whole
    // screen.
    show("white.png").transform().setLocalScale({500, 500, 1});
    const Shot shot = shoot();
    EXPECT_EQ(shot.at(100, 49), 0u);
    EXPECT_EQ(shot.at(100, 50), 0xffffffu);
    EXPECT_EQ(shot.at(100, 149), 0xffffffu);
    EXPECT_EQ(shot.at(100, 150), 0u);
}

TEST_F(RenderTest, ConvertsBetweenScreenAndWorld) {
    start({1920, 1080});
    camera->transform().setPosition({1, 2, -10});
    camera->transform().setEuler({10, 20, 0});
    for (bool flat : {true, false}) {
        camera->orthographic = flat;
        // The z of a screen position is the depth in front of the camera, and the way back needs
        // it.
        const Vec3 world{2, 3, 4}, screen = camera->worldToScreen(world), back = camera->screenToWorld(screen);
        EXPECT_LT((back - world).length(), 1e-3f);
        // Without a depth, the point is found where the line of sight meets the plane z = 4.
        EXPECT_LT((camera->screenToPlane(screen.xy(), 4) - world).length(), 1e-3f);
    }
    camera->transform().setEuler({});
    camera->orthographic = true;
    // The point is straight ahead in x and 1 unit above the camera, which is 100 pixels: 540 + 100
    // = 640. The depth is 0 - (-10) = 10.
    EXPECT_EQ(camera->worldToScreen({1, 3, 0}), Vec3(960, 640, 10));
    camera->orthographic = false;
    // At depth 0 all lines of sight meet in the camera itself, whichever pixel is asked for.
    EXPECT_LT((camera->screenToWorld({300, 400, 0}) - camera->transform().position()).length(), 1e-5f);
}

TEST_F(RenderTest, FindsTheMainCameraThatIsOn) {
    start();
    Camera& second = addCamera();
    EXPECT_EQ(Camera::main(), camera);
    camera->setEnabled(false);
    EXPECT_EQ(Camera::main(), &second);
    destroy(second.object());
    // The first camera still exists but is off, so it does not count.
    EXPECT_EQ(Camera::main(), nullptr);
}

TEST_F(RenderTest, TakesSizeAndPivotOfDrawingsFromTheBuild) {
    picture("glass.png", 40, 80, [](int x, int) { return x < 20 ? kRed : 0u; }); // baked at twice its size
    write("art-sizes.json", R"({"glass.svg": [20, 40]})");
    // The pivot 0, 1 is the upper left corner, so the drawing hangs to the right of and below its
    // position.
    write("art/sprites.json", R"({"glass.svg": {"pivot": [0, 1]}})");
    start({1920, 1080});
    // The drawing is asked for by its SVG name, while the pixels come from the PNG of the same
    // name and the size from art-sizes.json.
    const Ref<Sprite> sprite = Assets::get<Sprite>("glass.svg");
    ASSERT_TRUE(sprite);
    EXPECT_EQ(sprite->size(), Vec2(20, 40));
    // 0.4 of 40 pixels is column 16, within the red half; 0.6 is column 24 and transparent. Places
    // outside the picture count as transparent.
    EXPECT_EQ(sprite->alphaAt({0.4f, 0.5f}), 1);
    EXPECT_EQ(sprite->alphaAt({0.6f, 0.5f}), 0);
    EXPECT_EQ(sprite->alphaAt({1.5f, 0.5f}), 0);
    SpriteRenderer& renderer = show("glass.svg");
    // The drawing covers x from 960 to 980 and y from 540 to 580, with red up to 970.
    EXPECT_EQ(shoot().at(965, 550), 0xff0000u);
    EXPECT_EQ(shoot().at(965, 530), 0u);
    renderer.flipX = true;
    // Flipping mirrors around the pivot: the drawing now reaches from 940 to 960, with red next to
    // the pivot.
    EXPECT_EQ(shoot().at(955, 550), 0xff0000u);

    // Has to be announced before the call that reports it.
    expectError("gone.svg: missing picture");
    EXPECT_FALSE(Assets::get<Sprite>("gone.svg"));
}

TEST_F(RenderTest, BlendsHalfTransparentPictures) {
    picture("half.png", 100, 100, plain(0x80ff0000));
    picture("white.png", 100, 100, plain(~0u));
    start({1920, 1080});
    SpriteRenderer &below = show("white.png"), &above = show("half.png");
    // Compares the sum of the three differences, which leaves room for rounding in each channel.
    auto near = [](uint32_t colour, int r, int g, int b) {
        return std::abs(int(colour >> 16) - r) + std::abs(int(colour >> 8 & 255) - g) +
                   std::abs(int(colour & 255) - b) <
               5;
    };
    EXPECT_TRUE(near(shoot().at(960, 540), 255, 127, 127));
    above.setAlpha(0.5f);
    // Half of a half covers a quarter, so 255 * 0.75 = 191 of the white remains in green and blue.
    EXPECT_TRUE(near(shoot().at(960, 540), 255, 191, 191));
    above.setAlpha(1);
    above.object().add<CanvasGroup>().alpha = 0.5f;
    EXPECT_TRUE(near(shoot().at(960, 540), 255, 191, 191));
    below.setColor({0, 1, 0, 1});
    // The quarter of red gives 64, and 191 of the green below remains.
    EXPECT_TRUE(near(shoot().at(960, 540), 64, 191, 0));
}

TEST_F(RenderTest, LetsEffectsChangeWhatIsDrawn) {
    picture("white.png", 100, 100, plain(~0u));
    registerEffect("test-half", [](const Material& material, DrawList& list) {
        // A sprite is two triangles; keeping three indices leaves the one at the upper left.
        list.triangles.resize(3);
        for (DrawVertex& vertex : list.vertices)
            vertex.color = material.getColors("palette")[size_t(material.getFloat("index"))];
    });
    start({1920, 1080});
    SpriteRenderer &one = show("white.png"), &other = show("white.png", {3, 0, 0});
    EXPECT_FALSE(one.hasMaterial());
    one.material().effect = "test-half";
    one.material().set("palette", std::array{Color{1, 0, 0, 1}, Color{0, 0, 1, 1}});
    one.material().set("index", 1);
    // A value the effect does not ask for must do no harm.
    one.material().set("unread", 3);
    // Materials belong to one renderer: giving one to the first sprite leaves the other without.
    EXPECT_FALSE(other.hasMaterial());
    const Shot shot = shoot();
    EXPECT_EQ(shot.at(920, 500), 0x0000ffu);
    EXPECT_EQ(shot.at(1000, 580), 0u);
    EXPECT_EQ(shot.at(1260, 540), 0xffffffu);
}

TEST_F(RenderTest, AddsLightToWhatLiesBelow) {
    picture("halo.png", 100, 100, plain(0x80ff8040));
    picture("wall.png", 400, 400, plain(0xff204080));
    start({1920, 1080});
    show("wall.png");
    SpriteRenderer& halo = show("halo.png");
    auto differs = [](uint32_t a, uint32_t b) {
        return std::max({std::abs(int(a >> 16) - int(b >> 16)), std::abs(int(a >> 8 & 255) - int(b >> 8 & 255)),
                         std::abs(int(a & 255) - int(b & 255))});
    };
    halo.glow = true;
    // The alpha of 0x80 halves the halo's colour to 80 40 20, which is added to the wall: 20 + 80,
    // 40 + 40 and 80 + 20 give a0 80 a0.
    EXPECT_LE(differs(shoot().at(960, 540), 0xa080a0), 2);
    halo.setAlpha(0.5f);
    EXPECT_LE(differs(shoot().at(960, 540), 0x606090), 2);
    halo.setAlpha(1);
    // Four halos are needed for white: blue rises from 0x80 by 0x20 each and just passes 255 with
    // the fourth.
    for (int i = 0; i < 3; ++i) show("halo.png").glow = true;
    EXPECT_LE(differs(shoot().at(960, 540), 0xffffff), 2) << "more light than there is stays white";
}

// Four pictures of one character: where they overlap, the lower ones must not show through.
TEST_F(RenderTest, FadesAGroupAsOnePicture) {
    picture("body.png", 300, 300, plain(kRed));
    picture("arm.png", 100, 100, plain(kGreen));
    picture("spark.png", 100, 100, plain(kBlue));
    start({1920, 1080});
    GameObject& character = GameObject::create("Character");
    auto& group = character.add<SortingGroup>();
    // One unit up puts the spark at 390 to 490 from the top, over the body but clear of the arm,
    // which starts at 490.
    SpriteRenderer& spark = show("spark.png", {0, 1, 0});
    spark.glow = true;
    // Parented from the bottom up, since the order below the group decides what covers what; the
    // spark was made first but must come last.
    for (SpriteRenderer* part : {&show("body.png"), &show("arm.png"), &spark})
        part->transform().setParent(&character.transform(), true);
    EXPECT_EQ(shoot().at(960, 540), 0x00ff00u);
    group.alpha = 0.6f;
    for (int nested = 0; nested < 2; ++nested) {
        const Shot faded = shoot();
        // 255 * 0.6 = 153, or 0x99. Any red here would be the body showing through the arm.
        EXPECT_EQ(faded.at(960, 540), 0x009900u);
        EXPECT_EQ(faded.at(850, 640), 0x990000u);
        EXPECT_EQ(faded.at(960, 440), 0x990099u) << "light stays light";
        EXPECT_EQ(faded.at(700, 540), 0u);
        GameObject& inner = GameObject::create("Inner"); // the same again, through two groups
        // So close to 1 that 255 * 0.6 * 0.999 still rounds to 153, yet below 1, so the inner
        // group fades as well.
        inner.add<SortingGroup>().alpha = 0.999f;
        while (character.childCount() > 0) character.child(0).transform().setParent(&inner.transform(), true);
        // Comes after the loop, which would otherwise move the inner group into itself.
        inner.transform().setParent(&character.transform(), true);
    }
    group.alpha = 0;
    EXPECT_EQ(shoot().at(960, 540), 0u);
}

struct UiDrawingTest : RenderTest {
    // Puts a graphic of the given size in the middle of a canvas of its own.
    template <class T> static T& addGraphic(Vec2 size) {
        GameObject& canvas = GameObject::createUi("Canvas");
        canvas.add<Canvas>();
        GameObject& object = GameObject::createUi("Graphic", &canvas.transform());
        object.rect()->setSize(size);
        object.rect()->setAnchoredPosition({0, 0});
        return object.add<T>();
    }
};

TEST_F(UiDrawingTest, KeepsTheBorderOfAStretchedPanel) {
    // Red corners of 10 x 20, blue below the upper edge, green inside, all fully lit.
    picture("panel.png", 40, 60, [](int x, int y) {
        const bool corner = (x < 10 || x >= 30) && (y < 20 || y >= 40);
        return corner ? kRed : y < 20 ? kBlue : x >= 10 && x < 30 && y < 40 ? kGreen : 0u;
    });
    write("art/sprites.json", R"({"panel.png": {"border": [10, 20, 10, 20]}})");
    start({1920, 1080});
    auto& panel = addGraphic<Image>({400, 200}); // 760 … 1160, 440 … 640 from the top left
    panel.setSprite(Assets::get<Sprite>("panel.png"));
    const Shot wide = shoot();
    // The corners keep their 10 x 20 pixels, here 760 to 770 and 440 to 460, while edges and
    // inside are stretched.
    EXPECT_EQ(wide.at(765, 455), 0xff0000u);
    EXPECT_EQ(wide.at(1155, 625), 0xff0000u);
    EXPECT_EQ(wide.at(780, 450), 0x0000ffu);
    EXPECT_EQ(wide.at(1140, 450), 0x0000ffu);
    EXPECT_EQ(wide.at(780, 470), 0x00ff00u);
    EXPECT_EQ(wide.at(1140, 610), 0x00ff00u);

    panel.alphaHitThreshold = 0.5f; // looks at the same pixels
    EXPECT_TRUE(panel.covers({780, 1080 - 470}));
    // 630 from the top lies in the lower edge, which is transparent between the corners.
    EXPECT_FALSE(panel.covers({780, 1080 - 630}));

    // Filled from the left, the panel ends at 960.
    panel.fillAmount = 0.5f;
    const Shot half = shoot();
    EXPECT_EQ(half.at(950, 540), 0x00ff00u);
    EXPECT_EQ(half.at(970, 540), 0u);
    panel.fillAmount = 1;
    // The rectangle is 955 to 965 by 530 to 550. Two corners of 10 do not fit into a width of 10,
    // so each gets 5, and likewise 10 of the height.
    panel.rect().setSize({10, 20}); // too small: corners shrink and meet in the middle
    EXPECT_EQ(shoot().at(957, 534), 0xff0000u);
    EXPECT_EQ(shoot().at(963, 545), 0xff0000u);
}

TEST_F(UiDrawingTest, DrawsAMeshWithItsMaterial) {
    registerEffect("test-level", [](const Material& material, DrawList& list) {
        for (DrawVertex& vertex : list.vertices)
            vertex.color = vertex.color.a >= material.getFloat("level") ? Color{0, 1, 0, 1} : Color{1, 0, 0, 1};
    });
    start({1920, 1080});
    auto& chart = addGraphic<MeshGraphic>({10, 10});
    // A triangle that goes 200 up and 200 to the right from the centre. The alpha of 3 is data for
    // the effect and must reach it without being cut to 1.
    chart.mesh() = {.vertices = {{0, 0}, {0, 200}, {200, 0}}, .colors = {3, {1, 1, 0, 3}}, .triangles = {0, 1, 2}};
    chart.material().effect = "test-level";
    chart.material().set("level", 2.5f);
    chart.setColor({1, 1, 1, 0.6f});
    // 3 is at least 2.5, so the effect chooses green; the graphic's alpha of 0.6 then makes 0x99
    // of it.
    EXPECT_EQ(shoot().at(1000, 500), 0x009900u) << "the effect sees the data, not the fading";
    EXPECT_EQ(shoot().at(950, 550), 0u);
    chart.material().set("level", 3.5f);
    EXPECT_EQ(shoot().at(1000, 500), 0x990000u);
}

}

}
