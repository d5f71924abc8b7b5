#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Fields.h"
#include "engine/text/Label.h"
#include "engine/time/Routines.h"
#include "showcase/OrbitCamera.h"

// Shows one effect of a list at a time, names it, and steps through them by keys or by itself.
class EffectCyclerBase : public engine::Component {
  public:
    std::vector<engine::Ref<engine::Prefab>> prefabs;
    int index = 0;
    bool disableLights = true, muteAudio = true;
    float cameraRotateDelay = 0.2f;
    float extraWait = 0.5f; // on top of each effect's own duration
    bool autoAdvance = false, cameraRotate = false;
    float cameraRotateSpeed = 0.1f;
    engine::Ref<engine::GameObject> current;
    engine::Ref<engine::Label> nameText, counterText;
    engine::Ref<OrbitCamera> orbitCamera;

    void StartCameraRotation();
    void Next();
    void Previous();
    void Show();

    static constexpr auto kFields =
        engine::fields<&EffectCyclerBase::prefabs, &EffectCyclerBase::index, &EffectCyclerBase::disableLights,
                       &EffectCyclerBase::muteAudio, &EffectCyclerBase::cameraRotateDelay, &EffectCyclerBase::extraWait,
                       &EffectCyclerBase::autoAdvance, &EffectCyclerBase::cameraRotate,
                       &EffectCyclerBase::cameraRotateSpeed>();

  protected:
    void awake() override;
    void start() override;
    void update() override;
    virtual void signUp(OrbitCamera& camera) = 0;
    virtual engine::GameObject& produce() = 0;
    virtual void hide(engine::GameObject& shown) = 0;

  private:
    engine::Routine cycle();
};

// Makes each effect anew.
class EffectCycler : public EffectCyclerBase {
  protected:
    void signUp(OrbitCamera& camera) override { camera.effectCycler = this; }
    engine::GameObject& produce() override;
    void hide(engine::GameObject& shown) override { engine::destroy(shown); }
};

// Makes all of them when the scene opens, and switches them on and off.
class PooledEffectCycler : public EffectCyclerBase {
  public:
    std::vector<engine::Ref<engine::GameObject>> pool;

  protected:
    void awake() override;
    void signUp(OrbitCamera& camera) override { camera.pooledEffectCycler = this; }
    engine::GameObject& produce() override;
    void hide(engine::GameObject& shown) override { shown.setActive(false); }
};
