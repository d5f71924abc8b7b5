/*
 * Builds, combines and takes apart rotations held as quaternions, with degrees at the interface
 * and radians inside. Euler angles go in as a product of three axis turns and come out folded into
 * one positive turn. Rotating a vector and reading Euler angles assume a quaternion of unit
 * length.
 */
#include "engine/core/Math.h"

#include <algorithm>

namespace engine {

namespace {
float positiveAngle(float degrees) {
    // fmod keeps the sign, so -450 becomes -90 here and 270 after the next line.
    degrees = std::fmod(degrees, 360.0f);
    if (degrees < 0) degrees += 360;
    // What rounding leaves of a whole turn reads as none.
    return degrees > 359.9999f || degrees < 0.0001f ? 0 : degrees;
}
}

Quat Quat::aroundAxis(Vec3 axis, float degrees) {
    // Half the angle in radians: 90 degrees about y gives about (0, 0.707, 0, 0.707).
    const float half = degrees / kDegrees / 2;
    const Vec3 part = axis.normalized() * std::sin(half);
    return {part.x, part.y, part.z, std::cos(half)};
}

Quat Quat::fromEuler(Vec3 degrees) {
    return aroundAxis({0, 1, 0}, degrees.y) * aroundAxis({1, 0, 0}, degrees.x) * aroundAxis({0, 0, 1}, degrees.z);
}

Quat Quat::normalized() const {
    const float length = std::sqrt(x * x + y * y + z * z + w * w);
    return {x / length, y / length, z / length, w / length};
}

Quat Quat::operator*(Quat o) const {
    return {w * o.x + x * o.w + y * o.z - z * o.y, w * o.y - x * o.z + y * o.w + z * o.x,
            w * o.z + x * o.y - y * o.x + z * o.w, w * o.w - x * o.x - y * o.y - z * o.z};
}

Vec3 Quat::operator*(Vec3 v) const {
    const Vec3 axis{x, y, z};
    // For a unit quaternion this equals q * v * inverse(q), with two cross products in place of
    // two full products.
    const Vec3 twice = cross(axis, v) * 2;
    return v + twice * w + cross(axis, twice);
}

Vec3 Quat::euler() const {
    // Sine of the x angle. Beyond 0.99999, about 89.7 degrees, x snaps to 90 or 270 and y takes
    // the whole remaining turn; that also keeps an argument past 1 away from asin.
    const float sinX = 2 * (w * x - y * z);
    if (std::abs(sinX) > 0.99999f) // looking straight up or down: y and z turn about the same axis
        return {positiveAngle(std::copysign(90.0f, sinX)), positiveAngle(2 * std::atan2(y, w) * kDegrees), 0};
    return {positiveAngle(std::asin(sinX) * kDegrees),
            positiveAngle(std::atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y)) * kDegrees),
            positiveAngle(std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z)) * kDegrees)};
}

Quat Quat::looking(Vec3 direction, Vec3 up) {
    const Vec3 forward = direction.normalized();
    if (forward == Vec3{}) return {};
    const float yaw = std::atan2(forward.x, forward.z) * kDegrees;
    // A positive turn about x tips +z towards -y, so looking up needs a negative pitch. The clamp
    // catches a y that rounding pushed past 1, where asin gives NaN.
    const float pitch = -std::asin(std::clamp(forward.y, -1.0f, 1.0f)) * kDegrees;
    const Quat level = fromEuler({pitch, yaw, 0});
    const Vec3 right = cross(up, forward);
    if (right.length() < 1e-6f) return level; // along `up`: any roll will do
    const Vec3 above = cross(forward, right);
    // The wanted up direction measured in the level frame, where a roll of r carries +y to (-sin
    // r, cos r).
    const float roll = std::atan2(dot(above, level * Vec3{-1, 0, 0}), dot(above, level * Vec3{0, 1, 0})) * kDegrees;
    return level * aroundAxis({0, 0, 1}, roll);
}

Quat slerp(Quat a, Quat b, float t) {
    float cosine = a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
    // q and -q are the same rotation; negating one makes the blend take the shorter way.
    if (cosine < 0) {
        b = {-b.x, -b.y, -b.z, -b.w};
        cosine = -cosine;
    }
    float weightA = 1 - t, weightB = t;
    // Nearly equal rotations keep the linear weights, because sin(angle) would be a divisor close
    // to zero.
    if (cosine < 0.9995f) {
        const float angle = std::acos(cosine);
        weightA = std::sin((1 - t) * angle) / std::sin(angle);
        weightB = std::sin(t * angle) / std::sin(angle);
    }
    const Quat mixed{a.x * weightA + b.x * weightB, a.y * weightA + b.y * weightB, a.z * weightA + b.z * weightB,
                     a.w * weightA + b.w * weightB};
    return mixed.normalized();
}

}
