#pragma once

#include "engine/anim/Animator.h"

using namespace engine;

// Lets somebody move a little now and then: sets one of their animator's triggers. The last trigger in its list is none
// of these.
class RandomIdle : public Component {
  protected:
    void update() override;

  private:
    void move();
    float minInterval_ = 5, maxInterval_ = 15; // seconds
    Ref<Animator> animator_;
    float elapsed_ = 0;

  public:
    static constexpr auto kFields =
        fields<&RandomIdle::minInterval_, &RandomIdle::maxInterval_, &RandomIdle::animator_>();
};
