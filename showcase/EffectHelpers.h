#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Fields.h"
#include "engine/physics3d/Physics3D.h"
#include "engine/render/Atmosphere.h"
#include "engine/render/Renderer.h"
#include "engine/time/Routines.h"

// Small lives of effects and props, each on its own object.

enum class LightFadeEnd { Nothing, Disable, Destroy };
constexpr std::array<std::string_view, 3> enumNames(LightFadeEnd) { return {"Nothing", "Disable", "Destroy"}; }

class LightFade : public engine::Component {
  public:
    float duration = 0.2f;
    LightFadeEnd endMode = LightFadeEnd::Destroy;
    engine::Ref<engine::Light> light;
    float startIntensity = 0;
    static constexpr auto kFields = engine::fields<&LightFade::duration, &LightFade::endMode>();

  protected:
    void start() override;
    void update() override;
};

// Makes the light on its object seen: its sprite is as bright.
class LightGlow : public engine::Component {
  protected:
    void lateUpdate() override;
};

class PitchRandomizer : public engine::Component {
  public:
    float percent = 10; // at most, up or down
    static constexpr auto kFields = engine::fields<&PitchRandomizer::percent>();

  protected:
    void start() override;
};

enum class RotationSpace { Self, World };
constexpr std::array<std::string_view, 2> enumNames(RotationSpace) { return {"Self", "World"}; }

class Rotator : public engine::Component {
  public:
    engine::Vec3 speed; // degrees a second
    RotationSpace space = RotationSpace::Self;
    static constexpr auto kFields = engine::fields<&Rotator::speed, &Rotator::space>();

  protected:
    void update() override;
};

// Grows in height once, and bobs for as long as it is there.
class StretchPulse : public engine::Component {
  public:
    float factor = 1.1f, duration = 1;
    engine::Vec3 baseScale;
    float elapsed = 0;
    static constexpr auto kFields = engine::fields<&StretchPulse::factor, &StretchPulse::duration>();

  protected:
    void start() override;
    void update() override;
};

// Bursts when something thrown comes in, and is back a few seconds later.
class RespawningTarget : public engine::Component, public engine::TriggerHandler {
  public:
    engine::Ref<engine::Prefab> explosionPrefab, respawnPrefab;
    engine::Ref<engine::Renderer> targetRenderer;
    engine::Ref<engine::Collider3D> targetCollider;
    void onTriggerEnter(engine::Collider3D& other) override;
    void Respawn();
    static constexpr auto kFields =
        engine::fields<&RespawningTarget::explosionPrefab, &RespawningTarget::respawnPrefab>();

  protected:
    void start() override;

  private:
    void show(bool shown);
    engine::Routine comeBack();
};

// Drawings are flat: they turn with whoever walks around them.
class FacesCamera : public engine::Component {
  public:
    bool upright = true; // things stand, light does not
    static constexpr auto kFields = engine::fields<&FacesCamera::upright>();

  protected:
    void onEnable() override { face(); } // or it would be seen askew for a frame
    void lateUpdate() override { face(); }

  private:
    void face();
};
