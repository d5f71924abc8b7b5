#pragma once

#include "engine/text/Label.h"
#include "engine/ui/Selectable.h"
#include "framework/Signal.h"

// Turns the leaves of what is too long for one: two arrows, the keys for them, and the numbers at the foot.
class PageTurner : public Component {
  public:
    Signal<int> Turned; // by the player: 1 forward, -1 back

    int Leaf() const { return leaf_; } // from 0
    void SetLeaves(int count, int leaf);

  protected:
    void awake() override;
    void onEnable() override;
    void onDisable() override { keys_.clear(); }

  private:
    void step(int by);

    Ref<Button> previousButton_, nextButton_;
    std::vector<Ref<Label>> numbers_; // one for each page of the book that a leaf fills
    int count_ = 1, leaf_ = 0;
    Bag clicks_, keys_;

  public:
    static constexpr auto kFields =
        fields<&PageTurner::previousButton_, &PageTurner::nextButton_, &PageTurner::numbers_>();
};
