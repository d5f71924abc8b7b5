/*
 * Turns a camera round its target in two stages. update() gathers mouse and wheel into velocities
 * and a distance; lateUpdate() adds the velocities to the angles, moves the camera and calms the
 * velocities. Turning by itself feeds the same yawVelocity from a coroutine, so both kinds of
 * motion take one path.
 */
#include "showcase/OrbitCamera.h"

#include "engine/input/Keys.h"
#include "engine/physics3d/Physics3D.h"
#include "engine/time/Timers.h"
#include "showcase/EffectCycler.h"

using namespace engine;

namespace {
constexpr float kMousePixel = 0.05f, kWheelNotch = 0.1f; // on the axes that the speeds are meant for

float limited(float value, float min, float max) { return value < min ? min : value > max ? max : value; }
}

// Takes off one full turn at most, then limits: with -20 to 80, 370 becomes 10, while 800 becomes
// 440 and ends at 80.
float OrbitCamera::ClampAngle(float angle, float min, float max) {
    if (angle < -360) angle += 360;
    if (angle > 360) angle -= 360;
    return limited(angle, min, max);
}

void OrbitCamera::start() {
    const Vec3 angles = transform().euler();
    yaw = angles.y;
    pitch = angles.x;
    // Otherwise physics could turn the camera as well.
    if (auto* body = get<Rigidbody>()) body->freezeRotation = true;
}

void OrbitCamera::update() {
    if (!target) return;
    if (Keys::mouseHeld(1)) {
        // Only the yaw grows with distance. At speed 120 and distance 12, one unit of the axis
        // adds 1.44 degrees; the pitch below gets 0.12.
        yawVelocity += Keys::axis(Axis::MouseX) * kMousePixel * horizontalSpeed * distance * 0.02f;
        pitchVelocity += Keys::axis(Axis::MouseY) * kMousePixel * verticalSpeed * 0.02f;
        if (autoRotating) StopAutoRotate();
    }
    distance = limited(distance - Keys::axis(Axis::Scroll) * kWheelNotch * 15, distanceMin, distanceMax);
}

void OrbitCamera::lateUpdate() {
    if (!target) return;
    yaw += yawVelocity;
    pitch = ClampAngle(pitch - pitchVelocity, pitchMin, pitchMax);
    const Quat rotation = Quat::fromEuler({pitch, yaw, 0});

    const Vec3 centre = target->position(), place = transform().position(), view = place - centre;
    if (auto hit = Physics3D::raycast({centre, view.normalized()}, view.length())) distance -= hit->distance;

    const Vec3 wanted = rotation * Vec3{0, 0, -distance} + centre;
    transform().setRotation(rotation);
    // Covers 0.6 of the gap in each frame, whatever its length: 10 away becomes 4, then 1.6.
    transform().setPosition(lerp(place, wanted, 0.6f));

    // With damping 2 and a frame of 0.02 seconds, 0.96 of the speed is left. The limit makes a
    // very long frame stop the motion instead of reversing it.
    const float calming = 1 - limited(Time::delta() * damping, 0, 1);
    yawVelocity *= calming;
    pitchVelocity *= calming;
}

void OrbitCamera::StartAutoRotate() {
    autoRotating = true;
    routines().start(autoRotate());
}

// The cyclers would otherwise start it again.
void OrbitCamera::StopAutoRotate() {
    if (effectCycler) effectCycler->cameraRotate = false;
    if (pooledEffectCycler) pooledEffectCycler->cameraRotate = false;
    autoRotating = false;
    routines().stopAll();
}

Routine OrbitCamera::autoRotate() {
    constexpr int gently = 30;
    // Eases in: at a blend of 0.02, thirty steps alone would cover about 45 percent of the way.
    // The loop below then holds the full speed.
    for (int step = 0; step < gently; ++step) {
        yawVelocity = lerp(yawVelocity, autoRotateSpeed, limited(autoRotateBlend, 0, 1));
        co_await fixedStep();
    }
    while (autoRotating) {
        // Set again in each step because lateUpdate() keeps calming it.
        yawVelocity = autoRotateSpeed;
        co_await fixedStep();
    }
}
