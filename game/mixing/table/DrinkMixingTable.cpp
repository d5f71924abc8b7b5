/*
 * The glass on the mixing table is filled from a held bottle, emptied by hand and served. On each
 * fixed step the presenter asks the view whether the bottle's pour point is caught, queues an
 * arrival time for what leaves the neck, and hands what has arrived to mix_. When MixChanged
 * fires, fill and colours go to the view, which eases level_ towards them. Emptying runs the other
 * way: the view drains level_ itself and reports through PouredOutTo, upon which mix_ is rewound.
 * Bottles and glass share held_, so picking one up first puts down whatever is held.
 */
#include "game/mixing/table/DrinkMixingTable.h"

#include "engine/audio/Audio.h"
#include "engine/time/Timers.h"
#include "game/config/SoundBank.h"
#include "game/mixing/IDrinkMixingService.h"
#include "game/mixing/MixingConfig.h"
#include "game/mixing/table/IMixingItem.h"
#include "game/things/records/MixingItemRecord.h"

#include <cmath>

// ---- The glass as it looks ------------------------------------------------------------------------------------------

void DrinkMixingTableView::awake() {
    landing_ = stream_->Landed.AddListener([this](float x) { liquid_->Disturb(x, 0.35f); });
}

// The pour point is carried sideways along the slanted stream to the height of the glass before
// its x is compared; at 0 degrees it stays as it is. The height must exceed both the liquid's
// surface and minimumPourHeight_, which is a world height, not one above the glass.
bool DrinkMixingTableView::Catches(Vec3 pourPoint) const {
    const Vec3 glass = transform().position();
    const float x = pourPoint.x + std::abs(pourPoint.y - glass.y) * std::tan(streamAngle_ / kDegrees);
    return x >= glass.x + catchRange_.x && x <= glass.x + catchRange_.y && pourPoint.y > SurfaceHeight() &&
           pourPoint.y > minimumPourHeight_;
}

// The catch range is wider than the mouth, so a bottle may be caught beside it. With the glass at
// x 2, a bottle at 3.2 is caught and told to pour at 2.65.
float DrinkMixingTableView::NearestToPourAt(float x) const {
    const float middle = transform().position().x;
    return std::clamp(x, middle - mouthRadius_, middle + mouthRadius_);
}

void DrinkMixingTableView::SetLiquid(float level, std::vector<Color> layers) {
    // While the glass is being emptied, drain() owns both levels, and a target from the mix would
    // pull the level away from it.
    if (!isPouringOut_) targetLevel_ = std::clamp(level, 0.0f, 1.0f);
    if (!layers.empty()) liquid_->SetLayers(std::move(layers)); // the last of an emptied glass keeps its colour
}

// One that has been begun counts.
static int portionsIn(float level) {
    // The small subtraction absorbs rounding at a boundary. With 4 portions, 0.5 gives 2 and 0.51
    // gives 3.
    return int(std::ceil(level * float(MixingConfig::instance().PortionsPerDrink) - 0.001f));
}

// Repeated calls during one pour change nothing. The target is frozen at the level shown, so a
// glass that was still filling up stops rising.
void DrinkMixingTableView::StartPourOut() {
    if (IsEmpty() || isPouringOut_) return;
    isPouringOut_ = true;
    targetLevel_ = levelBefore_ = level_;
    portionsLeft_ = portionsIn(level_);
    pause_ = 0;
}

void DrinkMixingTableView::StopPourOut() {
    // The flag is cleared before the signal fires, so a SetLiquid() that follows from it can set
    // the target again. Nothing is reported if no drop has left.
    if (std::exchange(isPouringOut_, false) && level_ < levelBefore_) PouredOutTo.Fire(level_);
}

std::optional<Vec3> DrinkMixingTableView::Lip() const {
    // The distance limit is the one in drain(), so a stream shows just where the level can fall.
    const bool runs = isPouringOut_ && level_ > 0.001f && pourDistance_ < 0.3f;
    return runs ? std::optional(body_->toWorld(lip_)) : std::nullopt;
}

void DrinkMixingTableView::ShowStream(const std::optional<PourFlow>& flow) { stream_->Feed(flow, SurfaceHeight()); }

void DrinkMixingTableView::update() {
    if (isPouringOut_) drain();
    // After drain() both levels are equal, so this step moves nothing during a pour. tilt() comes
    // later because its angle depends on the new level_.
    level_ = towards(level_, targetLevel_, levelSpeed_ * Time::delta());
    liquid_->SetLevel(level_);
    tilt();
    TableThingView::update();
}

