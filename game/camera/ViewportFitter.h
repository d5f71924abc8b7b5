#pragma once

#include "engine/anim/Tweens.h"
#include "engine/render/Camera.h"
#include "framework/FrameworkBehaviour.h"

// Keeps the picture at 16:9 whatever shape the window has, and shakes the camera.
class ViewportFitter : public FrameworkBehaviour {
  public:
    void SetPerspective(bool perspective) { camera_->orthographic = !perspective; }
    void SetFieldOfView(float degrees); // 0: as the scene has it
    void Shake(float strength, float seconds);
    void CancelShake();

    static constexpr auto kFields = fields<FrameworkBehaviour>();

  protected:
    void awake() override;
    void update() override;

  private:
    void fit();

    Ref<Camera> camera_;
    float originalFieldOfView_ = 0;
    Vec2 fittedSize_;
    Tween shake_;
};

// Where the picture lies in a window of this size, in parts of it.
Rect LetterboxFor(Vec2 screen);
