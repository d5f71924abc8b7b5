#pragma once

#include "engine/core/Fields.h"

#include <vector>

// While it is only a thought it blinks: calmly, and without going out.
void ShowMark(engine::GameObject& mark, bool shown, bool blink, float blinkTime = 1.2f);

// Says by how much something rises or falls: up to two marks.
class DeltaMarks : public engine::Component {
  public:
    void Show(int delta, bool blink);

  private:
    std::vector<engine::Ref<engine::GameObject>> plusMarks_, minusMarks_;
    float blinkTime_ = 1.2f;

  public:
    static constexpr auto kFields =
        engine::fields<&DeltaMarks::plusMarks_, &DeltaMarks::minusMarks_, &DeltaMarks::blinkTime_>();
};
