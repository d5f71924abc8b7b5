/*
 * The surface of the drink is simulated as a row of columns joined by springs, and the mesh is
 * rebuilt from it on each frame that takes time. Disturb() and movement of the glass change the
 * columns' speeds, moveSurface() turns these into wave heights, and surface() adds them to a level
 * plane fitted into the leaning glass. buildMesh() then colours the body by portion and lays a
 * lighter strip on top.
 */
#include "game/mixing/table/Liquid.h"

#include "engine/time/Timers.h"
#include "game/mixing/MixingConfig.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace {

constexpr float kTension = 700, kStiffness = 60, kDamping = 2.4f; // of the surface
constexpr float kHighestWave = 0.16f;

float smooth(float t) {
    t = std::clamp(t, 0.0f, 1.0f);
    return t * t * (3 - 2 * t);
}

}

// Waves and the slope of a leaning glass are left out. Half full gives -0.08 in local height,
// midway between bottom_ and top_.
float Liquid::SurfaceHeight() const { return transform().toWorld({0, bottom_ + level_ * (top_ - bottom_), 0}).y; }

// Compares the outermost columns, so a ripple in the middle doesn't count.
float Liquid::Sway() const { return std::min(1.0f, std::abs(waves_.front() - waves_.back()) / kHighestWave); }

void Liquid::Disturb(float worldX, float strength) {
    const float x = (worldX - transform().position().x) / halfWidth_;
    for (int i = 0; i < kColumns; ++i) {
        // The push fades quickly: a sixth of the half width away, about 37% of it is left.
        const float distance = (across(i) - x) * 6;
        waveSpeeds_[size_t(i)] -= strength * std::exp(-distance * distance);
    }
}

void Liquid::update() {
    // A frame without time would divide by zero in moveSurface().
    if (Time::delta() <= 0) return;
    moveSurface(Time::delta());
    buildMesh();
}

void Liquid::moveSurface(float seconds) {
    const float x = transform().position().x, speed = (x - lastX_) / seconds;
    // Depends on the change of speed, so steady motion makes no waves. The limit keeps a sudden
    // jump in position to a push of 1.2 at the walls.
    const float pull = 0.12f * std::clamp(speed - lastSpeed_, -10.0f, 10.0f); // it is left behind at first
    lastX_ = x;
    lastSpeed_ = speed;
    for (int i = 0; i < kColumns; ++i) waveSpeeds_[size_t(i)] -= pull * across(i);

    // Stiff springs need short steps. A frame of 1/60 s gets 3 steps of about 5.6 ms; beyond 0.128
    // s the count stays at 16 and the steps grow.
    const int steps = std::clamp(int(std::ceil(seconds / 0.008f)), 1, 16);
    const float step = seconds / float(steps);
    for (int n = 0; n < steps; ++n) {
        for (size_t i = 0; i < kColumns; ++i) {
            // At a wall the column stands in for its missing neighbour, so nothing pulls from
            // outside.
            const float here = waves_[i], left = waves_[i ? i - 1 : 0],
                        right = waves_[std::min<size_t>(i + 1, kColumns - 1)];
            waveSpeeds_[i] +=
                ((left + right - 2 * here) * kTension - here * kStiffness - waveSpeeds_[i] * kDamping) * step;
        }
        // A loop of its own, so that the speeds above are all worked out from heights of the same
        // moment.
        for (size_t i = 0; i < kColumns; ++i)
            waves_[i] = std::clamp(waves_[i] + waveSpeeds_[i] * step, -kHighestWave, kHighestWave);
    }
    const float mean = std::accumulate(waves_.begin(), waves_.end(), 0.0f) / kColumns; // nothing is gained or lost
    for (float& wave : waves_) wave -= mean;
}

