#include "engine/physics3d/Physics3D.h"

#include "engine/core/Log.h"
#include "engine/time/Timers.h"

#include <algorithm>

namespace engine {

namespace {

std::vector<Collider3D*> colliders() {
    auto all = findObjects<Collider3D>();
    std::erase_if(all, [](Collider3D* collider) { return !collider->enabled(); });
    return all;
}

// The plane that touches the body at its nearest point hides all of it: the sphere may go on to there at once, and is
// at the body when it moves no further.
std::optional<Physics3D::Hit> meet(Collider3D& collider, Vec3 from, float radius, Vec3 direction, float distance) {
    constexpr float touching = 1e-4f;
    constexpr int mostSteps = 64; // far more than a sphere or a box takes
    Physics3D::Hit hit{.collider = collider};
    for (int step = 0; step < mostSteps; ++step) {
        const Vec3 at = from + direction * hit.distance;
        hit.point = collider.closestPoint(at);
        const Vec3 away = at - hit.point;
        const float gap = away.length() - radius;
        if (step == 0 && away == Vec3{}) return {}; // its middle lies inside
        if (step == 0 || gap >= touching) hit.normal = away.normalized();
        const float closing = -dot(direction, hit.normal);
        if (closing < 1e-6f) return {};
        if (gap < touching) return hit;
        hit.distance += gap / closing;
        if (hit.distance > distance) return {};
    }
    return {};
}

bool touch(const Collider3D& a, const Collider3D& b) {
    // Between convex bodies the nearest points are found by going to and fro.
    Vec3 onA = a.centre(), onB;
    for (int i = 0; i < 16; ++i) {
        onB = b.closestPoint(onA);
        onA = a.closestPoint(onB);
    }
    return (onA - onB).length() < 1e-3f;
}

}

Vec3 SphereCollider::closestPoint(Vec3 world) const {
    const Vec3 scale = transform().worldScale(), away = world - centre();
    const float reach = radius * std::max({std::abs(scale.x), std::abs(scale.y), std::abs(scale.z)});
    return away.length() <= reach ? world : centre() + away.normalized() * reach;
}

Vec3 BoxCollider::closestPoint(Vec3 world) const {
    const Quat turn = transform().rotation();
    const Vec3 half = scaled(size, transform().worldScale()) * 0.5f;
    auto within = [](float value, float half) { return std::clamp(value, -std::abs(half), std::abs(half)); };
    const Vec3 local = turn.inverse() * (world - centre());
    return centre() + turn * Vec3{within(local.x, half.x), within(local.y, half.y), within(local.z, half.z)};
}

void Rigidbody::fixedUpdate() {
    if (useGravity) velocity += Physics3D::gravity * Time::fixedStep;
    if (mass > 0) velocity += std::exchange(force_, {}) * (Time::fixedStep / mass);
    transform().setPosition(transform().position() + velocity * Time::fixedStep);
    enterTriggers();
}

void Rigidbody::enterTriggers() {
    auto* own = get<Collider3D>();
    if (!own || !own->enabled()) return;
    std::vector<Ref<Collider3D>> inside;
    for (Collider3D* other : colliders())
        if (other->trigger && other != own && touch(*own, *other)) inside.push_back(other);
    const auto before = std::exchange(inside_, inside);
    for (const Ref<Collider3D>& entered : inside) {
        if (!entered || std::ranges::find(before, entered) != before.end()) continue;
        for (auto& part : entered->object().components())
            if (auto* handler = dynamic_cast<TriggerHandler*>(part.get()); handler && part->alive())
                detail::guarded("trigger", part.get(), [&] { handler->onTriggerEnter(*own); });
    }
}

namespace Physics3D {

std::optional<Hit> raycast(Ray ray, float maxDistance, int mask) {
    return sphereCast(ray.origin, 0, ray.direction, maxDistance, mask);
}

std::optional<Hit> sphereCast(Vec3 from, float radius, Vec3 direction, float distance, int mask) {
    std::optional<Hit> nearest;
    for (Collider3D* collider : colliders()) {
        if (!(mask >> collider->object().layer & 1)) continue;
        auto hit = meet(*collider, from, radius, direction.normalized(), nearest ? nearest->distance : distance);
        if (hit) nearest = hit;
    }
    return nearest;
}

}

}
