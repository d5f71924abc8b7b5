/*
 * Draws the liquid as the part of the bottle's outline that lies below a tilted line. The area
 * filled in the upright bottle is measured once, and for each new angle the height that gives the
 * same area is searched for. The angle is the bottle's tilt plus a swing, driven by sideways
 * movement and pulled back like a spring.
 */
#include "game/mixing/table/BottleLiquid.h"

#include "engine/time/Timers.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float kPull = 5, kStiffness = 170, kDamping = 4.5f; // of the swinging surface, in degrees

// The part of a convex shape that lies below a line across that direction.
std::vector<Vec3> cut(const std::vector<Vec3>& shape, Vec3 up, float height) {
    std::vector<Vec3> left;
    for (size_t i = 0; i < shape.size(); ++i) {
        const Vec3 a = shape[i], b = shape[(i + 1) % shape.size()];
        const float aboveA = dot(a, up) - height, aboveB = dot(b, up) - height;
        // A corner right on the line is kept here and makes no crossing below, so it is not added
        // twice. With a 1 below and b 3 above, the crossing lies at -1 / -4, a quarter of the way
        // from a to b.
        if (aboveA <= 0) left.push_back(a);
        if ((aboveA < 0 && aboveB > 0) || (aboveA > 0 && aboveB < 0))
            left.push_back(lerp(a, b, aboveA / (aboveA - aboveB)));
    }
    return left;
}

// Sums cross products along the edges, which is positive only for corners that run
// counter-clockwise. The outline must therefore go from the bottom up.
float areaOf(const std::vector<std::vector<Vec3>>& shapes) {
    float twice = 0;
    for (const auto& shape : shapes)
        for (size_t i = 0; i < shape.size(); ++i) {
            const Vec3 a = shape[i], b = shape[(i + 1) % shape.size()];
            twice += a.x * b.y - b.x * a.y;
        }
    return twice / 2;
}

}

void BottleLiquid::awake() {
    MeshRenderer::awake();
    amount_ = areaOf(below({0, 1}, surface_));
    lastX_ = transform().position().x;
}

void BottleLiquid::update() {
    // Caps a long frame, which could otherwise throw the spring far off. A time of zero stops
    // below, before swing() divides by it.
    const float seconds = std::min(Time::delta(), 0.05f);
    if (seconds <= 0) return;
    swing(seconds);
    const float angle = transform().euler().z + swing_;
    if (shownAngle_ && std::abs(*shownAngle_ - angle) < 0.05f) return;
    shownAngle_ = angle;
    // The upward direction as seen from the tilted bottle: (0, 1) when upright, (1, 0) at 90
    // degrees.
    buildMesh({std::sin(angle / kDegrees), std::cos(angle / kDegrees)});
}

void BottleLiquid::swing(float seconds) {
    const float x = transform().position().x, speed = (x - lastX_) / seconds;
    // A change of speed is already acceleration times time, so it is not multiplied by seconds.
    // The limit allows a push of 60 degrees per second at most in one frame.
    swingSpeed_ += kPull * std::clamp(speed - lastSpeed_, -12.0f, 12.0f);
    lastX_ = x;
    lastSpeed_ = speed;
    swingSpeed_ -= (swing_ * kStiffness + swingSpeed_ * kDamping) * seconds;
    swing_ = std::clamp(swing_ + swingSpeed_ * seconds, -16.0f, 16.0f);
}

std::vector<BottleLiquid::Shape> BottleLiquid::below(Vec3 up, float height) const {
    std::vector<Shape> shapes;
    for (size_t i = 1; i < outline_.size(); ++i) {
        const Vec2 low = outline_[i - 1], high = outline_[i];
        Shape part = cut({{-low.x, low.y}, {low.x, low.y}, {high.x, high.y}, {-high.x, high.y}}, up, height);
        if (part.size() > 2) shapes.push_back(std::move(part));
    }
    return shapes;
}

void BottleLiquid::buildMesh(Vec3 up) {
    float low = -3, high = 3; // a bottle is no larger
    // The area grows with the height, so halving finds it: fourteen rounds narrow a span of 6 to
    // less than 0.0004.
    for (int n = 0; n < 14; ++n) {
        const float middle = (low + high) / 2;
        (areaOf(below(up, middle)) < amount_ ? low : high) = middle;
    }

    Mesh& mesh = this->mesh();
    mesh.clear();
    const auto add = [&mesh](const Shape& shape, Color colour) {
        const int first = int(mesh.vertices.size());
        for (const Vec3 corner : shape) {
            mesh.vertices.push_back(corner);
            mesh.colors.push_back(colour);
        }
        for (int i = 2; i < int(shape.size()); ++i)
            mesh.triangles.insert(mesh.triangles.end(), {first, first + i - 1, first + i});
    };
    const Color rim = lerp(Colour, {1, 0.95f, 0.81f, 1}, 0.45f);
    for (const Shape& part : below(up, low)) {
        add(part, Colour);
        // With the direction reversed the cut keeps what is above: for a surface at 1, the strip
        // from 0.95 upwards. It is added after the body, as the lighter rim.
        const Shape top = cut(part, -up, 0.05f - low);
        if (top.size() > 2) add(top, rim);
    }
}
