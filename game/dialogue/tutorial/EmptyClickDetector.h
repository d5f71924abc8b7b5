#pragma once

#include "engine/assets/Project.h"
#include "framework/FrameworkBehaviour.h"

// Notices clicks beside everything in the scene that can be clicked.
class EmptyClickDetector : public FrameworkBehaviour {
  public:
    EventSignal PrimarySignal, AlternateSignal;
    static inline bool UsePrimary = false; // which of them; the same for all detectors

    static bool ToggleMode() { return UsePrimary = !UsePrimary; }
    void OnClick(Vec2 screen);
    void FireSelected() { (UsePrimary ? PrimarySignal : AlternateSignal).Fire(); }
    void Close(); // for good, and back to the alternate signal
    uint64_t LinkedObjectId() const { return linkedObject_; }

  private:
    LayerMask layers_;
    uint64_t linkedObject_ = 0; // what the story remembers as seen

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &EmptyClickDetector::layers_, &EmptyClickDetector::linkedObject_>();
};