// It leans a little towards where it can be emptied, and there the farther the emptier it is.
void DrinkMixingTableView::tilt() {
    // Coming closer gives at most half the lean; the other half follows at distance 0. At 0.55 of
    // 1.1 this is 0.25, and an infinite distance gives 0.
    const float ready = 0.5f * std::clamp(1 - pourDistance_ / tiltRange_, 0.0f, 1.0f);
    const float nearness = !IsHeld() || (IsEmpty() && !isPouringOut_) ? 0 : pourDistance_ > 0 ? ready : 1;
    // A half-full glass has a full lean of -58 degrees, so a nearness of 0.25 asks for -14.5.
    const float wanted = nearness * lerp(tiltAngleEmpty_, tiltAngleFull_, level_);
    // The exponential makes the easing independent of the frame rate: about 63% of the gap closes
    // in 0.1 s.
    const float share = 1 - std::exp(-10 * Time::delta());
    bodyAngle_ += (wanted - bodyAngle_) * share;
    const Vec3 lip = Quat::fromEuler({0, 0, bodyAngle_}) * Vec3(lip_);
    // Shifts the turned body so that its lip comes over reach_ and at least 0.9 above the object's
    // origin, in proportion to nearness.
    const Vec3 offset = Vec3(reach_ - lip.x, std::max(0.0f, 0.9f - lip.y)) * nearness;
    bodyOffset_ += (offset - bodyOffset_) * share;
}

// A short rest after each portion makes it easy to stop in time.
void DrinkMixingTableView::drain() {
    // Away from the place for emptying, the pause stands still too.
    if (pourDistance_ >= 0.3f) return;
    if (pause_ > 0) {
        pause_ -= Time::delta();
        return;
    }
    // Both are lowered together, or update() would raise the level again.
    level_ = targetLevel_ = std::max(0.0f, level_ - drainSpeed_ * Time::delta());
    const int left = portionsIn(level_);
    // Goes on only when a portion is used up. With 4 portions a full glass starts at 4, and about
    // 0.75 is the first level that counts as 3; then 0.75 is reported and the rest begins. A long
    // frame that passes two boundaries reports once, with the lower count.
    if (left >= portionsLeft_) return;
    portionsLeft_ = left;
    pause_ = MixingConfig::instance().PortionEffectTime;
    PouredOutTo.Fire(float(left) / float(MixingConfig::instance().PortionsPerDrink));
}

void DrinkMixingTableView::land() {
    TableThingView::land();
    liquid_->Disturb(transform().position().x, 1.2f);
    splash(IsEmpty() ? Color{1, 1, 1, 0.5f} : SurfaceColour()); // it is wet from washing
}

void DrinkMixingTableView::Serve() {
    // Comes first, since picking up, filling and swapping the item underneath all check it.
    Interactable = false;
    Tweens::cancelAll(object()); // it may be on its way back from the hand
    const Vec3 away = transform().position() + Vec3(0, 1.5f, 3);
    Tweens::move(object(), away, 0.9f).ease(Ease::InOutQuad);
    if (auto* group = get<SortingGroup>()) Tweens::alpha(*group, 0, 0.35f).delay(0.55f);
    // The move ends at 0.9 s and so does the fade, which starts at 0.55, so the signal comes after
    // both.
    serving_ = after(1.0f, [this] { ServeFinished.Fire(); });
}

// Called every frame, so it acts only when the wanted state differs from the current one;
// otherwise the sound would restart each time.
static void keepPlaying(AudioEvent& sound, bool wanted) {
    if (wanted != sound.IsPlaying()) wanted ? sound.Play() : sound.Stop(true);
}

// ---- What happens with it -------------------------------------------------------------------------------------------

void DrinkMixingTablePresenter::Initialize() {
    TableThingPresenter::Initialize();
    fillSound_.emplace(tracker_, SoundBank::instance().GlassExtraEvent);
    sloshSound_.emplace(tracker_, SoundBank::instance().SloshEvent);
    pourOutSound_.emplace(tracker_, SoundBank::instance().PourLoopEvent);
    Subscriptions += everyFixedStep([this] { fixedTick(); });
    Subscriptions += everyFrame([this] {
        const HeldItem* bottle = pouredIn();
        const auto flow = bottle && isFlowing_ ? bottle->Flow() : std::nullopt;
        View->ShowStream(flow);
        const bool catches = wouldCatch();
        // Fires on a change, not on each frame, by comparing with what the signal last carried.
        if (catches != catches_.GetLastArgument<bool>()) catches_.Fire(catches);
        keepPlaying(*fillSound_, flow.has_value());
        keepPlaying(*sloshSound_, View->IsHeld() && !View->IsEmpty());
        keepPlaying(*pourOutSound_, Flow().has_value());
        Audio::setParam(SoundBank::instance().SloshParameterName, View->Sway() > 0.02f ? View->Sway() : 0);
    });
    Subscriptions += View->PouredOutTo.AddListener([this](float level) {
        mix_.RewindTo(std::min(level, mix_.Fill())); // what was begun of a portion may be gone already
    });
    Subscriptions += View->ServeFinished.AddListener([this] { served_.Fire(); });
    Subscriptions += mix_.MixChanged.AddListener([this] { refreshLiquid(); });
    Subscriptions += itemDropped_.AddListener([this](IMixingItem* item) { onItemDropped(*item); });
    Subscriptions += returnItem_.AddListener([this] {
        // Once serving has begun, the item stays under the glass.
        if (placedItem_ && View->Interactable) sendHome(*placedItem_);
    });
    Subscriptions += serve_.AddListener([this] { View->Serve(); });
}

