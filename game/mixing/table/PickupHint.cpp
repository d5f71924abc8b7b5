#include "game/mixing/table/PickupHint.h"

#include "engine/time/Timers.h"

#include <cmath>

void PickupHintView::SetShown(bool shown) { isShown_ = shown; }

void PickupHintView::update() {
    shown_ = towards(shown_, isShown_ ? 1 : 0, Time::delta() / 0.25f);
    const float breath = 0.85f + 0.15f * std::sin(Time::time() * 3);
    light_->setAlpha(brightness_ * shown_ * breath);
}

void PickupHintPresenter::Initialize() {
    Subscriptions += everyFrame([this] {
        const HeldItem* item = held_.Value().get();
        View->SetShown(item && item->IsGlass() == View->ForGlass && !(item->IsGlass() && item->IsEmpty()));
    });
}
