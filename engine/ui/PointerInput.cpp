#include "engine/core/Phases.h"
#include "engine/input/Devices.h"
#include "engine/input/InputActions.h"
#include "engine/text/Fonts.h"
#include "engine/time/Timers.h"
#include "engine/ui/Collider2D.h"
#include "engine/ui/Controls.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Selection.h"
#include "engine/ui/UiTree.h"

namespace engine {

namespace {

constexpr float kDragDistance = 6, kFirstRepeat = 0.5f, kNextRepeat = 0.1f, kScrollStep = 90;

GameObject* handlerAt(GameObject* target) {
    for (Transform* at = target ? &target->transform() : nullptr; at; at = at->parent())
        for (auto& component : at->object().components())
            if (component->alive() && component->enabled() && dynamic_cast<PointerHandler*>(component.get()))
                return &at->object();
    return nullptr;
}

template <class T> T* nearest(GameObject* target) {
    for (Transform* at = target ? &target->transform() : nullptr; at; at = at->parent())
        if (T* component = at->object().get<T>(); component && component->enabled()) return component;
    return nullptr;
}

// Turns what the UI's actions report into messages.
class PointerInput {
  public:
    void dispatch();
    void clear() { *this = {}; }
    GameObject* hovered() const { return hovered_.get(); }
    void rememberSelection() { hadSelection_ = EventSystem::selected() != nullptr; }

  private:
    enum class Kind { Press, Release, Navigate, NavigateEnd, Submit };
    struct Happening {
        Kind kind;
        Vec2 pointer; // where it was; it may have moved on within the same frame
        Direction direction{};
        bool byPlayer = true; // not because its map was switched off or the device taken away
    };
    using Message = void (PointerHandler::*)(const PointerEvent&);

    void listen(InputActions* actions);
    bool pointerListens() const;
    void send(GameObject* object, Message message, const char* what);
    void moveTo(Vec2 position);
    void useKeys();
    void enter(GameObject* object);
    void press();
    bool isSecondOfDoubleClick(GameObject* under, bool isControl);
    void release(bool byPlayer);
    void scroll();
    void navigate(Direction direction);
    void repeatNavigation();

    Ref<InputActions> actions_;
    Bag subscriptions_;
    std::vector<Happening> happenings_;

    Vec2 position_, delta_, pressedAt_;
    GameObject* target_ = nullptr; // under the pointer, in this frame only
    Ref<GameObject> hovered_, pressed_, lastPressed_;
    float lastPressAt_ = 0;
    bool wasOnControl_ = false; // the last press; that control may be gone since
    bool down_ = false, dragging_ = false, seen_ = false, wasLocked_ = false;

