/*
 * Runs the engine inside a test, in a temporary folder of its own and in steps of frameSeconds
 * instead of real time. Each input helper feeds one change and then runs a frame, so the game has
 * seen it when the call returns. Logged errors are gathered by a listener and compared with the
 * expected ones in TearDown.
 */
#include "engine/test/TestApp.h"

#include "engine/core/InputList.h"
#include "engine/core/Log.h"
#include "engine/render/Renderer.h"
#include "engine/system/Files.h"

#include <cstdlib>
#include <filesystem>

namespace engine {

TestApp::TestApp() {
    // mkdtemp replaces the X letters in this very buffer, so the folder's name is read from it
    // only afterwards.
    std::string pattern = (std::filesystem::temp_directory_path() / "quoddle-test-XXXXXX").string();
    if (!mkdtemp(pattern.data())) throw InvalidOperation("no temporary folder");
    folder_ = pattern;
    std::filesystem::create_directories(contentDir());
    Log::setListener([this](Log::Level level, const std::string& message) {
        if (level == Log::Level::Error) errors_.push_back(message);
    });
}

TestApp::~TestApp() {
    // The listener holds this object and must go before its members do.
    Log::setListener({});
    // With an error code the removal does not throw, which a destructor must not do.
    std::error_code ignored;
    std::filesystem::remove_all(folder_, ignored);
}

void TestApp::boot(Compose compose) { boot(std::move(compose), AppConfig{.content = contentDir()}); }

void TestApp::boot(Compose compose, AppConfig config) {
    // Switched off whatever the test's own config says.
    config.window = config.sound = false;
    if (config.dataDir.empty()) config.dataDir = dataDir();
    // A fixed seed makes runs repeat.
    if (!config.seed) config.seed = 1;
    App::start(config, std::move(compose));
}

void TestApp::write(std::string_view file, std::string_view text) {
    Files::write(Files::combine({contentDir(), file}), text);
}

void TestApp::TearDown() {
    // Comes before the comparison, so errors logged while shutting down count too.
    App::shutDown();
    for (const std::string& error : errors_) {
        const bool wanted = std::ranges::any_of(
            expected_, [&](const std::string& part) { return error.find(part) != std::string::npos; });
        if (!wanted) ADD_FAILURE() << "logged: " << error;
    }
    // The other direction: an expected error that never came fails as well. Parts are matched
    // anywhere in the message, and one part may cover several errors.
    for (const std::string& part : expected_) {
        const bool seen = std::ranges::any_of(
            errors_, [&](const std::string& error) { return error.find(part) != std::string::npos; });
        if (!seen) ADD_FAILURE() << "no error says \"" << part << "\"";
    }
}

void TestApp::expectError(std::string_view part) { expected_.emplace_back(part); }

void TestApp::frames(int count) {
    for (int i = 0; i < count; ++i) App::step(frameSeconds);
}
// Rounds up to whole frames, less a little for inexact division: 30.0005 frames become 30, but
// 30.5 become 31.
void TestApp::run(float seconds) { frames(int(std::ceil(seconds / frameSeconds - 0.001f))); }

bool TestApp::until(std::function<bool()> reached, float maxSeconds) {
    // Asks before the first frame, so what already holds costs no time.
    for (float waited = 0; !reached(); waited += frameSeconds) {
        if (waited >= maxSeconds) return false;
        frames();
    }
    return true;
}

void TestApp::press(std::string_view control) {
    Input::feedButton(control, true);
    frames();
}
void TestApp::release(std::string_view control) {
    Input::feedButton(control, false);
    frames();
}
void TestApp::tap(std::string_view control) {
    press(control);
    release(control);
}
void TestApp::pointAt(Vec2 screen) {
    Input::feedPointer(screen);
    frames();
}
void TestApp::click(GameObject& object) {
    pointAt(InputList::placeOnScreen(object));
    tap("mouse/left");
}
void TestApp::drag(GameObject& object, Vec2 to, float seconds) {
    const Vec2 from = InputList::placeOnScreen(object);
    pointAt(from);
    press("mouse/left");
    // At least two steps, so that even the shortest drag has a point on the way: half way, then
    // the end.
    const int steps = std::max(2, int(seconds / frameSeconds));
    for (int i = 1; i <= steps; ++i) pointAt(lerp(from, to, float(i) / float(steps)));
    release("mouse/left");
}
void TestApp::typeText(std::string_view utf8) {
    Input::feedText(utf8);
    frames();
}
void TestApp::plugPad(PadKind kind) {
    Input::plugPad(kind);
    frames();
}
void TestApp::unplugPad() {
    Input::unplugPad();
    frames();
}
void TestApp::play(std::string_view inputs, float secondsAfter) {
    InputList list(inputs, "inputs");
    // Inputs due at a time are fed before the frame that belongs to it.
    for (float time = 0; !list.done(); time += frameSeconds) {
        list.feed(time);
        frames();
    }
    run(secondsAfter);
}
void TestApp::screenshot(const std::string& png) { savePicture(png); }

}
