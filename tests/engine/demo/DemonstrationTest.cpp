/*
 * Plays a written evening of inputs against a small demonstration scene, once without a window and
 * once through the regular start, and expects the same outcome. SetUp gathers the content in a
 * test folder and bakes its drawings with a shell script, which has to happen before the
 * application starts. playEvening then feeds the inputs by game time until they are used up, and
 * the final check reads the objects they moved.
 */
#include "engine/core/InputList.h"
#include "engine/core/Program.h"
#include "engine/core/Types.h"
#include "engine/input/InputActions.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/test/Paths.h"
#include "engine/test/TestApp.h"
#include "engine/text/Typewriter.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Pointer.h"

#include <cstdlib>
#include <filesystem>

namespace engine {
namespace {

namespace fs = std::filesystem;

struct Draggable : Component, PointerHandler {
    void onDrag(const PointerEvent& event) override {
        // The pointer speaks in screen coordinates, so the main camera has to turn them into a
        // place in the world.
        transform().setPosition(Camera::main()->screenToPlane(event.position));
    }
};
struct Lamp : Component {
    float light = 0;
    void SetLight(float value) {
        light = value;
        // Fades from a dim grey-blue at 0 to the default colour at 1; a SpriteRenderer must sit on
        // the same object.
        get<SpriteRenderer>()->setColor(lerp(Color{0.4f, 0.4f, 0.5f}, Color{}, value));
    }
    static constexpr auto kMethods = std::tuple{method("SetLight", &Lamp::SetLight)};
};
struct Host : Component {
    Ref<Typewriter> typewriter;
    void Greet(std::string line) {
        typewriter->setText(line);
        typewriter->start(true);
    }
    static constexpr auto kFields = fields<&Host::typewriter>();
    static constexpr auto kMethods = std::tuple{method("Greet", &Host::Greet)};
};

// A table with a glass to drag, a swinging lamp, a slider, a button and a line that writes itself, seen by two cameras.
struct DemonstrationTest : TestApp {
    void SetUp() override {
        registerTypes<Draggable, Lamp, Host>();
        const std::string tools = sourcePath("tools/bake_art.sh"), list = contentDir() + "/pictures.txt";
        // Comes first, because the loop below reads the copied drawings and puts each baked
        // picture beside its source.
        fs::copy(sourcePath("tests/engine/demo/content"), contentDir(), fs::copy_options::recursive);
        std::string pictures;
        for (auto& drawing : fs::directory_iterator(contentDir() + "/art")) {
            const fs::path file = drawing.path();
            pictures += "art/" + file.filename().string() + "\n";
            call("sh " + tools + " bake " + file.string() + " " + fs::path(file).replace_extension(".png").string());
        }
        // The sizes command takes this list as an argument, so it must be written before that
        // call.
        write("pictures.txt", pictures);
        call("sh " + tools + " sizes " + contentDir() + " " + list + " " + contentDir() + "/art-sizes.json");
    }
    // Returns void because ASSERT_EQ leaves the function with a plain return.
    static void call(const std::string& command) { ASSERT_EQ(std::system(command.c_str()), 0) << command; }

    void playEvening() {
        InputList inputs = InputList::read(sourcePath("tests/engine/demo/evening.txt"));
        Assets::get<InputActions>("config/input.json")->map("Ui").enable();
        const fs::path back = fs::current_path();
        // Pictures are saved under relative names, so they land in the content folder; the old
        // directory is restored afterwards.
        fs::current_path(contentDir());
        // Time advances by a sixtieth of a second per turn, whatever the clock says, so the inputs
        // fall on the same turns in every run.
        for (float time = 0; !inputs.done(); time += 1 / 60.0f) {
            inputs.feed(time);
            frames();
        }
        savePicture("end.png");
        fs::current_path(back);
        // The variable holds a prefix: "out/a" gives "out/a-middle.png" and "out/a-end.png".
        if (const char* keep = std::getenv("QUODDLE_KEEP_PICTURES"))
            for (const char* name : {"middle", "end"})
                fs::copy_file(contentDir() + "/" + name + ".png", std::string(keep) + "-" + name + ".png",
                              fs::copy_options::overwrite_existing);
    }

    void expectTheEveningWentWell() {
        // Compared in pixels of the 1280 by 720 picture, with two pixels of leeway.
        const Vec3 glass = findByName("Glass")->transform().position(), shown = Camera::main()->worldToScreen(glass);
        EXPECT_NEAR(shown.x, 1200, 2);
        EXPECT_NEAR(shown.y, 450, 2);
        EXPECT_GT(findByName("Lamp")->get<Lamp>()->light, 0.7f);
        EXPECT_EQ(findByName("Line")->get<Label>()->text(), "Good evening. The fire is warm.");
        EXPECT_FALSE(findByName("Line")->get<Typewriter>()->isShowing());
        EXPECT_NE(findByName("Wall lamp")->transform().localEuler().z, 0);
    }
};

TEST_F(DemonstrationTest, PlaysWithoutAWindow) {
    boot({}, {.content = contentDir(), .size = {1280, 720}});
    playEvening();
    expectTheEveningWentWell();
}

TEST_F(DemonstrationTest, PlaysTheSameInAWindow) {
    // Without a display SDL's dummy driver stands in, and must be chosen before the start.
    if (!std::getenv("DISPLAY")) setenv("SDL_VIDEODRIVER", "dummy", 1);
    // A fixed seed keeps chance from changing the outcome.
    App::start({.content = contentDir(), .dataDir = dataDir(), .sound = false, .size = {1280, 720}, .seed = 1}, {});
    playEvening();
    expectTheEveningWentWell();
}

}
}
