#pragma once

#include "engine/core/Math.h"

#include <cstdint>

namespace engine::Random {

void seed(uint64_t value);
uint64_t bits();
float value();                // 0 to 1, both ends
int range(int low, int high); // without high; low when the range is empty
float range(float low, float high);
Vec3 insideUnitSphere();

}
