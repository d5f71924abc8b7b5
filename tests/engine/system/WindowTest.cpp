/*
 * Tests the logical screen size and how a window is remembered from one opening to the next, in
 * three settings. ScreenTest runs without a window, WindowTest uses SDL's dummy driver, and
 * DesktopTest starts an X server and a window manager of its own, because only a real manager adds
 * frames that shift a window. Closing and opening the window stands for a restart of the game. The
 * video driver and the data folder must be set before a window opens, and the window must be
 * closed before they are taken away.
 */
#include "engine/input/InputEvents.h"
#include "engine/system/Files.h"
#include "engine/system/Prefs.h"
#include "engine/system/Screen.h"
#include "engine/test/TestApp.h"
#include "engine/time/Timers.h"

#include <SDL.h>

#include <csignal>
#include <cstdlib>
#include <fcntl.h>
#include <filesystem>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace engine {

namespace {

struct ScreenTest : TestApp {};

TEST_F(ScreenTest, AlwaysHoldsTheSameSpaceInLogicalPixels) {
    boot();
    // The logical space grows beyond 1920 x 1080 in one direction to fit the window's shape. 1280
    // x 800 is narrower than 16:9, so the width stays 1920 and the height becomes 1920 * 800 /
    // 1280 = 1200. 3440 x 1440 is wider, so the height stays 1080 and the width becomes 1080 *
    // 3440 / 1440 = 2580. The bottom edge has y = 0, as logical y points up while window y points
    // down.
    struct {
        Vec2i window;
        int width, height;
        Vec2 corner; // the window's bottom right
    } const cases[] = {
        {{1920, 1080}, 1920, 1080, {1920, 0}},
        {{1280, 800}, 1920, 1200, {1920, 0}},
        {{3440, 1440}, 2580, 1080, {2580, 0}},
        {{100, 400}, 1920, 7680, {1920, 0}},
    };
    for (const auto& each : cases) {
        detail::setScreenSize(each.window);
        EXPECT_EQ(Vec2i(Screen::width(), Screen::height()), Vec2i(each.width, each.height));
        const Vec2 corner = detail::windowToLogical({float(each.window.x), float(each.window.y)});
        EXPECT_LT((corner - each.corner).length(), 0.01f);
    }
    // An empty size is ignored, so the 100 x 400 of the last case stays.
    detail::setScreenSize({0, 0}); // a minimised window
    EXPECT_EQ(Window::size(), Vec2i(100, 400));
}

TEST_F(ScreenTest, HeadlessHasOneDisplayAndOneResolution) {
    boot();
    EXPECT_EQ(Window::displays().size(), 1u);
    EXPECT_EQ(Window::resolutions().size(), 1u);
    bool moved = false;
    // Even a move with nothing to do reports its end in a later frame, not within the call.
    const auto whenMoved = Window::moveTo(Window::display(), {}).onDone([&](auto&) { moved = true; });
    EXPECT_FALSE(moved);
    frames(2);
    EXPECT_TRUE(moved);
}

// A window of a video driver that shows nothing.
struct WindowTest : ScreenTest {
    WindowTest() {
        setenv("SDL_VIDEODRIVER", "dummy", 1);
        Files::setDataDir(dataDir());
    }
    ~WindowTest() override {
        detail::closeWindow();
        unsetenv("SDL_VIDEODRIVER");
    }
    // The size asked for is the same each time, so any other size found afterwards comes from what
    // was remembered.
    static void reopen() {
        detail::closeWindow();
        detail::openWindow("Test", {1920, 1080});
    }
};

TEST_F(WindowTest, ComesBackAsItWasLeft) {
    reopen();
    Window::setResolution(900, 500, WindowMode::Windowed);
    Window::moveTo(Window::display(), {30, 40});
    reopen();
    EXPECT_EQ(Window::size(), Vec2i(900, 500));
    EXPECT_EQ(Window::position(), Vec2i(30, 40));

    Window::setResolution(900, 500, WindowMode::Borderless);
    reopen();
    EXPECT_EQ(Window::mode(), WindowMode::Borderless);
    Window::setResolution(800, 600, WindowMode::Windowed);
    EXPECT_EQ(Window::size(), Vec2i(800, 600));

    // From here on changes apply but are not remembered, so the window comes back windowed at 800
    // x 600, as it was before this line.
    Window::setLasting(false); // the player may see nothing now
    Window::setResolution(900, 500, WindowMode::Borderless);
    reopen();
    EXPECT_EQ(Window::mode(), WindowMode::Windowed);
    EXPECT_EQ(Window::size(), Vec2i(800, 600));
}

TEST_F(WindowTest, AFullScreenMadeByTheWindowManagerComesBackAsOne) {
    reopen();
    Window::setResolution(900, 500, WindowMode::Windowed);
    // The window is resized through SDL, past the Window functions. That it now covers the display
    // from its corner is enough to be taken for Borderless once the events are pumped.
    const DisplayInfo display = Window::display();
    SDL_SetWindowSize(detail::window(), display.width, display.height); // all that the game is told of it
    SDL_SetWindowPosition(detail::window(), 0, 0);
    detail::pumpEvents();
    EXPECT_EQ(Window::mode(), WindowMode::Borderless);
    reopen();
    EXPECT_EQ(Window::mode(), WindowMode::Borderless);
    Window::setResolution(900, 500, WindowMode::Windowed);
    EXPECT_EQ(Window::size(), Vec2i(900, 500));
}

TEST_F(WindowTest, WhileItOpensTheFirstWaitHasBegun) {
    bool isOver = false;
    Subscription wait;
    // The wait of 20 ms begins during the start, which then sleeps for 30 ms. The single frame
    // that follows must find it over, so the time spent starting has to count.
    const auto begin = [&](Scene&) {
        wait = after(0.02f, [&] { isOver = true; });
        std::this_thread::sleep_for(std::chrono::milliseconds(30));
        return nullptr;
    };
    App::start({.content = contentDir(), .dataDir = dataDir(), .sound = false}, begin);
    App::loop([](float) { App::quit(); }); // after one frame
    EXPECT_TRUE(isOver);
}

TEST_F(WindowTest, OpensWhateverWasStored) {
    // The memories are empty, cut off, of the wrong type, with an unknown mode or no size, and
    // last a well-formed one that lies far outside on a display that is gone. A usable window must
    // come of each.
    for (const char* memory :
         {"", "{", "[]", R"({"mode": 7})", R"({"mode": "x", "size": [0, 0]})",
          R"({"mode":3,"size":[700,500],"fullSize":[1,1],"position":[9000,9000],"display":["gone",5000,0,10,10]})"}) {
        Prefs::setString("window", memory);
        detail::openWindow("Test", {1920, 1080});
        const Vec2i at = Window::position(), size = Window::size();
        EXPECT_GT(size.x, 0) << memory;
        EXPECT_LT(at.x, Window::display().width) << memory;
        detail::closeWindow();
    }
}

// A desktop of its own, whose window manager puts frames around windows.
struct DesktopTest : ScreenTest {
    void SetUp() override {
        if (std::system("command -v Xvfb openbox >/dev/null") != 0) GTEST_SKIP() << "needs xvfb and openbox";
        alarm(250); // whatever the desktop fails to answer, this test ends
        // Both programs report through this one pipe: the X server writes the number of the
        // display it chose, then the manager's startup command writes "ready".
        int ends[2];
        ASSERT_EQ(pipe(ends), 0);
        launch({"Xvfb", "-displayfd", std::to_string(ends[1]), "-screen", "0", "2200x1300x24"});
        setenv("DISPLAY", (":" + readLine(ends[0])).c_str(), 1);
        // A window opened while the manager starts may never be shown, and the library would wait for it.
        const std::string pipeFile = "/proc/" + std::to_string(getpid()) + "/fd/" + std::to_string(ends[1]);
        launch({"openbox", "--startup", "sh -c 'echo ready >" + pipeFile + "'"});
        ASSERT_EQ(readLine(ends[0]), "ready");
        for (int end : ends) close(end);
        setenv("SDL_VIDEODRIVER", "x11", 1);
        Files::setDataDir(dataDir());
    }
    // The window and the devices go first, while their X server still runs. The programs are then
    // killed in reverse order of their start, the manager before the server, and waited for so
    // that none is left as a zombie.
    ~DesktopTest() override {
        detail::closeWindow();
        detail::closeDevices(); // which have kept what the window told
        unsetenv("SDL_VIDEODRIVER");
        display ? setenv("DISPLAY", display->c_str(), 1) : unsetenv("DISPLAY");
        for (pid_t program : programs) {
            kill(program, SIGKILL);
            waitpid(program, nullptr, 0);
        }
        alarm(0);
    }
    // It ends with the test, however that ends.
    void launch(const std::vector<std::string>& command) {
        // execvp wants a list of pointers ended by a null. They point into `command`, which stays
        // alive in the child until the program replaces it.
        std::vector<char*> words;
        for (const std::string& word : command) words.push_back(const_cast<char*>(word.c_str()));
        words.push_back(nullptr);
        // The parent notes the child and returns here; what follows runs in the child alone.
        if (const pid_t program = fork()) return void(programs.insert(programs.begin(), program));
        // The kernel kills the child when its parent dies, which also covers an end by alarm(),
        // where no destructor runs.
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        const int nowhere = ::open("/dev/null", O_RDWR);
        for (int stream : {0, 1, 2}) dup2(nowhere, stream);
        execvp(words[0], words.data());
        // Reached only if the program could not be started. _exit skips the exit handlers and
        // static destructors copied from the parent.
        _exit(127);
    }
    static std::string readLine(int from) {
        std::string line;
        // One byte at a time, so nothing after the line break is taken from the next reader. A
        // closed pipe ends the line as well.
        for (char letter; read(from, &letter, 1) == 1 && letter != '\n';) line += letter;
        return line;
    }
    // The frame comes some time after the window.
    static void open() {
        detail::openWindow("Test", {1920, 1080});
        int top = 0;
        // A top border of zero means that the manager has not put its frame on yet. Events must be
        // pumped meanwhile, or the news of it would not arrive.
        while (SDL_GetWindowBordersSize(detail::window(), &top, nullptr, nullptr, nullptr) != 0 || top == 0) {
            detail::pumpEvents();
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
    }
    std::vector<pid_t> programs; // the last one first
    const std::optional<std::string> display =
        std::getenv("DISPLAY") ? std::optional(std::getenv("DISPLAY")) : std::nullopt;
};

TEST_F(DesktopTest, AWindowOpensWhereItWasClosed) {
    open();
    Window::setResolution(700, 500, WindowMode::Windowed);
    Window::moveTo(Window::display(), {200, 150});
    // Several rounds, because a position mistaken by the width of the frame would move the window
    // a little at each start.
    for (int start = 0; start < 3; ++start) {
        detail::pumpEvents();
        const Vec2i closedAt = Window::position();
        // Two positions of zero would be equal without proving anything.
        EXPECT_NE(closedAt, Vec2i());
        detail::closeWindow();
        open();
        EXPECT_EQ(Window::position(), closedAt) << "start " << start;
        EXPECT_EQ(Window::size(), Vec2i(700, 500));
    }
}

}

}
