#pragma once

#include "engine/core/Math.h"
#include "engine/core/Scene.h"
#include "engine/time/Event.h"

#include <functional>
#include <memory>
#include <string>

namespace engine {

struct AppConfig {
    std::string content = "content";
    std::string dataDir; // empty: the per-user data folder
    bool window = true, sound = true;
    Vec2i size{1920, 1080};
    uint64_t seed = 0;        // 0: a different run every time
    std::string projectScene; // empty: the one project.json names
};

// What the game hangs its whole state on. `stop` cancels what is running and silences it.
struct GameRoot {
    virtual ~GameRoot() = default;
    virtual void stop() = 0;
};
using Compose = std::function<std::shared_ptr<GameRoot>(Scene& project)>;

namespace App {
void start(const AppConfig& config, Compose compose);
void step(float seconds);
void loop(const std::function<void(float seconds)>& beforeFrame = {}); // steps in real time until quit
int shutDown();                                                        // gives the exit code

void quit(int code = 0);
bool quitRequested();
void restart();                                     // back to the very start, at frame end
void keepUntilFrameEnd(std::shared_ptr<void> kept); // for objects that may be on the call stack
bool headless();
const std::string& version();
Event<>& quitting(); // the last chance to save
}

}
