/*
 * Moves a note through its life on a board: it flies in, lies tilted, rises under the pointer,
 * follows a drag or the keys, and slides to rest. Pointer events end in BringToFront or lower,
 * which tell the owner through Raised and Lowered. Drag and keys share follow, which records the
 * last step; KeepInsideBounds later turns that step into a swing. home_ is the place the note is
 * bound for, and it stands in for the real position while a flight, a slide or a delayed return is
 * under way.
 */
#include "game/shared/InteractiveItemView.h"

#include "engine/core/Random.h"
#include "engine/system/Screen.h"
#include "engine/time/Timers.h"
#include "engine/ui/RectTransform.h"
#include "game/config/BoardConfig.h"
#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/config/SoundBank.h"
#include "game/input/IAppStateService.h"
#include "game/things/records/RumorGroupRecord.h"

#include <algorithm>

namespace {

constexpr float kBelowTheScreen = -250;
constexpr float kStill = 2; // a last step of fewer pixels gives no swing

// How far `from`…`to` must be moved to lie within `low`…`high`; what is too long is centred.
float wayInside(float from, float to, float low, float high) {
    // For -10…130 within 0…100 the shift is (100 - 120) / 2 = -10, which leaves 20 sticking out at
    // both ends.
    if (to - from > high - low) return (low + high - from - to) / 2;
    // What fits can stick out on one side at most, so one term is zero: -10…30 within 0…100 gives
    // 10, and 80…120 gives -20.
    return std::max(low - from, 0.0f) + std::min(high - to, 0.0f);
}

}

// Must run before the note is raised, let go or moved by keys, since those use the sounds and the
// app state unchecked.
void InteractiveItemView::CreateSounds(IAudioEventTracker& tracker, IAppStateService& appState) {
    const SoundBank& bank = SoundBank::instance();
    raiseSound_.emplace(tracker, bank.ItemRaiseSound);
    DropSound.emplace(tracker, bank.ItemSecondarySound);
    slideSound_.emplace(tracker, bank.ItemSlideSound);
    appState_ = &appState;
}

// Keeps a pointer to the piece, which must outlive the note.
void InteractiveItemView::BindRecord(const RumorPiece& piece, std::string text, bool seen, bool hideMarker) {
    Record = &piece;
    SetText(std::move(text));
    marker_->setActive(!seen && !hideMarker);
}

void InteractiveItemView::BringToFront() {
    raised_ = true;
    RandomTilt(true, false);
    TweenScale(BoardConfig::instance().RaisedScale);
    transform().setAsLastSibling();
    Raised.Fire();
    MarkSeen();
    raiseSound_->Play();
}

// Settles the note like lower(), but fires no Lowered, for an owner that has already dealt with
// the putting down.
void InteractiveItemView::ResetHover() {
    raised_ = false;
    TweenScale(1);
}

void InteractiveItemView::lower() {
    raised_ = false;
    Lowered.Fire();
    TweenScale(1);
}

void InteractiveItemView::TweenScale(float factor) {
    scaleTween_.cancel();
    scaleTween_ = Tweens::scale(object(), {factor, factor, factor}, BoardConfig::instance().TweenDuration);
}

void InteractiveItemView::RandomTilt(bool upright, bool immediate) {
    tiltTween_.cancel();
    const BoardConfig& config = BoardConfig::instance();
    const Vec3 tilt{0, 0, upright ? 0 : Random::range(-config.MaxTilt, config.MaxTilt)};
    if (immediate) return transform().setEuler(tilt);
    tiltTween_ = Tweens::rotate(object(), tilt, config.TweenDuration);
}

void InteractiveItemView::MarkSeen() {
    Seen.Fire(Record->Id);
    marker_->setActive(false);
}

void InteractiveItemView::PlayTrigger() {
    if (animator_) animator_->setTrigger("hint");
}

Vec3 InteractiveItemView::RestingPlace() const {
    // On its way the note's own position is just a point in between, so the goal is given instead.
    return moveTween_.running() || returning_.live() ? home_ : transform().position();
}

void InteractiveItemView::MoveTo(Vec3 target) {
    home_ = target;
    transform().setPosition({target.x, kBelowTheScreen, target.z});
    // The higher the place, the longer the flight: y 600 at a speed of 1200 takes half a second. A
    // place below the lower edge would give a negative time, hence the 0.
    const float seconds = std::max(target.y / BoardConfig::instance().FlyInSpeed, 0.0f);
    moveTween_ = Tweens::move(object(), target, seconds).ease(Ease::OutExpo).onDone([this] { Interactable = true; });
}

