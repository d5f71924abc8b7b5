#pragma once

#include "engine/assets/Load.h"
#include "engine/core/Math.h"

#include <string>
#include <vector>

struct SDL_Window;

namespace engine {

// The game's one coordinate system: logical pixels from the bottom left. It always holds 1920 x 1080 and is larger in
// one direction when the window's shape differs.
namespace Screen {
int width();
int height();
Vec2 size();
}

struct DisplayInfo {
    std::string name;
    int x = 0, y = 0, width = 0, height = 0;
    auto operator<=>(const DisplayInfo&) const = default;
};
enum class WindowMode { Exclusive = 0, Borderless = 1, Maximized = 2, Windowed = 3 };

// The real window, in real pixels: only the display settings need it. Size, mode and place are remembered.
namespace Window {
std::vector<Vec2i> resolutions();
Vec2i size();
WindowMode mode();
void setResolution(int width, int height, WindowMode mode);
void setLasting(bool lasting); // whether the next start finds the window as it is now
std::vector<DisplayInfo> displays();
DisplayInfo display();
Vec2i position();
Load<void> moveTo(const DisplayInfo& display, Vec2i position);
bool vSync();
void setVSync(bool on);
}

namespace detail {
void openWindow(const std::string& title, Vec2i size); // restores what was remembered
void setWindowIcon(const std::string& picture);        // in the content
void openHeadless(Vec2i size);
void showMessage(const std::string& title, const std::string& text); // in a window of its own, until it is closed
void closeWindow();
void setScreenSize(Vec2i window);  // tests
Vec2 windowToLogical(Vec2 pixels); // from the window's top left
void pumpEvents();    // called by the input phase; window events stay here, the others go to handleInputEvent
SDL_Window* window(); // null when headless
bool windowVisible();
Vec2i screenPixels();
float screenScale(); // real pixels for each logical one
}

}
