#pragma once

#include "engine/core/Math.h"

#include <string_view>

namespace engine {

enum class KeyCode : int {}; // 97 = A, 275 = right arrow, 323 = first mouse button
enum class Axis { Horizontal, Vertical, MouseX, MouseY, Scroll };

// Polls the state of this frame without action maps.
namespace Keys {
bool anyDown();
bool down(KeyCode key);
bool up(KeyCode key);
bool held(KeyCode key);
bool buttonDown(std::string_view action);
Vec2 pointer();
float axis(Axis axis);
bool mouseDown(int button);
bool mouseUp(int button);
bool mouseHeld(int button);
}

}