std::array<float, Liquid::kColumns> Liquid::surface() const {
    const float depth = level_ * (top_ - bottom_), highest = rim_ - bottom_;
    // Brings 350 degrees to -10, so that the limit below acts on the true lean. Near 90 the
    // tangent would grow without bound.
    const float angle = std::remainder(transform().euler().z, 360.0f);
    const float slope = -std::tan(std::clamp(angle, -85.0f, 85.0f) / kDegrees) * halfWidth_;

    // How high a level surface lies in the leaning glass, so that there is as much below it as before.
    float low = -std::abs(slope), high = highest + std::abs(slope);
    // Halves the range until the mean depth matches; clamping at bottom and rim rules out a direct
    // formula. Upright, 14 rounds narrow 2.66 to about 0.0002.
    for (int n = 0; n < 14; ++n) {
        const float middle = (low + high) / 2;
        float sum = 0;
        for (int i = 0; i < kColumns; ++i) sum += std::clamp(middle + slope * across(i), 0.0f, highest);
        (sum / kColumns < depth ? low : high) = middle;
    }
    std::array<float, kColumns> heights;
    const float room = std::min(1.0f, depth * 3); // a puddle makes no waves
    for (int i = 0; i < kColumns; ++i)
        heights[size_t(i)] = std::clamp(low + slope * across(i) + waves_[size_t(i)] * room, 0.0f, highest);
    return heights;
}

Color Liquid::colourAt(float level) const {
    if (layers_.empty()) return {0, 0, 0, 0};
    // The shift by half puts whole numbers at the middle of a portion. With 4 portions, level 0.5
    // gives 1.5, an even blend of layers 1 and 2 counted from 0.
    const float place = level * float(MixingConfig::instance().PortionsPerDrink) - 0.5f;
    const float below = std::floor(place);
    const auto layer = [this](float number) {
        return layers_[size_t(std::clamp(number, 0.0f, float(layers_.size() - 1)))];
    };
    // Blends over the middle half between two centres, leaving pure colour around each.
    return lerp(layer(below), layer(below + 1), smooth((place - below - 0.25f) * 2));
}

void Liquid::buildMesh() {
    Mesh& mesh = this->mesh();
    mesh.clear();
    // The mesh is already cleared here, so an empty glass shows no drink.
    if (level_ <= 0.001f) return;

    // Must be called right after its vertices are added, as it counts back from the end.
    const auto addStrip = [&mesh](int rows, int columns) { // of the vertices that were added last
        const int first = int(mesh.vertices.size()) - rows * columns;
        for (int row = 0; row + 1 < rows; ++row)
            for (int i = 0; i + 1 < columns; ++i) {
                const int a = first + row * columns + i, b = a + columns;
                mesh.triangles.insert(mesh.triangles.end(), {a, b, b + 1, a, b + 1, a + 1});
            }
    };
    const auto heights = surface();
    const auto roundness = [](int column) { return std::sqrt(std::max(0.0f, 1 - across(column) * across(column))); };
    for (int row = 0; row < kRows; ++row) {
        const float part = float(row) / (kRows - 1);
        // Colour follows the share of the level, not the height, so the layers slant along with
        // the surface.
        const Color colour = colourAt(part * level_);
        for (int i = 0; i < kColumns; ++i) {
            const float front = -0.07f * roundness(i); // the near side of a round glass
            const float shade = 0.78f + 0.22f * roundness(i);
            mesh.vertices.push_back({across(i) * halfWidth_, bottom_ + part * heights[size_t(i)] + front});
            mesh.colors.push_back({colour.r * shade, colour.g * shade, colour.b * shade, 0.93f});
        }
    }
    addStrip(kRows, kColumns);

    const Color light = lerp(SurfaceColour(), {1, 0.97f, 0.88f, 1}, 0.32f);
    // The first row meets the lowered front edge of the body; the last fades out just above the
    // far edge.
    const struct {
        float side, above, alpha;
    } rows[] = {{-0.07f, 0, 1}, {0.07f, 0, 1}, {0.07f, 0.015f, 0}}; // the far edge is soft
    for (const auto& row : rows)
        for (int i = 0; i < kColumns; ++i) {
            // At a depth of 0.035 the strip has half its width, and at 0 it closes up.
            const float depth = heights[size_t(i)], share = std::min(1.0f, depth / 0.07f); // none where it is dry
            const float height = depth + (row.side * roundness(i) + row.above) * share;
            mesh.vertices.push_back({across(i) * halfWidth_, bottom_ + height});
            mesh.colors.push_back({light.r, light.g, light.b, row.alpha});
        }
    addStrip(3, kColumns);
}
