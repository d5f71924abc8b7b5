#include "game/input/PressOfItsOwn.h"

#include "engine/input/Input.h"
#include "engine/time/Timers.h"
#include "engine/ui/Graphic.h"

#include <utility>

using namespace engine;

static constexpr float kSight = 0.8f, kReading = 3, kRest = 0.9f; // seconds
static constexpr float kAim = 40; // pixels that the pointer has moved between two clicks

PressOfItsOwn::PressOfItsOwn() {
    presses_ = Input::anyButton().on([this](Control& button) {
        const float now = Time::time();
        const Vec2 place = button.device().kind() == DeviceKind::Mouse ? Input::mouse()->position() : Vec2{};
        const bool isThere = (place - std::exchange(place_, place)).length() < kAim;
        const bool isSame = std::exchange(button_, &button) == &button && isThere;
        isOneOfMany_ = now - std::exchange(pressed_, now) < kRest && isSame;
    });
}

void PressOfItsOwn::Begin(CanvasGroup& asked) {
    asked_ = asked;
    begun_ = Time::time();
    turnPale();
}

bool PressOfItsOwn::Counts() {
    const bool counts = pressed_ - begun_ >= (isOneOfMany_ ? kReading : kSight);
    if (!counts) turnPale();
    return counts;
}

void PressOfItsOwn::turnPale() {
    if (!asked_) return;
    light_.cancel();
    asked_->alpha = 0.6f;
    light_ = Tweens::alpha(*asked_, 1, kRest).ease(Ease::InQuad);
}
