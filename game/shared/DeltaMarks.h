#pragma once

#include "engine/core/Fields.h"

#include <vector>

// Says by how much something rises or falls: up to two marks, which blink while it is only a thought.
class DeltaMarks : public engine::Component {
  public:
    void Show(int delta, bool blink);

  private:
    std::vector<engine::Ref<engine::GameObject>> plusMarks_, minusMarks_;
    float blinkTime_ = 0.3f;

  public:
    static constexpr auto kFields =
        engine::fields<&DeltaMarks::plusMarks_, &DeltaMarks::minusMarks_, &DeltaMarks::blinkTime_>();
};
