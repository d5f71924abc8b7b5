/*
 * A held bottle is tilted about its neck while the glass tells it to pour, and swung back
 * afterwards. SetPouring() merely sets a wish; update() moves tilt_ towards it, and Mouth() and
 * Flow() yield something once the tilt is far enough, which is also when the sound starts.
 */
#include "game/mixing/table/IngredientBottle.h"

#include "engine/time/Timers.h"
#include "game/config/SoundBank.h"
#include "game/mixing/MixingConfig.h"

void IngredientBottleView::Setup(IAudioEventTracker& tracker) {
    if (slot_) transform().setParent(slot_.get(), true);
    TableThingView::Setup(tracker);
    pourSound_.emplace(tracker, SoundBank::instance().PourLoopEvent);
    liquid_->Colour = MixingConfig::instance().ColourOf(Ingredient);
}

void IngredientBottleView::SetPouring(bool pouring) {
    // Noted only when a pour really ends, so repeated stops don't move the spot.
    if (std::exchange(isPouring_, pouring) && !pouring) pouredAt_ = transform().position();
    if (!pouring && pourSound_->IsPlaying()) pourSound_->Stop(true);
}

std::optional<Vec3> IngredientBottleView::Mouth() const {
    // At 0.3 s for a full tilt, the flow begins after about 0.27 s. It ends at once when pouring
    // is called off, however far the bottle still leans.
    return isPouring_ && tilt_ > 0.9f ? std::optional(body_->toWorld(neck_)) : std::nullopt;
}

void IngredientBottleView::update() {
    // Taken before tilt_ changes, so that the sound starts on the frame in which the flow begins.
    const bool wasRunning = Mouth().has_value();
    // It stays half tilted, ready for more, until the hand leaves.
    const float ready = std::max(0.0f, 0.52f - (transform().position() - pouredAt_).length());
    // Where the pour stopped, the tilt rests at 0.52; 0.3 units away it is 0.22, and from 0.52
    // units on the bottle stands upright.
    tilt_ = towards(tilt_, isPouring_ ? 1 : ready, Time::delta() / tiltSeconds_);
    if (instantTiltBack_ && !isPouring_) tilt_ = 0;
    if (!wasRunning && Mouth()) pourSound_->Play();
    const float part = eased(Ease::InOutCubic, tilt_);
    bodyAngle_ = pourAngle_ * part;
    // Fully tilted, this cancels the turned neck's own offset, so the neck lies at the object's
    // position plus reach_. Upright, the body is not shifted at all.
    bodyOffset_ = Quat::fromEuler({0, 0, bodyAngle_}) * Vec3(neck_) * -part + Vec3(reach_ * part, 0);
    if (slot_) {
        lying_ = towards(lying_, IsHeld() ? 0 : 1, Time::delta() / tiltSeconds_);
        transform().setLocalEuler({0, 0, 90 * eased(Ease::InOutCubic, lying_)});
    }
    TableThingView::update();
}

void IngredientBottleView::land() {
    TableThingView::land();
    splash(liquid_->Colour);
}

void IngredientBottlePresenter::PickUp() {
    if (!View->Interactable || View->IsHeld()) return;
    if (held_.HasValue()) held_->PutDown();
    View->PickUp();
    held_.Set(Shared<HeldItem>(this));
    taken_.Fire();
    Audio::setParam(SoundBank::instance().HeldIngredientParameterName, float(View->Ingredient) + 1);
}

void IngredientBottlePresenter::PutDown() {
    if (!View->IsHeld()) return;
    // Clearing held_ may drop the last other reference, so this one keeps the object alive for the
    // calls below.
    const auto self = Shared<HeldItem>(this);
    held_.Clear();
    View->PutDown();
    View->ReturnHome();
    hoverEnded_.Fire();
    StopPouring();
    released_.Fire();
}

void IngredientBottlePresenter::StopPouring() {
    View->SetPouring(false);
    pourStopped_.Fire();
}

std::optional<PourFlow> IngredientBottlePresenter::Flow() const {
    const auto mouth = View->Mouth();
    if (!mouth) return {};
    return PourFlow{*mouth, MixingConfig::instance().ColourOf(View->Ingredient)};
}

void IngredientBottlePresenter::OnPointedAt(bool pointedAt) {
    pointedAt ? hovered_.Fire(View->Ingredient) : hoverEnded_.Fire();
}

void IngredientBottlePresenter::OnDispose() {
    if (held_.HasValue() && held_.Is(*this)) held_.Clear();
    TableThingPresenter::OnDispose();
}
