/*
 * Value types for points, rotations, areas, boxes, colours and rays, with the arithmetic that
 * combines them. Operators return new values, and the compound assignments are built on the plain
 * ones. Equality compares floats exactly, without tolerance, so results of different calculations
 * may differ although they look the same. Division does not check for zero.
 */
#pragma once

#include <cmath>
#include <compare>
#include <cstdint>

namespace engine {

struct Vec2 {
    float x = 0, y = 0;
    constexpr Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2 operator*(float f) const { return {x * f, y * f}; }
    constexpr Vec2 operator/(float f) const { return {x / f, y / f}; }
    constexpr Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    constexpr Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    constexpr bool operator==(const Vec2&) const = default;
    float length() const { return std::hypot(x, y); }
};

struct Vec2i {
    int x = 0, y = 0;
    constexpr Vec2i operator+(Vec2i o) const { return {x + o.x, y + o.y}; }
    constexpr Vec2i operator-(Vec2i o) const { return {x - o.x, y - o.y}; }
    // Orders by x first and then by y, so (1, 9) comes before (2, 0); this also lets the type be a
    // key in sorted containers.
    constexpr auto operator<=>(const Vec2i&) const = default;
};

struct Vec3 {
    float x = 0, y = 0, z = 0;
    constexpr Vec3() = default;
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    // Not explicit, so a Vec2 can be passed wherever a Vec3 is expected and lands at z = 0.
    constexpr Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
    constexpr Vec2 xy() const { return {x, y}; }
    constexpr Vec3 operator+(Vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    constexpr Vec3 operator-(Vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr Vec3 operator-() const { return {-x, -y, -z}; }
    constexpr Vec3 operator*(float f) const { return {x * f, y * f, z * f}; }
    constexpr Vec3 operator/(float f) const { return {x / f, y / f, z / f}; }
    constexpr Vec3& operator+=(Vec3 o) { return *this = *this + o; }
    constexpr Vec3& operator-=(Vec3 o) { return *this = *this - o; }
    constexpr bool operator==(const Vec3&) const = default;
    float length() const { return std::sqrt(x * x + y * y + z * z); }
    // A zero vector stays zero instead of turning into NaN, so callers can test the result against
    // Vec3{}.
    Vec3 normalized() const { return length() > 0 ? *this / length() : Vec3{}; }
};

constexpr float dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
// The order matters: x cross y gives +z, y cross x gives -z. Parallel vectors give zero.
constexpr Vec3 cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
constexpr Vec3 scaled(Vec3 a, Vec3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
// t is not clamped: from 0 to 10, t = 1.5 gives 15.
constexpr float lerp(float a, float b, float t) { return a + (b - a) * t; }
constexpr Vec2 lerp(Vec2 a, Vec2 b, float t) { return a + (b - a) * t; }
constexpr Vec3 lerp(Vec3 a, Vec3 b, float t) { return a + (b - a) * t; }

// From a at t = 0 to b at t = 1, with these slopes at the two ends.
constexpr float hermite(float a, float slopeA, float b, float slopeB, float t) {
    // The slopes are per unit of t, so a curve over a longer stretch needs its slopes multiplied
    // by that length first. With a = 0, b = 1 and both slopes 0, t = 0.25 gives 0.15625.
    const float t2 = t * t, t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * a + (t3 - 2 * t2 + t) * slopeA + (3 * t2 - 2 * t3) * b + (t3 - t2) * slopeB;
}

// Dividing by it goes the other way: 90 / kDegrees is about 1.57.
inline constexpr float kDegrees = 180.0f / 3.14159265358979f; // radians * kDegrees

// Angles are degrees; Euler angles turn about z, then x, then y.
struct Quat {
    // The default is the rotation that turns nothing. All zeros is no rotation, and normalizing it
    // would divide by zero.
    float x = 0, y = 0, z = 0, w = 1;
    static Quat fromEuler(Vec3 degrees);
    static Quat aroundAxis(Vec3 axis, float degrees);
    static Quat looking(Vec3 direction, Vec3 up = {0, 1, 0});
    Vec3 euler() const; // each 0..360
    // Flipping the axis undoes the turn only at unit length; other quaternions would need a
    // division by the squared length as well.
    Quat inverse() const { return {-x, -y, -z, w}; }
    Quat normalized() const;
    // a * b turns by b first and then by a, so swapping the factors generally changes the result.
    Quat operator*(Quat o) const;
    Vec3 operator*(Vec3 v) const;
    // Compares the components, so q and -q are unequal although they turn everything alike.
    bool operator==(const Quat&) const = default;
};
Quat slerp(Quat a, Quat b, float t);

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    constexpr bool operator==(const Rect&) const = default;
    constexpr Vec2 min() const { return {x, y}; }
    constexpr Vec2 max() const { return {x + width, y + height}; }
    constexpr Vec2 size() const { return {width, height}; }
    constexpr Vec2 center() const { return {x + width / 2, y + height / 2}; }
    // All four edges count as inside, so two rectangles side by side both contain a point on their
    // common edge. A negative width or height contains nothing.
    constexpr bool contains(Vec2 p) const { return p.x >= x && p.x <= x + width && p.y >= y && p.y <= y + height; }
};

struct Bounds {
    // Both corners default to the origin, so a default box is not empty: it contains the point (0,
    // 0, 0).
    Vec3 min, max;
    constexpr Vec3 center() const { return (min + max) * 0.5f; }
    constexpr Vec3 size() const { return max - min; }
    constexpr bool contains(Vec3 p) const { // its edges too
        return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y && p.z >= min.z && p.z <= max.z;
    }
};

struct Color {
    // Opaque white, which leaves the other colour unchanged when multiplied.
    float r = 1, g = 1, b = 1, a = 1;
    constexpr bool operator==(const Color&) const = default;
    constexpr Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    constexpr Color withAlpha(float alpha) const { return {r, g, b, alpha}; }
};
// Alpha is blended like the other channels and does not weigh them.
constexpr Color lerp(Color a, Color b, float t) {
    return {lerp(a.r, b.r, t), lerp(a.g, b.g, t), lerp(a.b, b.b, t), lerp(a.a, b.a, t)};
}

struct Ray {
    // The direction is kept as given; nothing here makes it unit length.
    Vec3 origin, direction;
};

}
