/*
 * Lets the shown amounts glide towards the set ones and rebuilds the chart's mesh as long as one
 * of them moves. Each rebuild lays down faint rings first and the petals after them, and passes
 * the same amounts to a ChartMesh on the object if there is one.
 */
#include "game/mixing/panels/TasteChart.h"

#include "engine/time/Timers.h"
#include "game/mixing/MixingConfig.h"
#include "game/mixing/panels/ChartMesh.h"

#include <algorithm>
#include <cmath>

static constexpr float kMost = 3;

// Called with -1 and 5 as well, for the neighbours of the first and the last taste, so direction()
// has to take numbers one beyond either end.
static Vec3 placeOf(int taste, float distance) { return FanChartMesh::direction(taste) * distance; }

void TasteChart::update() {
    // The share follows the time passed, so the pace does not hang on the frame rate: one step of
    // 0.1 s covers about 63 percent of the way, and so do two of 0.05 s.
    const float share = 1 - std::exp(-10 * Time::delta());
    bool hasChanged = false;
    for (size_t i = 0; i < shown_.size(); ++i) {
        const float value = std::clamp(values_[i], 0.0f, kMost);
        // Near enough counts as there, which ends the rebuilding. The shown values start at -1, so
        // even a chart of zeros is built once.
        if (std::abs(shown_[i] - value) < 0.002f) continue;
        shown_[i] += (value - shown_[i]) * share;
        hasChanged = true;
    }
    if (!hasChanged) return;
    if (auto* shape = get<ChartMesh>()) shape->SetValues(shown_);

    Mesh& mesh = this->mesh();
    mesh = {};
    const auto add = [&mesh](Vec3 place, Color colour) {
        mesh.vertices.push_back(place);
        mesh.colors.push_back(colour);
        return int(mesh.vertices.size()) - 1;
    };
    const float radius = rect().size().y / 2, inner = radius * 0.12f;
    // Zero still has a little length. With a radius of 100, 0 reaches 12, 1.5 reaches 56 and 3
    // reaches 100.
    const auto distance = [&](float value) { return inner + (radius - inner) * value / kMost; };
    for (float ring = 1; ring <= kMost; ++ring) // what there could be
        for (int i = 0; i < 5; ++i) {
            const Color faint{1, 0.9f, 0.7f, 0.22f};
            const int a = add(placeOf(i, distance(ring)), faint), b = add(placeOf(i, distance(ring) - 2), faint);
            const int c = add(placeOf(i + 1, distance(ring)), faint),
                      d = add(placeOf(i + 1, distance(ring) - 2), faint);
            mesh.triangles.insert(mesh.triangles.end(), {a, b, c, b, d, c});
        }
    for (int i = 0; i < 5; ++i) { // a petal for each taste
        const float reach = distance(std::max(0.0f, shown_[size_t(i)]));
        const auto side = [&](int neighbour) {
            // The petal's own direction weighs a little more than the neighbour's, so the facing
            // corners of two petals keep a gap.
            return (placeOf(i, 1) * 1.2f + placeOf(neighbour, 1)).normalized() * (reach * 0.45f);
        };
        const Color colour = MixingConfig::instance().ColourOf(IngredientCategory(i)),
                    light = lerp(colour, {1, 0.96f, 0.85f, 1}, 0.3f);
        const Vec3 above{0, 0, -0.2f * radius}; // the rings, which shows when the chart turns
        const int middle = add(above, light), tip = add(placeOf(i, reach) + above, colour);
        const int left = add(side(i - 1) + above, colour), right = add(side(i + 1) + above, colour);
        mesh.triangles.insert(mesh.triangles.end(), {middle, left, tip, middle, tip, right});
    }
}
