#pragma once

#include "engine/core/Fields.h"
#include "engine/core/Transform.h"

using namespace engine;

// Bobs and rocks its object now and then, so that it is noticed. It rocks in every other pulse only.
class WobbleMotion : public Component {
  protected:
    void start() override;
    void update() override;

  private:
    float pulseFrequency_ = 0, wobbleFrequency_ = 0;       // half turns a second
    float positionAmplitude_ = 1, rotationAmplitude_ = 25; // local units, degrees
    bool wobblePosition_ = false, wobbleRotation_ = false;
    Vec3 startPosition_, startAngles_;

  public:
    static constexpr auto kFields =
        fields<&WobbleMotion::pulseFrequency_, &WobbleMotion::wobbleFrequency_, &WobbleMotion::positionAmplitude_,
               &WobbleMotion::rotationAmplitude_, &WobbleMotion::wobblePosition_, &WobbleMotion::wobbleRotation_>();
};

// Switches a part on a little later than the rest, so that neighbours do not move in step. Its work is done then.
class DelayedEnable : public Component {
  protected:
    void start() override;
    void update() override;

  private:
    float maxDelay_ = 0; // seconds
    Ref<Component> target_;
    float remaining_ = 0;

  public:
    static constexpr auto kFields = fields<&DelayedEnable::maxDelay_, &DelayedEnable::target_>();
};
