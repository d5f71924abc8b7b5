#include "engine/core/Random.h"

#include <random>

namespace engine::Random {

namespace {
std::mt19937_64 generator{std::random_device{}()};
}

// The standard distributions differ between libraries; these give the same run everywhere.
void seed(uint64_t value) { generator.seed(value); }

uint64_t bits() { return generator(); }

float value() { return float(double(generator() >> 11) / double((1ull << 53) - 1)); }

int range(int low, int high) {
    if (high <= low) return low;
    const uint64_t count = uint64_t(int64_t(high) - low);
    return int(low + int64_t(generator() % count));
}

float range(float low, float high) { return lerp(low, high, value()); }

Vec3 insideUnitSphere() {
    for (;;) {
        const Vec3 point{range(-1.0f, 1.0f), range(-1.0f, 1.0f), range(-1.0f, 1.0f)};
        if (point.length() <= 1) return point;
    }
}

}
