/*
 * Keeps the current leaf and moves it by button or key, both through step(). SetLeaves() sets it
 * from outside without firing Turned.
 */
#include "game/journal/PageTurner.h"

#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"

void PageTurner::awake() {
    clicks_ += previousButton_->onClick.on([this] { step(-1); });
    clicks_ += nextButton_->onClick.on([this] { step(1); });
}

void PageTurner::onEnable() {
    const GameInputActions& actions = GameConfig::instance().InputActions();
    keys_ += actions[JournalActions::PreviousPage].performed.on([this](InputAction&) { step(-1); });
    keys_ += actions[JournalActions::NextPage].performed.on([this](InputAction&) { step(1); });
}

void PageTurner::step(int by) {
    const int leaf = leaf_ + by;
    // The keys get here even when the arrows are hidden or disabled, so the range is tested again.
    if (leaf < 0 || leaf >= count_) return;
    // Set before firing, so that a listener reading Leaf() gets the new one.
    SetLeaves(count_, leaf);
    Turned.Fire(by);
}

void PageTurner::SetLeaves(int count, int leaf) {
    count_ = count;
    leaf_ = leaf;
    const int pages = int(numbers_.size());
    // With two numbers to a leaf, leaf 1 shows 1 * 2 + 0 + 1 = 3 and then 4.
    for (int i = 0; i < pages; ++i) numbers_[size_t(i)]->setText(std::to_string(leaf * pages + i + 1));
    previousButton_->object().setActive(count > 1);
    nextButton_->object().setActive(count > 1);
    previousButton_->setInteractable(leaf > 0);
    nextButton_->setInteractable(leaf + 1 < count);
}
