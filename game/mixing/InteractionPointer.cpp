/*
 * Lets stick or arrow keys move a focus among the things on the mixing table and pick up, carry
 * and put down the focused one. The view reports the stick in every update, and onStick passes a
 * push to moveFocus or, when the thing is held, to carry. Which thing is focused or held is known
 * only to the things themselves, so it is looked up each time. Picking up and putting down are
 * announced by signals, which also switch the key hints.
 */
#include "game/mixing/InteractionPointer.h"

#include "engine/render/Camera.h"
#include "engine/time/Timers.h"
#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/input/InputDeviceManager.h"
#include "game/persistence/ISaveService.h"

#include <algorithm>
#include <limits>

namespace {

float angleBetween(Vec2 a, Vec2 b) { // degrees
    const float lengths = a.length() * b.length();
    if (lengths < 1e-15f) return 0;
    // Rounding can push the quotient slightly beyond 1, where acos has no result.
    return std::acos(std::clamp((a.x * b.x + a.y * b.y) / lengths, -1.0f, 1.0f)) * kDegrees;
}

bool isOnScreen(Vec3 world) {
    const Camera* camera = Camera::main();
    if (!camera) return false;
    const Rect screen = camera->pixelRect();
    const Vec3 point = camera->worldToScreen(world);
    return point.x >= screen.x && point.x < screen.x + screen.width && point.y >= screen.y &&
           point.y < screen.y + screen.height;
}

}

int FindFocusTarget(Vec2 direction, std::span<const Vec2> offsets, const FocusCone& cone) {
    const float halfCone = cone.Angle / 2;
    int best = -1;
    float bestScore = std::numeric_limits<float>::infinity();
    for (size_t i = 0; i < offsets.size(); ++i) {
        const float angle = angleBetween(direction, offsets[i]);
        if (angle > halfCone) continue;
        // Being off the direction counts as extra distance. With a cone of 90 degrees and a weight
        // of 1, something 1.5 away at 22.5 degrees scores 1.5 * 1.5 = 2.25 and loses to something
        // 2 away straight ahead.
        const float score = offsets[i].length() * (1 + angle / halfCone * cone.AngleWeight);
        if (score >= bestScore) continue;
        best = int(i);
        bestScore = score;
    }
    return best;
}

void InteractionPointerView::awake() {
    taps_ = GameConfig::instance().InputActions()[DrinkMixingActions::MovePointer].performed.on(
        [this](InputAction& action) { tapped_ = action.readVec2(); });
}

void InteractionPointerView::update() {
    const Vec2 stick = GameConfig::instance().InputActions()[DrinkMixingActions::MovePointer].readVec2();
    // A key pressed and released between two updates already reads as zero here, so the callback's
    // value stands in for it, once.
    const Vec2 tapped = std::exchange(tapped_, {});
    // Fires at rest too: onStick needs the zero to notice that the stick was let go.
    StickMoved.Fire(stick == Vec2{} ? tapped : stick);
}

InteractionPointer::InteractionPointer(SharedList<IInteractable>& interactables, IAppStateService& appState,
                                       ISaveService& saves, sig::OrderAdvanceSignal& orderAdvance,
                                       sig::PropOpenedSignal& propOpened, sig::BlockActionButtonSignal& pickedUp,
                                       sig::UnblockActionButtonSignal& putDown, sig::HintKeySignal& hintKey)
    : interactables_(interactables), appState_(appState), saves_(saves), orderAdvance_(orderAdvance),
      propOpened_(propOpened), pickedUp_(pickedUp), putDown_(putDown), hintKey_(hintKey) {}

void InteractionPointer::Initialize() {
    const GameInputActions& input = GameConfig::instance().InputActions();
    Subscriptions += input[DrinkMixingActions::PickUp].performed.on([this](InputAction&) { onToggle(); });
    Subscriptions += input[DrinkMixingActions::Confirm].performed.on([this](InputAction&) { onConfirm(); });
    Subscriptions += View->StickMoved.AddListener([this](Vec2 stick) { onStick(stick); });
    Subscriptions += appState_.InputModeChanged().AddListener([this](InputMode mode) {
        // Whatever is held is put down on a change of device; the focus then survives only for the
        // gamepad.
        resetAll();
        if (mode == InputMode::Gamepad) return;
        if (const Item item = focused()) item->SetFocused(false);
    });
    Subscriptions += putDown_.AddListener([this] { // also when nothing was held, such as below a lesson
        // The signal also comes from resetAll with nothing in hand, so the free hints are sent
        // only if the held ones were shown.
        if (std::exchange(hintsAtHeld_, false)) hintKey_.Fire(std::string(kFreeHints));
    });
    Subscriptions += propOpened_.AddListener([this] { resetAll(); });
}

InteractionPointer::Item InteractionPointer::focused() const {
    return interactables_.Find([](const IInteractable& item) { return item.IsFocused(); });
}

