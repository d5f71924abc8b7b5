/*
 * Small components that each work on their own object: they fade or mirror a light, vary a pitch,
 * turn, stretch, burst and return, or face the camera. Several check in start() what they need and
 * rest if it is missing, so the later steps can rely on it.
 */
#include "showcase/EffectHelpers.h"

#include "engine/audio/AudioSource.h"
#include "engine/core/Random.h"
#include "engine/render/Camera.h"
#include "engine/time/Timers.h"
#include "showcase/Checks.h"
#include "showcase/Effects.h"

#include <algorithm>

using namespace engine;

namespace {

constexpr std::string_view kTargetTag = "Projectile";
constexpr float kExplosionTime = 2, kAwayTime = 3, kRespawnTime = 3.5f;

// Up to the height and down again, over and over.
float pingPong(float value, float height) {
    // With a height of 0.1, a value of 0.05 gives 0.05, 0.1 gives the top, 0.15 gives 0.05 again
    // and 0.2 is back at 0.
    const float round = value - std::floor(value / (2 * height)) * 2 * height;
    return height - std::abs(std::clamp(round, 0.0f, 2 * height) - height);
}

}

void LightFade::start() {
    light = get<Light>();
    if (light) startIntensity = light->intensity;
    restsWithout(*this, duration > 0, "a light needs time to fade");
}

void LightFade::update() {
    if (!light) return;
    // Scaled by the first intensity, so that any light takes the same time: one of 4 with a
    // duration of 0.2 loses 20 a second.
    light->intensity -= Time::delta() / duration * startIntensity;
    if (light->intensity > 0) return;
    if (endMode == LightFadeEnd::Disable) light->setEnabled(false);
    if (endMode == LightFadeEnd::Destroy) destroy(*light);
}

// Runs after the updates, so the sprite shows what a fade has done to the light in this same
// frame.
void LightGlow::lateUpdate() {
    const auto* light = get<Light>();
    const bool shines = light && light->enabled();
    if (auto* halo = get<SpriteRenderer>())
        halo->setColor(shines ? light->color.withAlpha(std::clamp(light->intensity, 0.0f, 1.0f)) : Color{0, 0, 0, 0});
}

void PitchRandomizer::start() {
    auto* source = get<AudioSource>();
    if (restsWithout(*this, source, "no sound to vary")) return;
    // 10 percent gives a factor between 0.9 and 1.1 on the pitch the source already has.
    source->pitch *= 1 + Random::range(-percent / 100, percent / 100);
}

void Rotator::update() { transform().rotate(speed * Time::delta(), space == RotationSpace::World); }

void StretchPulse::start() {
    if (restsWithout(*this, duration > 0 && factor > 0, "stretching needs a time and a size")) return;
    baseScale = transform().localScale();
    // A height other than 1 is taken as the final one: 2.2 with a factor of 1.1 starts at 2 and
    // grows to 2.2, while 1 grows to 1.1.
    if (baseScale.y != 1) baseScale.y /= factor;
}

void StretchPulse::update() {
    elapsed += Time::delta();
    const float part = elapsed / duration;
    // The growth stops at the full duration, but the bobbing takes the unclamped part and goes on,
    // up by 0.1 and back in every fifth of the duration.
    const float height = lerp(baseScale.y, baseScale.y * factor, std::clamp(part, 0.0f, 1.0f)) + pingPong(part, 0.1f);
    transform().setLocalScale({baseScale.x, height, baseScale.z});
}

void RespawningTarget::start() {
    targetRenderer = get<Renderer>();
    targetCollider = get<Collider3D>();
    // A target without an explosion passes too: it ignores hits and so never has to come back.
    restsWithout(*this, targetRenderer && targetCollider && (respawnPrefab || !explosionPrefab),
                 "a target needs a look, a collider and a way to come back");
}

void RespawningTarget::onTriggerEnter(Collider3D& other) {
    if (!activeAndEnabled() || other.object().tag != kTargetTag || !explosionPrefab) return;
    showFor(kExplosionTime, explosionPrefab, transform().position(), transform().rotation());
    // Only the look and the collider go; the object stays active and carries the routine that
    // brings them back.
    show(false);
    routines().start(comeBack());
}

Routine RespawningTarget::comeBack() {
    co_await seconds(kAwayTime);
    Respawn();
}

void RespawningTarget::Respawn() {
    show(true);
    showFor(kRespawnTime, respawnPrefab, transform().position(), transform().rotation());
}

void RespawningTarget::show(bool shown) {
    targetRenderer->setEnabled(shown);
    targetCollider->setEnabled(shown);
}

void FacesCamera::face() {
    const Camera* camera = Camera::main();
    if (!camera) return;
    const Vec3 angles = camera->transform().euler();
    // For a camera at (30, 90, 0) an upright drawing gets (0, 90, 0), so it turns but doesn't
    // lean.
    transform().setEuler(upright ? Vec3{0, angles.y, 0} : angles);
}
