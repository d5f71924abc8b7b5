/*
 * Flies an effect on a rigidbody and bursts it at the first thing ahead. start() hangs the visible
 * body on it and shows the flash; fixedUpdate() turns it along its flight and sweeps a sphere over
 * the way of the coming step. A hit leads to burst(), which leaves the impact and the trails
 * behind and destroys the rest.
 */
#include "showcase/Projectile.h"

#include "engine/anim/ParticleSystem.h"
#include "engine/physics3d/Physics3D.h"
#include "engine/time/Timers.h"
#include "showcase/Checks.h"
#include "showcase/Effects.h"

using namespace engine;

namespace {

constexpr std::string_view kTrail = "trail"; // in the names of what stays behind for a while
constexpr float kFlashTime = 1.5f, kTrailTime = 2, kImpactTime = 3.5f;

// The turn that takes straight up to the normal: for (1, 0, 0) it is 90 degrees about (0, 0, -1).
// When the normal points straight up or down the cross product is zero, so the x axis stands in,
// with 0 or 180 degrees.
Quat fromUpTo(Vec3 normal) {
    const Vec3 up{0, 1, 0}, axis = cross(up, normal);
    const float angle = std::atan2(axis.length(), dot(up, normal)) * kDegrees;
    return Quat::aroundAxis(axis == Vec3{} ? Vec3{1, 0, 0} : axis.normalized(), angle);
}

}

void Projectile::start() {
    if (restsWithout(*this, get<Rigidbody>() && body && impactPrefab, "a projectile needs a body, to fly and to burst"))
        return destroy(object());
    const Vec3 place = transform().position();
    Assets::instantiate(*body, place, transform().rotation()).transform().setParent(&transform(), true);
    if (launchFlash) showFor(kFlashTime, launchFlash, place, transform().rotation());
}

void Projectile::fixedUpdate() {
    const Rigidbody& flight = *get<Rigidbody>();
    const Vec3 place = transform().position();
    // At rest there is no direction to look in.
    if (flight.velocity.length() != 0) transform().lookAt(place + flight.velocity);

    const auto* shape = get<SphereCollider>();
    const Vec3 fall = flight.useGravity ? Physics3D::gravity * Time::fixedStep : Vec3{};
    // Speed 10 with a step of 0.02 looks 0.2 ahead, so thin things are met before they are passed.
    const float way = flight.velocity.length() * Time::fixedStep;
    const auto hit = Physics3D::sphereCast(place, shape ? shape->radius : defaultRadius, flight.velocity + fall, way);
    if (hit) burst(hit->point, hit->normal);
}

void Projectile::burst(Vec3 surface, Vec3 normal) {
    transform().setPosition(surface + normal * surfaceOffset);
    showFor(kImpactTime, impactPrefab, transform().position(), fromUpTo(normal));
    // Must come before destroy(), or the trails would go with their parent.
    leaveTrails();
    destroy(object());
}

void Projectile::leaveTrails() {
    const auto effects = object().allInChildren<ParticleSystem>();
    for (size_t i = 1; i < effects.size(); ++i) { // the first is the body itself
        GameObject& trail = effects[i]->object();
        if (trail.name.find(kTrail) == std::string::npos) continue;
        trail.transform().setParent(nullptr, true);
        effects[i]->stop();
        destroy(trail, kTrailTime);
    }
}
