#include "game/mixing/table/TableThing.h"

#include "engine/render/Camera.h"
#include "engine/time/Timers.h"
#include "game/config/SoundBank.h"
#include "game/mixing/MixingConfig.h"

#include <cmath>

void TableThingView::Setup(IAudioEventTracker& tracker) {
    const SoundBank& sounds = SoundBank::instance();
    pickUpSound_.emplace(tracker, sounds.PickUpEvent);
    putDownSound_.emplace(tracker, sounds.SetDownEvent);
    splashSound_.emplace(tracker, sounds.SplashEvent);
    homeParent_ = transform().parent();
    home_ = transform().localPosition();
    lastX_ = transform().position().x;
    if (const auto* group = get<SortingGroup>()) homeLayer_ = group->sortingLayer();
    if (shadow_) {
        shadowAlpha_ = shadow_->color().a;
        shadowDrop_ = shadow_->transform().localPosition().y;
        shadowWidth_ = shadow_->transform().localScale().x;
    }
}

// Out from under the glass, if it lies there.
void TableThingView::leavePlace() {
    glide_.cancel();
    if (drops_ && transform().parent() != homeParent_.get()) splash({});
    transform().setParent(homeParent_.get(), true);
    transform().setLocalEuler({}); // the glass may have been tilted
}

void TableThingView::PickUp() {
    leavePlace();
    if (auto* group = get<SortingGroup>()) group->setSortingLayer(MixingConfig::instance().HeldItemSortingLayer);
    isHeld_ = true;
    pickUpSound_->Play();
}

void TableThingView::PutDown() {
    isHeld_ = followsPointer_ = false;
    if (auto* group = get<SortingGroup>()) group->setSortingLayer(homeLayer_);
}

void TableThingView::land() { putDownSound_->Play(); }

void TableThingView::splash(Color drops) {
    drops_->startColor.keys = {{0, drops}};
    drops_->play();
    splashSound_->Play();
}

void TableThingView::glide(Tween way) {
    glide_ = way.ease(Ease::OutCubic).onDone([this] { land(); });
}

void TableThingView::ReturnHome() {
    leavePlace();
    glide(Tweens::moveLocal(object(), home_, 0.28f));
}

void TableThingView::MoveUnder(Transform& place) {
    glide_.cancel();
    transform().setParent(&place, true);
    transform().setLocalEuler({});
    glide(Tweens::moveLocal(object(), {}, 0.15f));
}

void TableThingView::onPointerEnter(const PointerEvent&) {
    isPointedAt_ = true;
    if (Interactable && !isHeld_) PointedAt.Fire(true);
}

void TableThingView::onPointerExit(const PointerEvent&) {
    isPointedAt_ = false;
    if (!isHeld_) PointedAt.Fire(false);
}

void TableThingView::onPointerDown(const PointerEvent& event) {
    const Camera* camera = Camera::main();
    if (!Interactable || !camera) return;
    hand_ = transform().position();
    grab_ = event.position - camera->worldToScreen(hand_).xy();
    Taken.Fire();
    followsPointer_ = isHeld_; // not everything can be taken at all times
}

void TableThingView::onPointerHold(const PointerEvent& event) {
    const Camera* camera = Camera::main();
    if (!followsPointer_ || !camera) return;
    hand_ = camera->screenToPlane(event.position - grab_, MixingConfig::instance().HeldItemDepthOffset);
    hand_.y = std::max(hand_.y, floorHeight_);
}

void TableThingView::onPointerUp(const PointerEvent&) {
    if (std::exchange(followsPointer_, false)) LetGo.Fire();
}

void TableThingView::update() {
    const float seconds = Time::delta();
    if (light_) light_->setActive(isLit());
    if (heldVisual_) heldVisual_->setActive(isHeld_);
    if (heldDisabled_) heldDisabled_->setEnabled(!isHeld_);
    if (followsPointer_) {
        const float share = 1 - std::exp(-22 * seconds);
        transform().setPosition(lerp(transform().position(), hand_, share));
    }
    lean(seconds);
    lift_ = towards(lift_, isHeld_ ? 1 : isLit() ? 0.25f : 0, seconds / 0.18f); // ready for the hand
    if (restSprite_) restSprite_->setAlpha(std::min(1.0f, 2 - 2 * lift_));
    const float height = liftHeight_ * eased(Ease::OutQuad, lift_);
    body_->setLocalPosition(bodyOffset_ + Vec3(0, height));
    body_->setLocalEuler({0, 0, bodyAngle_ + lean_});
    castShadow();
}

// The faster it goes, the more its foot lags behind the hand.
void TableThingView::lean(float seconds) {
    const float x = transform().position().x;
    const float speed = seconds > 0 && isHeld_ ? (x - lastX_) / seconds : 0;
    lastX_ = x;
    const float wanted = std::clamp(-0.9f * speed, -9.0f, 9.0f);
    lean_ += (wanted - lean_) * (1 - std::exp(-9 * seconds));
}

// It lies flat on the table below the body, is wider the more that tilts, and fades as the thing rises.
void TableThingView::castShadow() {
    if (!shadow_) return;
    const Vec3 place = transform().position();
    const float homeY = (homeParent_ ? homeParent_->toWorld(home_) : home_).y;
    const float tilt = std::abs(std::sin(body_->euler().z / kDegrees));
    Transform& shadow = shadow_->transform();
    shadow.setPosition({body_->position().x, homeY + shadowDrop_, place.z});
    shadow.setEuler({});
    shadow.setLocalScale({shadowWidth_ * (1 + 0.5f * tilt), shadow.localScale().y, 1});
    const bool isUnderGlass = transform().parent() != homeParent_.get();
    shadow_->setAlpha(isUnderGlass ? 0 : shadowAlpha_ * (1 - std::min(1.0f, std::abs(place.y - homeY))));
}