void DrinkMixingTablePresenter::OnDispose() {
    // By now held_ may hold something else, which must not be cleared.
    if (held_.HasValue() && held_.Is(*this)) held_.Clear();
    TableThingPresenter::OnDispose();
}

void DrinkMixingTablePresenter::PickUp() {
    if (!View->Interactable || View->IsHeld()) return;
    // Must come before held_.Set(), because the other item's PutDown() clears held_.
    if (held_.HasValue()) held_->PutDown();
    Audio::setParam(SoundBank::instance().HeldIngredientParameterName, 0);
    View->PickUp();
    held_.Set(Shared<HeldItem>(this));
}

void DrinkMixingTablePresenter::PutDown() {
    if (!View->IsHeld()) return;
    // Keeps this object alive to the end of the method, as held_ may have the last other
    // reference.
    const auto self = Shared<HeldItem>(this);
    held_.Clear();
    StopPouring();
    View->SetPourDistance(std::numeric_limits<float>::infinity());
    View->PutDown();
    View->ReturnHome();
    mix_.RewindTo(mix_.Fill()); // an open portion ends here
    mix_.IsPouring = false;
    released_.Fire();
}

// levelSettled_ fires on each call, even if nothing was being emptied, and ahead of the last
// PouredOutTo.
void DrinkMixingTablePresenter::StopPouring() {
    levelSettled_.Fire();
    View->StopPourOut();
}

std::optional<PourFlow> DrinkMixingTablePresenter::Flow() const {
    const auto lip = View->Lip();
    return lip ? std::optional(PourFlow{*lip, View->SurfaceColour()}) : std::nullopt;
}

// Null for the glass too, as it cannot be poured into itself. The pointer is borrowed from held_,
// so fetch it anew rather than store it.
HeldItem* DrinkMixingTablePresenter::pouredIn() const {
    return held_.HasValue() && !held_->IsGlass() ? held_.Value().get() : nullptr;
}

bool DrinkMixingTablePresenter::wouldCatch() const {
    if (held_.HasValue()) return held_->IsGlass() || isFlowing_;
    const auto thing = things_.Find([](const IInteractable& one) { return one.IsHeld(); });
    return thing && View->Interactable && View->TakesUnderneath(thing->Transform().position());
}

void DrinkMixingTablePresenter::setFlowing(HeldItem* bottle, bool flowing) {
    // Bottle and queue are touched on a change only. The bottle may be null here when it was put
    // down, which has already stopped it.
    if (std::exchange(isFlowing_, flowing) == flowing) return;
    if (!flowing) fallingTicks_.clear(); // what misses the glass is lost
    if (bottle) flowing ? bottle->StartPouring() : bottle->StopPouring();
}

void DrinkMixingTablePresenter::fixedTick() {
    HeldItem* bottle = pouredIn();
    const bool isFull = mix_.Fill() >= 1;
    setFlowing(bottle, bottle && !isFull && View->Interactable && View->Catches(bottle->PourPoint()));
    if (!isFlowing_) return;
    bottle->StartPouring(); // the pot stops it when a long frame takes it from there to here
    bottle->ReachOver(View->NearestToPourAt(bottle->PourPoint().x));

    const MixingConfig& config = MixingConfig::instance();
    const float now = Time::fixedTime();
    // Each tick with a running stream queues one arrival, later the farther it has to fall: at 0.1
    // s per unit, a drop of 2 units lands 0.2 s on. Before the bottle has tilted enough there is
    // no flow and nothing is queued.
    if (const auto flow = bottle->Flow())
        fallingTicks_.push_back(now + (flow->From.y - View->SurfaceHeight()) * config.StreamSecondsPerUnit);
    // Several may be due in one tick, since a rising surface shortens the fall.
    while (!fallingTicks_.empty() && fallingTicks_.front() <= now) {
        fallingTicks_.pop_front();
        mix_.Pour(config.PourAmountPerTick, bottle->Ingredient().value_or(IngredientCategory{}));
    }
}

void DrinkMixingTablePresenter::refreshLiquid() {
    std::vector<Color> layers;
    for (const IngredientCategory portion : mix_.Portions())
        layers.push_back(MixingConfig::instance().ColourOf(portion));
    View->SetLiquid(mix_.Fill(), std::move(layers));
}

void DrinkMixingTablePresenter::onItemDropped(IMixingItem& item) {
    if (View->Interactable && View->TakesUnderneath(item.Position())) {
        // The old item goes first, because sendHome() clears the base item and would otherwise
        // wipe out the new one. Dropping the same item again just places it anew.
        if (placedItem_ && placedItem_ != &item) sendHome(*placedItem_);
        placedItem_ = &item;
        item.PlaceUnder(View->ItemAnchor());
        return mix_.SetBaseItem(items_.GetByKey(item.Key()));
    }
    sendHome(item);
}

void DrinkMixingTablePresenter::sendHome(IMixingItem& item) {
    item.ReturnHome();
    // An item that was not under the glass leaves the mix as it is.
    if (placedItem_ != &item) return;
    placedItem_ = nullptr;
    mix_.ClearBaseItem();
}
