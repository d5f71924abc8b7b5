#include "engine/assets/Asset.h"
#include "engine/core/App.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/input/InputEvents.h"
#include "engine/render/Target.h"
#include "engine/system/Prefs.h"
#include "engine/system/Screen.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <cstdlib>
#include <optional>

namespace engine {

namespace {

// The window pointer doubles as the sign that there is a window at all; code that can run headless
// tests it first.
struct State {
    SDL_Window* window = nullptr;
    WindowMode mode = WindowMode::Windowed;
    Vec2i windowedSize{1920, 1080}, windowedPlace; // to return to from a full screen; the place is the frame's
    bool vSync = true, visible = true;
    bool lasting = true; // to be remembered
};
// Built on first use, so it does not matter which file's statics are set up first.
State& state() {
    static State state;
    return state;
}

constexpr const char* kMemory = "window";

// The area is filled in beforehand, so a failed query leaves 1920 by 1080 at the origin. SDL may
// answer null for the name, from which no string can be made.
DisplayInfo describe(int index) {
    SDL_Rect area{0, 0, 1920, 1080};
    SDL_GetDisplayBounds(index, &area);
    const char* name = SDL_GetDisplayName(index);
    return {name ? name : "", area.x, area.y, area.w, area.h};
}

// SDL answers below zero on failure; the first display stands in, so the result can be used as an
// index.
int displayIndex() { return std::max(0, SDL_GetWindowDisplayIndex(state().window)); }

// A display that is no longer listed, such as one unplugged since, becomes the first one.
int indexOf(const DisplayInfo& display) {
    const auto all = Window::displays();
    const auto found = std::ranges::find(all, display);
    return found == all.end() ? 0 : int(found - all.begin());
}

Vec2i frameSize() { // of what the window manager adds at the left and the top; it is told some time after opening
    Vec2i size;
    // SDL takes the top before the left, hence y before x.
    SDL_GetWindowBordersSize(state().window, &size.y, &size.x, nullptr, nullptr);
    return size;
}

void remember() {
    if (!state().lasting) return;
    const DisplayInfo display = Window::display();
    // The place is kept relative to the display, so it still fits when the displays are arranged
    // anew: a frame at 2020, 100 on a display that begins at 1920, 0 is stored as 100, 100.
    const Vec2i at = state().windowedPlace - Vec2i{display.x, display.y}, size = state().windowedSize,
                full = Window::size();
    const Json memory{{"mode", int(state().mode)},
                      {"size", {size.x, size.y}},
                      {"fullSize", {full.x, full.y}},
                      {"position", {at.x, at.y}},
                      {"display", {display.name, display.x, display.y, display.width, display.height}}};
    // Saves only a real change, since this runs after every setResolution and at each closing.
    if (Prefs::getString(kMemory) == memory.dump()) return;
    Prefs::setString(kMemory, memory.dump());
    Prefs::save();
}

// SDL's desktop full screen contains this bit too, so the test is true for both kinds.
bool isFullScreen() { return SDL_GetWindowFlags(state().window) & SDL_WINDOW_FULLSCREEN; }

void applyMode(Vec2i size, WindowMode mode) {
    SDL_Window* window = state().window;
    if (state().mode == WindowMode::Borderless && !isFullScreen()) // the window manager's, which only it could undo
        SDL_SetWindowFullscreen(window, SDL_WINDOW_FULLSCREEN_DESKTOP);
    state().mode = mode;
    if (mode == WindowMode::Exclusive) {
        // Zeros leave the pixel format and refresh rate to SDL, which then goes by those of the
        // desktop.
        const SDL_DisplayMode wanted{.format = 0, .w = size.x, .h = size.y, .refresh_rate = 0, .driverdata = nullptr};
        SDL_DisplayMode closest;
        // SDL gives null when no mode is large enough; the window then keeps the display mode it
        // was last given.
        if (SDL_GetClosestDisplayMode(displayIndex(), &wanted, &closest)) SDL_SetWindowDisplayMode(window, &closest);
        SDL_SetWindowFullscreen(window, SDL_WINDOW_FULLSCREEN);
        // Neither this way out nor the one below for the other modes touches windowedSize, so the
        // size to return to outlives them.
        return;
    }
    // Full screen is left before anything else is asked, for maximizing, restoring and resizing
    // are meant for an ordinary window.
    SDL_SetWindowFullscreen(window, mode == WindowMode::Borderless ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    if (mode == WindowMode::Maximized) SDL_MaximizeWindow(window);
    if (mode != WindowMode::Windowed) return;
    // Undoes a maximized or minimized state first, so that the size below goes to a plain window.
    SDL_RestoreWindow(window);
    SDL_SetWindowSize(window, size.x, size.y);
    state().windowedSize = size;
}

// fullSize stands after size because its default reads it; an opening that names no full size uses
// the window's own.
struct Opening {
    WindowMode mode = WindowMode::Windowed;
    Vec2i size, place; // as a window; the place is the frame's
    Vec2i fullSize = size;
};

// A window of 1280 by 720 on a display of 1920 by 1080 goes to 320, 180 from the display's corner.
// One larger than the display gets a negative distance and sticks out evenly.
Vec2i centred(const DisplayInfo& on, Vec2i size) {
    return Vec2i{on.x, on.y} + Vec2i{(on.width - size.x) / 2, (on.height - size.y) / 2};
}

// The first time: a window when the monitor has room for it, else as large as it gets.
Opening firstOpening(Vec2i size) {
    // Filled with the wanted size, so that a failed query counts as enough room.
    SDL_Rect room{0, 0, size.x, size.y};
    SDL_GetDisplayUsableBounds(0, &room);
    const bool fits = size.x <= room.w && size.y <= room.h;
    // This is the size it returns to when it is no longer maximized. With 1920 by 1040 free, a
    // wanted 1920 by 1080 becomes 1440 by 780. It must be settled before the place is worked out
    // from it.
    if (!fits) size = {room.w * 3 / 4, room.h * 3 / 4};
    return {.mode = fits ? WindowMode::Windowed : WindowMode::Maximized,
            .size = size,
            .place = centred(Window::displays().front(), size)};
}

// Empty when there is no record, when it cannot be read or when its numbers make no sense; the
// caller then falls back to firstOpening. Parsing is told not to throw and gives a value that is
// no object, while a missing key or wrong type further in throws and is caught below.
std::optional<Opening> rememberedOpening() {
    const Json memory = Json::parse(Prefs::getString(kMemory), nullptr, false);
    if (!memory.is_object()) return {};
    try {
        auto pair = [&](const char* key) { return Vec2i{memory.at(key).at(0), memory.at(key).at(1)}; };
        const Json& d = memory.at("display");
        const DisplayInfo wanted{d.at(0), d.at(1), d.at(2), d.at(3), d.at(4)};
        const Vec2i size = pair("size"), position = pair("position");
        const int mode = memory.at("mode");
        const auto all = Window::displays();
        Vec2i room; // a window may lie across all monitors
        // Widths and heights are both summed, whatever the arrangement: two displays of 1920 by
        // 1080 allow up to 3840 by 2160.
        for (const DisplayInfo& display : all) room = room + Vec2i{display.width, display.height};
        const bool fits = size.x > 0 && size.y > 0 && size.x <= room.x && size.y <= room.y;
        // The number comes from a stored text, so its range is checked before it is cast to the
        // enum.
        if (!fits || mode < 0 || mode > int(WindowMode::Windowed)) return {};

        // The stored position means something only on the display it was measured from. If that
        // one is gone, the window is centred on the first.
        const bool there = std::ranges::find(all, wanted) != all.end();
        const DisplayInfo& display = there ? wanted : all.front();
        // Some 50 pixels must stay within reach. A window 1280 wide on a display 1920 wide may
        // start between -1230 and 1870, both excluded; its top may lie less than 50 above the
        // edge.
        const bool onMonitor = there && position.x < display.width - 50 && position.y < display.height - 50 &&
                               position.x > 50 - size.x && position.y > -50;
        return Opening{.mode = WindowMode(mode),
                       .size = size,
                       .place = onMonitor ? Vec2i{display.x, display.y} + position : centred(display, size),
                       .fullSize = pair("fullSize")};
    } catch (const Json::exception&) {
        Log::warning("the remembered window is unreadable; starting afresh");
        return {};
    }
}

bool isMinimized() { return SDL_GetWindowFlags(state().window) & SDL_WINDOW_MINIMIZED; }

// A minimized window passes on no size, so the screen keeps its last one.
void followSize() {
    Vec2i size;
    SDL_GetWindowSize(state().window, &size.x, &size.y);
    if (!isMinimized()) detail::setScreenSize(size);
}

// The player may have moved, resized or enlarged it by the window manager's means, full screen included.
void followWindow() {
    State& now = state();
    followSize();
    const uint32_t flags = SDL_GetWindowFlags(now.window);
    // Desktop full screen is two bits, and exclusive has just one of them, hence the comparison
    // under the mask. Exclusive is entered through applyMode alone, so the mode stays as set
    // there.
    if (isMinimized() || (flags & SDL_WINDOW_FULLSCREEN_DESKTOP) == SDL_WINDOW_FULLSCREEN) return;
    const DisplayInfo display = Window::display();
    // Position is relative to the display, so zero is its top left corner. This also catches a
    // full screen made by the window manager, for which SDL sets no flag.
    const bool fills = Window::size() == Vec2i{display.width, display.height} && Window::position() == Vec2i{};
    now.mode = fills                          ? WindowMode::Borderless
               : flags & SDL_WINDOW_MAXIMIZED ? WindowMode::Maximized
                                              : WindowMode::Windowed;
    // Only a plain window updates the size and place to return to; otherwise a maximized one would
    // overwrite them.
    if (now.mode != WindowMode::Windowed) return;
    now.windowedSize = Window::size();
    if (isFullScreen()) return; // the library still believes so and tells no place
    SDL_GetWindowPosition(now.window, &now.windowedPlace.x, &now.windowedPlace.y);
    // SDL tells where the contents begin. Contents at 110, 140 inside a frame of 10 at the left
    // and 40 at the top put the frame at 100, 100.
    now.windowedPlace = now.windowedPlace - frameSize();
}

// Notes only visibility and redrawing. Size, mode and place are read by followWindow once the
// queue is empty.
void handleWindowEvent(const SDL_WindowEvent& event) {
    State& now = state();
    switch (event.event) {
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN:
        now.visible = false;
        break;
    case SDL_WINDOWEVENT_MAXIMIZED:
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_SHOWN:
        now.visible = true;
        break;
    case SDL_WINDOWEVENT_EXPOSED:
        detail::redrawAll();
        break;
    default:
        break;
    }
}

// The display's own library ends the program at once, in the middle of a frame and with all threads running. The run is
// brought to its end first, without the window, which can no longer be spoken to.
int onDisplayLost(void*) {
    // The pointer is cleared before shutting down, so closeWindow and pumpEvents return at once
    // instead of calling the lost display. A second call finds null and goes straight to the exit.
    if (std::exchange(state().window, nullptr)) {
        Log::warning("the display is gone");
        App::quit();
        App::shutDown();
    }
    // Leaves without running destructors or exit handlers, which might still reach for the
    // display. Returning is no way out either, since Xlib then ends the process itself.
    std::_Exit(0);
}

// Needs the video subsystem running, as the driver is known only then. The library is looked up at
// run time, so the program need not be linked against it, and it is never unloaded, so the handler
// stays in place.
void outliveDisplay() {
    if (SDL_GetCurrentVideoDriver() != std::string_view("x11")) return;
    void* library = SDL_LoadObject("libX11.so.6");
    using SetHandler = int (*(*)(int (*)(void*)))(void*);
    if (auto set = reinterpret_cast<SetHandler>(SDL_LoadFunction(library, "XSetIOErrorHandler"))) set(onDisplayLost);
}

}

namespace Window {

// Never empty: without a window or any modes it holds the present size. A size can occur more than
// once, since SDL lists a mode for each refresh rate.
std::vector<Vec2i> resolutions() {
    std::vector<Vec2i> found;
    if (state().window) {
        const int display = displayIndex();
        SDL_DisplayMode mode;
        for (int i = SDL_GetNumDisplayModes(display) - 1; i >= 0; --i) // smallest first
            if (SDL_GetDisplayMode(display, i, &mode) == 0) found.push_back({mode.w, mode.h});
    }
    if (found.empty()) found.push_back(size());
    return found;
}

Vec2i size() { return detail::screenPixels(); }
WindowMode mode() { return state().mode; }

void setResolution(int width, int height, WindowMode mode) {
    if (width < 1 || height < 1) throw ArgumentError("a window needs a size");
    state().mode = mode;
    // Headless, only the screen size changes, and nothing is remembered.
    if (!state().window) return detail::setScreenSize({width, height});
    applyMode({width, height}, mode);
    // Reads back what the window really got, which may differ from what was asked, before it is
    // written down.
    followSize();
    remember();
}

void setLasting(bool lasting) {
    state().lasting = lasting;
    if (state().window) remember();
}

// Never empty, so callers take front() without asking.
std::vector<DisplayInfo> displays() {
    std::vector<DisplayInfo> found;
    const int count = SDL_GetNumVideoDisplays(); // below 0 without a window
    for (int i = 0; i < count; ++i) found.push_back(describe(i));
    if (found.empty()) found.push_back({"Display", 0, 0, 1920, 1080});
    return found;
}

DisplayInfo display() { return state().window ? describe(displayIndex()) : displays().front(); }

Vec2i position() {
    if (!state().window) return {};
    Vec2i at;
    SDL_GetWindowPosition(state().window, &at.x, &at.y);
    const DisplayInfo on = display();
    return {at.x - on.x, at.y - on.y};
}

Load<void> moveTo(const DisplayInfo& display, Vec2i position) {
    if (SDL_Window* window = state().window) {
        // A display that is not listed leads to the first one.
        const DisplayInfo to = displays()[size_t(indexOf(display))];
        const bool fullScreen = SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN;
        const WindowMode mode = state().mode;
        // Taken before full screen is left, since that changes the window's size.
        const Vec2i size = Window::size();
        if (fullScreen) SDL_SetWindowFullscreen(window, 0); // it would stay on its monitor
        SDL_SetWindowPosition(window, to.x + position.x, to.y + position.y);
        if (fullScreen) applyMode(size, mode);
    }
    // The move has been asked for by now; this load brings no object and only gives the caller
    // something to wait for.
    return Load<void>(detail::startLoad([]() -> Object* { return nullptr; }));
}

bool vSync() { return state().vSync; }
void setVSync(bool on) {
    state().vSync = on;
    detail::targetVSync(on);
}

}

namespace detail {

void openWindow(const std::string& title, Vec2i size) {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        throw InvalidOperation(std::string("there is no display to open a window on: ") + SDL_GetError());
    // Without a display the library falls back to a picture nobody sees, and the game would run on unnoticed.
    if (SDL_GetCurrentVideoDriver() == std::string_view("offscreen") && !SDL_getenv("SDL_VIDEODRIVER")) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw InvalidOperation("there is no display to open a window on");
    }
    const bool lasting = size == AppConfig{}.size; // another size is meant for this run only
    // For a run with its own size: a window in the middle of the first display, with the record
    // neither read nor, as lasting is false, written.
    Opening opening{.size = size, .place = centred(Window::displays().front(), size)};
    if (lasting) opening = rememberedOpening().value_or(firstOpening(size));
    outliveDisplay();
    // It is made where it belongs: what it is told later, the window manager may overlook while it puts its frame on.
    SDL_Window* window = SDL_CreateWindow(title.c_str(), opening.place.x, opening.place.y, opening.size.x,
                                          opening.size.y, SDL_WINDOW_RESIZABLE);
    if (!window) throw InvalidOperation(std::string("cannot open a window: ") + SDL_GetError());
    // Replaces the whole state, so what is not named returns to its default. The mode is Windowed,
    // which is how the window was just made, until applyMode changes it.
    state() = {.window = window, .windowedSize = opening.size, .windowedPlace = opening.place, .lasting = lasting};
    SDL_SetWindowMinimumSize(window, 640, 360);
    // Exclusive needs the display's resolution, the others the window's size. A record with size
    // 1280 by 720 and full size 1920 by 1080 opens at the latter, and windowedSize keeps the
    // former.
    if (opening.mode != WindowMode::Windowed)
        applyMode(opening.mode == WindowMode::Exclusive ? opening.fullSize : opening.size, opening.mode);
    openTarget(window);
    // No event has been handled yet, so the size actually granted is fetched here.
    followSize();
}

void setWindowIcon(const std::string& picture) {
    SDL_Surface* icon = Assets::exists(picture) ? IMG_Load(Assets::file(picture).c_str()) : nullptr;
    if (icon) SDL_SetWindowIcon(state().window, icon);
    // SDL keeps its own copy of the icon, and freeing null does nothing, so a missing or
    // unreadable picture needs no case of its own.
    SDL_FreeSurface(icon);
}

// Has no parent window, so it also works before one is open or after it is closed. It returns when
// the box is dismissed.
void showMessage(const std::string& title, const std::string& text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, title.c_str(), text.c_str(), nullptr);
}

void openHeadless(Vec2i size) {
    state() = {};
    setScreenSize(size);
}

// The order matters: the target goes before the window it draws on, and the last size and place
// are read and stored while the window can still be asked. A second call does nothing.
void closeWindow() {
    if (!state().window) return;
    closeTarget();
    followWindow();
    remember();
    SDL_DestroyWindow(state().window);
    state().window = nullptr;
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void pumpEvents() {
    if (!state().window) return;
    SDL_Event event;
    bool changed = false;
    while (SDL_PollEvent(&event)) {
        if (event.type == SDL_QUIT) App::quit();
        if (event.type == SDL_WINDOWEVENT) {
            handleWindowEvent(event.window);
            changed = true;
        }
        // Input gets every event, those about the window and quitting included.
        handleInputEvent(event);
    }
    if (changed) followWindow(); // once all is told: size and state come one after the other
}

SDL_Window* window() { return state().window; }
// Headless counts as not visible.
bool windowVisible() { return state().window && state().visible; }

}

}
