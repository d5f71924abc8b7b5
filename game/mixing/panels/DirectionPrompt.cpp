/*
 * Draws five random arrows and waits for them in order. Key events set flags that update() turns
 * into at most one Pressed a frame, and the presenter checks it against the arrow at expected_. A
 * right key moves on, a wrong or late one goes back to the first arrow of the same sequence, and
 * after the last one the success is shown for a while before completion is signalled.
 */
#include "game/mixing/panels/DirectionPrompt.h"

#include "engine/core/Random.h"
#include "engine/input/Input.h"
#include "engine/time/Timers.h"
#include "game/config/GameConfig.h"
#include "game/config/SoundBank.h"

namespace {

constexpr Color kWhite, kDone{1, 0.92156863f, 0.015686275f, 1};
constexpr float kSuccessSeconds = 3;

constexpr struct {
    std::string_view Key;
    Direction Way;
} kKeys[] = {
    {"keyboard/w", Direction::Up},      {"keyboard/up", Direction::Up},       {"keyboard/s", Direction::Down},
    {"keyboard/down", Direction::Down}, {"keyboard/a", Direction::Left},      {"keyboard/left", Direction::Left},
    {"keyboard/d", Direction::Right},   {"keyboard/right", Direction::Right},
};

// None comes twice in a row.
DirectionSequence drawSequence() {
    DirectionSequence sequence{Direction(Random::range(0, 4))};
    // One to three steps on, modulo 4, cannot end where it began: from 3, two steps give 5 % 4 =
    // 1.
    for (size_t i = 1; i < sequence.size(); ++i)
        sequence[i] = Direction((int(sequence[i - 1]) + Random::range(1, 4)) % 4);
    return sequence;
}

}

void DirectionPromptView::awake() {
    keys_ = Input::anyButton().on([this](Control& control) {
        for (const auto& key : kKeys)
            if (control.path() == key.Key) pressed_[size_t(key.Way)] = true;
    });
}

void DirectionPromptView::update() {
    const auto pressed = std::exchange(pressed_, {});
    // Of several keys in one frame the first in this order counts and the others are dropped.
    for (const Direction direction : {Direction::Up, Direction::Down, Direction::Left, Direction::Right})
        if (pressed[size_t(direction)]) return Pressed.Fire(direction);
}

void DirectionPromptView::ShowSequence(const DirectionSequence& sequence) {
    // arrows_ is indexed by the Direction value, and at() throws when a list is too short.
    for (size_t i = 0; i < sequence.size(); ++i) slots_.at(i)->setSprite(arrows_.at(size_t(sequence[i])));
    ResetColours();
    SetShown(true);
}

void DirectionPromptView::ResetColours() {
    for (const auto& slot : slots_) slot->setColor(kWhite);
}

void DirectionPromptPresenter::Initialize() {
    stepSound_.emplace(tracker_, SoundBank::instance().DirectionPromptEvent);
    Subscriptions += start_.AddListener([this] { start(); });
    Subscriptions += View->Pressed.AddListener([this](Direction direction) { onPressed(direction); });
    View->SetShown(false);
}

void DirectionPromptPresenter::start() {
    sequence_ = drawSequence();
    View->ShowSequence(sequence_);
    expect(0);
}

void DirectionPromptPresenter::expect(size_t index) {
    expected_ = index;
    timer_ = after(GameConfig::instance().DirectionStepSeconds, [this] { fail(); });
}

void DirectionPromptPresenter::onPressed(Direction direction) {
    // Nothing is expected before the first request or while the success is shown.
    if (!expected_) return;
    if (direction != sequence_[*expected_]) return fail();
    stepSound_->Play();
    View->SetColour(*expected_, kDone);
    *expected_ + 1 < sequence_.size() ? expect(*expected_ + 1) : complete();
}

// Before the first arrow there is nothing to lose, and all the time in the world.
void DirectionPromptPresenter::fail() {
    timer_.end();
    // An empty optional is not equal to 0, so this holds just while the first arrow is awaited.
    if (expected_ == 0) return;
    failed_.Fire();
    View->ResetColours();
    expect(0);
}

void DirectionPromptPresenter::complete() {
    expected_.reset();
    View->PlaySuccess();
    timer_ = after(kSuccessSeconds, [this] {
        View->SetShown(false);
        completed_.Fire();
    });
}
