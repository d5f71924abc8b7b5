#include "game/mixing/table/PickupHint.h"

#include "engine/time/Timers.h"
#include "game/mixing/table/TableThing.h"

#include <cmath>

void PickupHintView::update() {
    shown_ = towards(shown_, isShown_ ? 1 : 0, Time::delta() / 0.25f);
    const float breath = 0.85f + 0.15f * std::sin(Time::time() * 3);
    light_->setAlpha(brightness_ * shown_ * breath);
}

void PickupHintPresenter::Initialize() {
    Subscriptions += everyFrame([this] { View->SetShown(isOfUse()); });
}

bool PickupHintPresenter::isOfUse() const {
    if (View->Place == PlaceToPut::Mixing) return glassCatches_.GetLastArgument<bool>();
    if (!held_.HasValue() || View->Place == PlaceToPut::Any) return held_.HasValue();
    const HeldItem& item = *held_.Value();
    return View->Place == PlaceToPut::Rack ? item.Ingredient() == View->Ingredient : item.IsGlass() && !item.IsEmpty();
}