    std::optional<Direction> held_;
    float repeatAt_ = 0;
    bool hadSelection_ = false; // when this frame began
};

// Whoever has heard of a press first may have switched its map off since.
bool isOn(const InputAction* action) { return action && action->enabled(); }

Direction mainDirection(Vec2 value) {
    if (std::abs(value.x) > std::abs(value.y)) return value.x < 0 ? Direction::Left : Direction::Right;
    return value.y < 0 ? Direction::Down : Direction::Up;
}

void PointerInput::listen(InputActions* actions) {
    if (actions_ == actions) return;
    actions_ = actions;
    subscriptions_.clear();
    if (!actions) return;

    const auto& ui = actions->ui();
    auto note = [&](InputAction* action, Event<InputAction&> InputAction::*event, Kind kind) {
        if (!action) return;
        subscriptions_ += (action->*event).on([this, kind](InputAction& source) {
            const Vec2 pointer = Input::mouse() ? Input::mouse()->position() : Vec2{};
            const Direction direction = kind == Kind::Navigate ? mainDirection(source.readVec2()) : Direction{};
            happenings_.push_back({kind, pointer, direction, pointerListens() && !InputAccess::isTakenAway()});
        });
    };
    note(ui.click, &InputAction::performed, Kind::Press);
    note(ui.click, &InputAction::canceled, Kind::Release);
    note(ui.navigate, &InputAction::performed, Kind::Navigate);
    note(ui.navigate, &InputAction::canceled, Kind::NavigateEnd);
    note(ui.submit, &InputAction::performed, Kind::Submit);
}

// A locked cursor is hidden: whoever plays with something else must not set off what happens to lie under it.
bool PointerInput::pointerListens() const {
    return actions_ && isOn(actions_->ui().point) && Input::mouse() && !Cursor::locked();
}

void PointerInput::send(GameObject* object, Message message, const char* what) {
    if (!object || !object->alive()) return;
    std::vector<Ref<Component>> listeners; // they may change what the object consists of
    for (auto& component : object->components())
        if (component->alive() && dynamic_cast<PointerHandler*>(component.get())) listeners.emplace_back(*component);
    const PointerEvent event{position_, delta_, pressed_};
    for (auto& listener : listeners)
        if (Component* component = listener.get(); component && component->enabled())
            detail::guarded(what, component, [&] { (dynamic_cast<PointerHandler&>(*component).*message)(event); });
}

void PointerInput::dispatch() {
    listen(InputActions::current());
    const auto happenings = std::exchange(happenings_, {});
    if (!EventSystem::exists()) {
        hovered_ = pressed_ = nullptr;
        down_ = dragging_ = false;
        held_.reset();
        return;
    }
    if (hovered_ && !hovered_->activeInHierarchy()) hovered_ = nullptr;
    if (pressed_ && !pressed_->activeInHierarchy()) pressed_ = nullptr;

    target_ = nullptr;
    if (pointerListens()) moveTo(happenings.empty() ? Input::mouse()->position() : happenings.front().pointer);
    if (Cursor::locked()) {
        wasLocked_ = true;
        release(false);
        enter(nullptr);
    }
    const auto ui = actions_ ? actions_->ui() : InputActions::UiActions{};
    for (const Happening& happening : happenings) {
        if (happening.pointer != position_ && pointerListens()) moveTo(happening.pointer);
        switch (happening.kind) {
        case Kind::Press:
            press();
            break;
        case Kind::Release:
            release(happening.byPlayer);
            break;
        case Kind::Navigate:
            if (!isOn(ui.navigate)) break;
            useKeys();
            held_.reset();
            if (!hadSelection_) break; // whoever selects something now answers this press
            held_ = happening.direction;
            repeatAt_ = Time::time() + kFirstRepeat;
            navigate(happening.direction);
            break;
        case Kind::NavigateEnd:
            held_.reset();
            break;
        case Kind::Submit:
            if (!isOn(ui.submit)) break;
            useKeys();
            if (Selectable* control = detail::selectedControl(); control && control->reacts()) control->submit();
            break;
        }
    }
    if (pointerListens() && Input::mouse()->position() != position_) moveTo(Input::mouse()->position());
    if (down_) send(pressed_.get(), &PointerHandler::onPointerHold, "onPointerHold");
    scroll();
    repeatNavigation();
}

void PointerInput::moveTo(Vec2 position) {
    delta_ = seen_ ? position - position_ : Vec2{};
    seen_ = true;
    position_ = position;
    const bool moved = delta_ != Vec2{} || std::exchange(wasLocked_, false); // only a movement frees it
    if (moved) detail::setNavigating(false);

    target_ = detail::topmostUi(position);
    if (!target_)
        if (Collider2D* collider = Physics2D::atScreen(position)) target_ = &collider->object();
    enter(down_ || !EventSystem::navigating() ? handlerAt(target_) : nullptr);
    if (!down_ || !pressed_ || !moved) return;
    if (!dragging_ && (position_ - pressedAt_).length() >= kDragDistance) {
        dragging_ = true;
        send(pressed_.get(), &PointerHandler::onBeginDrag, "onBeginDrag");
    }
    if (dragging_) send(pressed_.get(), &PointerHandler::onDrag, "onDrag");
}

// The pointer is on nothing until it moves again.
void PointerInput::useKeys() {
    detail::setNavigating(true);
    if (!down_) enter(nullptr);
}

void PointerInput::enter(GameObject* object) {
    if (hovered_ == object) return;
    const Ref<GameObject> entered = object, left = std::exchange(hovered_, entered);
    send(left.get(), &PointerHandler::onPointerExit, "onPointerExit");
    if (hovered_ == entered) send(entered.get(), &PointerHandler::onPointerEnter, "onPointerEnter");
}

void PointerInput::press() {
    if (!pointerListens()) return;
    detail::setNavigating(false);
    if (target_ && !target_->alive()) target_ = nullptr;
    enter(handlerAt(target_));
    const Selectable* control = nearest<Selectable>(target_);
    GameObject* under = handlerAt(target_);
    if (isSecondOfDoubleClick(under, control)) return;
    pressed_ = under;
    pressedAt_ = position_;
    down_ = true;
    dragging_ = false;
    const PointerEvent event{position_, delta_, pressed_};
    const bool canBeLeft = control && control->navigation.mode != Navigation::None; // by keys, once selected
    detail::selectBy(canBeLeft ? &control->object() : nullptr, &event);
    send(pressed_.get(), &PointerHandler::onPointerDown, "onPointerDown");
}

// On what the first press, of a control, has brought up: whoever double-clicks "Load" has not chosen an evening yet.
bool PointerInput::isSecondOfDoubleClick(GameObject* under, bool isControl) {
    constexpr float kDoubleClick = 0.6f; // seconds, for slow hands
    if (under && wasOnControl_ && lastPressed_ != under && Time::time() - lastPressAt_ < kDoubleClick &&
        (position_ - pressedAt_).length() < kDragDistance)
        return true;
    lastPressed_ = under;
    wasOnControl_ = isControl;
    lastPressAt_ = Time::time();
    return false;
}

void PointerInput::release(bool byPlayer) {
    if (!std::exchange(down_, false)) return;
    const Ref<GameObject> released = pressed_;
    if (std::exchange(dragging_, false)) send(released.get(), &PointerHandler::onEndDrag, "onEndDrag");
    send(released.get(), &PointerHandler::onPointerUp, "onPointerUp");
    if (released && byPlayer && pointerListens() && released->activeInHierarchy() && hovered_ == released)
        send(released.get(), &PointerHandler::onPointerClick, "onPointerClick");
    pressed_ = nullptr;
}

void PointerInput::scroll() {
    InputAction* action = actions_ ? actions_->ui().scroll : nullptr;
    const Vec2 steps = action ? action->readVec2() : Vec2{};
    if (steps == Vec2{} || !target_ || !target_->alive()) return;
    auto* area = nearest<ScrollArea>(target_);
    if (!area) return;
    const float sideways = area->vertical ? -steps.x : steps.y - steps.x; // a wheel alone moves either kind
    area->scrollBy(Vec2{sideways, steps.y} * kScrollStep);
}

void PointerInput::navigate(Direction direction) {
    Selectable* control = detail::selectedControl();
    if (!control) return;
    if (control->reacts() && control->navigate(direction)) return;
    if (Selectable* next = control->neighbour(direction)) next->select();
}

void PointerInput::repeatNavigation() {
    if (!held_ || Time::time() < repeatAt_) return;
    repeatAt_ = Time::time() + kNextRepeat;
    const Selectable* control = detail::selectedControl();
    if (control && control->repeats(*held_)) navigate(*held_);
}

PointerInput& pointerInput() {
    static auto* input = new PointerInput; // its subscriptions may end after every static object
    return *input;
}

}

GameObject* detail::pointedAt() { return pointerInput().hovered(); }

void phases::dispatchPointer() { pointerInput().dispatch(); }

void phases::updateLayout() {
    detail::arrangeLayouts();
    detail::revealSelection();
    pointerInput().rememberSelection();
}

void phases::clearUi() {
    pointerInput().clear();
    detail::clearSelection();
    detail::forgetGlyphs();
}

}
