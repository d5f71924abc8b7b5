#include "engine/ui/Collider2D.h"

#include "engine/render/Camera.h"
#include "engine/ui/UiTree.h"

#include <algorithm>
#include <limits>

namespace engine {

namespace {

constexpr float kTouching = 1e-4f; // what rounding may add between the two spaces

Bounds boundsOf(const Transform& transform, std::span<const Vec2> localPoints) {
    constexpr float far = std::numeric_limits<float>::max();
    Bounds bounds{{far, far, far}, {-far, -far, -far}};
    for (Vec2 local : localPoints) {
        const Vec3 point = transform.toWorld(local);
        bounds.min = {std::min(bounds.min.x, point.x), std::min(bounds.min.y, point.y),
                      std::min(bounds.min.z, point.z)};
        bounds.max = {std::max(bounds.max.x, point.x), std::max(bounds.max.y, point.y),
                      std::max(bounds.max.z, point.z)};
    }
    return localPoints.empty() ? Bounds{transform.position(), transform.position()} : bounds;
}

Vec2 closestOnLine(Vec2 from, Vec2 to, Vec2 point) {
    const Vec2 line = to - from, way = point - from;
    const float length = line.x * line.x + line.y * line.y;
    return length > 0 ? lerp(from, to, std::clamp((line.x * way.x + line.y * way.y) / length, 0.0f, 1.0f)) : from;
}

float side(Vec2 from, Vec2 to, Vec2 point) {
    return (to.x - from.x) * (point.y - from.y) - (to.y - from.y) * (point.x - from.x);
}

}

Vec3 Collider2D::closestOnPlane(Vec3 world) const {
    const Vec2 local = transform().toLocal(world).xy() - offset;
    const Vec3 closest = transform().toWorld(closestLocalPoint(local) + offset);
    return (closest - world).length() <= kTouching ? world : closest;
}

Vec2 Collider2D::closestPoint(Vec2 world) const { return closestOnPlane({world, transform().position().z}).xy(); }
bool Collider2D::contains(Vec2 world) const {
    return std::isfinite(world.x) && std::isfinite(world.y) && closestPoint(world) == world;
}

Vec2 BoxCollider2D::closestLocalPoint(Vec2 local) const {
    const Vec2 half{std::abs(size.x) / 2, std::abs(size.y) / 2};
    return {std::clamp(local.x, -half.x, half.x), std::clamp(local.y, -half.y, half.y)};
}
Bounds BoxCollider2D::bounds() const {
    const Vec2 half = size / 2, other{half.x, -half.y};
    return boundsOf(transform(), std::array{offset - half, offset + half, offset - other, offset + other});
}

Vec2 CircleCollider2D::closestLocalPoint(Vec2 local) const {
    const float distance = local.length();
    return distance <= radius ? local : local * (radius / distance);
}
Bounds CircleCollider2D::bounds() const {
    // The furthest points of a circle that may be turned and stretched.
    const Vec3 center = transform().toWorld(offset), right = transform().toWorld(offset + Vec2{radius, 0}) - center,
               up = transform().toWorld(offset + Vec2{0, radius}) - center;
    const Vec3 reach{std::hypot(right.x, up.x), std::hypot(right.y, up.y), std::hypot(right.z, up.z)};
    return {center - reach, center + reach};
}

Vec2 PolygonCollider2D::closestLocalPoint(Vec2 local) const {
    if (points.empty()) return {std::numeric_limits<float>::infinity(), 0};
    bool left = false, right = false;
    Vec2 closest = points.front();
    for (size_t i = 0; i < points.size(); ++i) {
        const Vec2 from = points[i], to = points[(i + 1) % points.size()];
        const float turn = side(from, to, local);
        left |= turn > 0;
        right |= turn < 0;
        const Vec2 candidate = closestOnLine(from, to, local);
        if ((candidate - local).length() < (closest - local).length()) closest = candidate;
    }
    return left != right ? local : closest; // on one side of every edge
}
Bounds PolygonCollider2D::bounds() const {
    std::vector<Vec2> moved;
    for (Vec2 point : points) moved.push_back(point + offset);
    return boundsOf(transform(), moved);
}

namespace {
// The hit with the highest priority, then the nearest, then the last of the hierarchy. `place` gives the point on a
// collider's plane and its distance.
struct PlanePoint {
    Vec3 world;
    float distance;
};
template <class Place> Collider2D* best(LayerMask mask, Place place) {
    Collider2D* found = nullptr;
    float nearest = 0;
    for (Collider2D* collider : detail::indexed<Collider2D>()) {
        if (!collider->alive() || !mask.has(collider->object().layer) || !collider->activeAndEnabled()) continue;
        if (found && collider->priority < found->priority) continue;
        const std::optional<PlanePoint> point = place(*collider);
        if (!point || collider->closestOnPlane(point->world) != point->world) continue;
        if (found && collider->priority == found->priority && point->distance > nearest) continue;
        found = collider;
        nearest = point->distance;
    }
    return found;
}
}

Collider2D* Physics2D::at(Vec2 world, LayerMask mask) {
    if (!std::isfinite(world.x) || !std::isfinite(world.y)) return nullptr;
    const Camera* camera = Camera::main();
    const float eye = camera ? camera->transform().position().z : 0;
    return best(mask, [&](const Collider2D& collider) {
        const float z = collider.transform().position().z;
        return std::optional(PlanePoint{{world, z}, std::abs(z - eye)});
    });
}

Collider2D* Physics2D::atScreen(Vec2 screen, LayerMask mask) {
    const Camera* camera = Camera::main();
    if (!camera || !std::isfinite(screen.x) || !std::isfinite(screen.y) || !camera->pixelRect().contains(screen))
        return nullptr;
    const Ray ray = camera->ray(screen);
    return best(mask, [&](const Collider2D& collider) -> std::optional<PlanePoint> {
        const Vec3 normal = collider.transform().rotation() * Vec3{0, 0, 1};
        const float slope = dot(ray.direction, normal);
        if (std::abs(slope) < 1e-6f) return {};
        const float distance = dot(collider.transform().position() - ray.origin, normal) / slope;
        if (distance < 0) return {};
        return PlanePoint{ray.origin + ray.direction * distance, distance};
    });
}

}