void InteractionPointer::onStick(Vec2 stick) {
    if (stick == Vec2{}) { // the next push is a new one, unless the stick only springs back
        constexpr float kSpringBack = 0.03f;
        pace_ = 0;
        pushed_ = {};
        // Let go at 10.0 with the next move due at 10.4, the stick may move the focus again from
        // 10.03. Further updates at rest can't delay that, as the earlier time wins.
        nextFocusMove_ = std::min(nextFocusMove_, Time::time() + kSpringBack);
    }
    if (appState_.CurrentAppState() != AppStateId::DrinkMixing) return;
    if (interactables_.Count() == 0) return;
    Item item = focused();
    // With mouse and keyboard a resting stick gives no focus to anything; with the gamepad
    // something gets it even without a push.
    if (appState_.CurrentInputMode() == InputMode::KeyboardMouse && stick == Vec2{}) {
        if (item && !item->IsHeld() && IsMouseMoving()) item->SetFocused(false); // the keys work beside it
        return;
    }
    if (!item) {
        item = interactables_[0];
        item->SetFocused(true);
    }
    if (stick == Vec2{}) return;
    if (item->IsHeld())
        carry(*item, stick);
    else
        moveFocus(*item, stick);
}

void InteractionPointer::moveFocus(IInteractable& from, Vec2 stick) {
    const float turn = angleBetween(stick, pushed_); // a finger may press the next arrow before it lets go of the last
    // Going from right to up is a turn of 90 degrees and moves at once. A straight reversal is no
    // new push and waits, unless the stick was at rest in between.
    const bool isNewPush = turn > 60 && turn < 120;
    if (Time::time() < nextFocusMove_ && !isNewPush) return;
    // Set before the search, so a push that finds nothing has to wait as well.
    nextFocusMove_ = Time::time() + View->RepeatDelay;
    pushed_ = stick;

    std::vector<Item> candidates;
    std::vector<Vec2> offsets;
    for (const Item& item : interactables_) {
        if (item.get() == &from || item->IsUnavailable()) continue;
        // Both lists grow together, because the index found among the offsets is used for the
        // candidates.
        candidates.push_back(item);
        offsets.push_back((item->Transform().position() - from.Transform().position()).xy());
    }
    const int target = FindFocusTarget(stick, offsets, View->Cone);
    if (target < 0) return;
    from.SetFocused(false);
    candidates[size_t(target)]->SetFocused(true);
}

void InteractionPointer::carry(IInteractable& held, Vec2 stick) {
    const SpeedRange& range = GameConfig::instance().MoveSpeedRanges.Pointer;
    // Starts at 0.3 of the set speed and reaches all of it after half a second: at a quarter, pace
    // is 0.5 and the factor 0.65. Letting go of the stick starts it over.
    const float speed = range.At(saves_.Settings().GetFloat(SettingKey::PointerSpeed)) * lerp(0.3f, 1.0f, pace_);
    pace_ = std::min(1.0f, pace_ + Time::delta() / 0.5f);
    Vec3 place = held.Transform().position() + Vec3(stick * speed * Time::delta());
    // A step that would leave the screen is dropped entirely; the height is limited only
    // afterwards.
    if (!isOnScreen(place)) return;
    place.y = std::clamp(place.y, View->MinimumHeight, View->MaximumHeight);
    held.Transform().setPosition(place);
}

void InteractionPointer::onToggle() {
    const Item item = focused();
    if (!item) { // the keyboard joins the mouse
        if (interactables_.Count() > 0) interactables_[0]->SetFocused(true);
        return;
    }
    if (item->IsHeld()) return putDown(item);
    item->PickUp();
    // PickUp may leave the thing where it is, and then nothing must be announced.
    if (!item->IsHeld()) return;
    if (item->Transform().position().y < View->CarryHeight) // above the rim of the glass
        rise_ = Tweens::moveY(item->Transform().object(), View->CarryHeight, 0.25f).ease(Ease::OutQuad);
    pickedUp_.Fire();
    hintKey_.Fire(std::string(kHeldHints));
    hintsAtHeld_ = true;
}

void InteractionPointer::onConfirm() {
    const Item item = focused();
    if (item && item->IsHeld())
        putDown(item);
    else
        orderAdvance_.Fire();
}

void InteractionPointer::putDown(const Item& held) {
    // Otherwise the rise could go on lifting a thing that is no longer held.
    rise_.cancel();
    held->SetFocused(false);
    putDown_.Fire();
    held->PutDown();
    // Putting it down can make it unavailable, so this is asked only afterwards; the focus then
    // goes to the first in the list.
    const Item next = held->IsUnavailable() && interactables_.Count() > 0 ? interactables_[0] : held;
    next->SetFocused(true);
}

// The focus stays where it is.
void InteractionPointer::resetAll() {
    rise_.cancel();
    // Fired even when nothing is held, so that listeners return to the free state in any case.
    putDown_.Fire();
    PutEverythingDown(interactables_);
}

void PutEverythingDown(SharedList<IInteractable>& things) {
    const std::vector<std::shared_ptr<IInteractable>> all(things.begin(), things.end()); // the list may change
    for (const auto& thing : all) {
        if (!thing->IsHeld()) continue;
        thing->PutDown();
        if (thing->IsFocused()) thing->SetFocused(true); // its taste is shown again
    }
}
