/*
 * Holds the settings and the running state of the orbit. The members in kFields are settings; yaw,
 * pitch, their velocities and autoRotating change while it runs. Distance is both, since the wheel
 * changes it.
 */
#pragma once

#include "engine/core/Fields.h"
#include "engine/core/Transform.h"
#include "engine/time/Routines.h"

// Names are enough here, as only references to them are held.
class EffectCycler;
class PooledEffectCycler;

// Circles its target: the right mouse button turns it, the wheel goes nearer. Speeds are degrees in a frame.
class OrbitCamera : public engine::Component {
  public:
    engine::Ref<engine::Transform> target;
    float distance = 12;
    float horizontalSpeed = 120, verticalSpeed = 120;
    // Degrees; yaw has no such limits and may grow past a full turn.
    float pitchMin = -20, pitchMax = 80;
    float distanceMin = 8, distanceMax = 15;
    float damping = 2;
    float yaw = 0, pitch = 0;
    float yawVelocity = 0, autoRotateSpeed = 0.1f, pitchVelocity = 0;
    // Share of the missing speed that is added in each fixed step while easing in, limited to
    // between 0 and 1.
    float autoRotateBlend = 0.02f;
    bool autoRotating = false;
    engine::Ref<EffectCycler> effectCycler;
    engine::Ref<PooledEffectCycler> pooledEffectCycler;

    static float ClampAngle(float angle, float min, float max);
    void StartAutoRotate();
    void SetAutoRotateSpeed(float value) { autoRotateSpeed = value; }
    void StopAutoRotate();

    static constexpr auto kFields =
        engine::fields<&OrbitCamera::target, &OrbitCamera::distance, &OrbitCamera::horizontalSpeed,
                       &OrbitCamera::verticalSpeed, &OrbitCamera::pitchMin, &OrbitCamera::pitchMax,
                       &OrbitCamera::distanceMin, &OrbitCamera::distanceMax, &OrbitCamera::damping,
                       &OrbitCamera::autoRotateSpeed, &OrbitCamera::autoRotateBlend>();

  protected:
    void start() override;
    void update() override;
    void lateUpdate() override;

  private:
    engine::Routine autoRotate();
};