void InteractiveItemView::MoveByInput(float speedSetting) {
    const GameConfig& config = GameConfig::instance();
    const bool onRumorBoard = appState_->CurrentAppState() == AppStateId::RumorBoard;
    const Vec2 direction = onRumorBoard ? config.InputActions()[RumorActions::MoveItem].readVec2()
                                        : config.InputActions()[DefaultUIActions::Navigate].readVec2();
    const MoveSpeeds& speeds = config.MoveSpeedRanges;
    const float speed = (onRumorBoard ? speeds.BoardItems : speeds.OtherItems).At(speedSetting) * 100;
    const Vec2 place = transform().position().xy() + direction * (speed * Time::delta());
    const Vec2 corner = Screen::size();
    follow({std::clamp(place.x, 0.0f, corner.x), std::clamp(place.y, 0.0f, corner.y)});
}

void InteractiveItemView::follow(Vec2 hand) {
    // A waiting return or a running slide would pull the note out of the hand again.
    returning_.end();
    moveTween_.cancel();
    lastPosition_ = transform().position();
    transform().setPosition(hand);
}

Vec3 InteractiveItemView::nearestInside(const Bounds& area, Vec3 place) const {
    const float scale = transform().localScale().x; // measured as it will lie there, not raised
    // The divisions below need a scale other than zero.
    if (scale == 0) return place;
    const Rect raised = transform().asRect()->screenBounds();
    const Vec2 here = transform().position().xy();
    // The edges are taken relative to the note's position and scaled back: at scale 1.25 an edge
    // 50 pixels away counts as 40.
    const Vec2 from = place.xy() + (raised.min() - here) / scale, to = place.xy() + (raised.max() - here) / scale;
    return place +
           Vec3(wayInside(from.x, to.x, area.min.x, area.max.x), wayInside(from.y, to.y, area.min.y, area.max.y));
}

Vec3 InteractiveItemView::KeepInsideBounds(const Bounds& area) {
    slideSound_->Play();
    const Vec3 place = home_ = transform().position();
    Vec3 target = nearestInside(area, place);
    // wayInside gives exact zeros for a note that lies within, so plain equality tells whether it
    // had to be moved.
    if (target == place) {
        const Vec3 lastStep = place - lastPosition_;
        if (lastStep.length() < kStill) return place;
        // The swing goes on in the direction of the last step: a step of (6, 8) with a
        // SlideDistance of 50 adds (30, 40). It is fitted into the area again, so it cannot carry
        // the note off the board.
        target = nearestInside(area, place + lastStep.normalized() * BoardConfig::instance().SlideDistance);
    }
    SlideTo(target);
    return target;
}

void InteractiveItemView::SlideTo(Vec3 place) {
    home_ = place;
    moveTween_.cancel();
    moveTween_ = Tweens::move(object(), place, 4 * BoardConfig::instance().TweenDuration).ease(Ease::OutQuart);
}

void InteractiveItemView::ReturnHomeAfterDelay() {
    // The random wait of up to five fixed steps lets notes sent home together set off apart. home_
    // is read when the wait is over, not now.
    returning_ = after(Random::value() * Time::fixedStep * 5, [this] {
        SlideTo(home_);
        slideSound_->Play();
    });
}

void InteractiveItemView::SetCarried(bool carried) {
    // The navigation mode is itself the record of being carried; IsCarried reads it back, so
    // nothing else should set it to None.
    selectable_->navigation.mode = carried ? Navigation::None : Navigation::Automatic;
}
bool InteractiveItemView::IsCarried() const { return selectable_->navigation.mode == Navigation::None; }

void InteractiveItemView::onPointerEnter(const PointerEvent&) {
    if (Interactable && !raised_) BringToFront();
}

void InteractiveItemView::onPointerExit(const PointerEvent&) {
    // A fast drag or a push by keys can leave the pointer behind, and the note must stay raised
    // then.
    if (Interactable && !dragging_ && !IsCarried() && raised_) lower();
}

void InteractiveItemView::onBeginDrag(const PointerEvent& pointer) {
    if (!Interactable) return;
    lastPosition_ = transform().position();
    // Keeps the grip where it was taken: a note at (300, 200) pressed at (310, 190) stays (-10,
    // 10) from the pointer.
    dragOffset_ = lastPosition_ - pointer.position;
    dragging_ = true;
    // dragging_ has to be set by now, because LoosePapers asks IsDragging in its listener to tell
    // a drag from a mere hover.
    Raised.Fire();
    if (!raised_) BringToFront();
}

void InteractiveItemView::onDrag(const PointerEvent& pointer) {
    if (!Interactable || !dragging_) return;
    follow(pointer.position + dragOffset_.xy());
}

void InteractiveItemView::onEndDrag(const PointerEvent&) {
    if (!Interactable || !dragging_) return;
    // Cleared before Lowered fires, so listeners find the drag already over.
    dragging_ = false;
    lower();
}
