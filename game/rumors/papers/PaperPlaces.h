#pragma once

#include "engine/ui/Selectable.h"

#include <vector>

// How pieces of paper lie on a board so that the player can read and take each of them. A place is a paper's middle.

// The later ones give way to those before them, of which the first `settled` stay. No paper covers another while there
// is room, and none covers the middle of another. When that can't be, all are laid out in rows.
void MakeRoom(std::vector<engine::Vec2>& places, const engine::Bounds& area, size_t settled = 0);

// The paper next to one of them, or -1. From each of them the four directions lead to every other.
int NextPaper(const std::vector<engine::Vec2>& places, int from, engine::Direction direction);
