#pragma once

#include "engine/anim/Tweens.h"
#include "engine/time/Event.h"

namespace engine {
class Control;
}

// Whoever reads on presses the same button again and again, also when it has come to answer something. Only a press
// counts that comes after a rest, by another button or in another place, and when there was time to see what is asked.
// Once there was time to read all of it, any press does. Until then that is pale, and it turns pale again with every
// press that came too early.
class PressOfItsOwn {
  public:
    PressOfItsOwn();
    void Begin(engine::CanvasGroup& asked); // it is on its way
    bool Counts();                          // the last press

  private:
    void turnPale();

    engine::Ref<engine::CanvasGroup> asked_;
    engine::Tween light_;
    const engine::Control* button_ = nullptr; // that was pressed last
    engine::Vec2 place_;                      // of the pointer, if it was a click
    float begun_ = 0, pressed_ = 0;
    bool isOneOfMany_ = false;
    engine::Subscription presses_;
};
