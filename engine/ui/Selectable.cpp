#include "engine/ui/Selectable.h"

#include "engine/system/Screen.h"
#include "engine/ui/Controls.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Selection.h"
#include "engine/ui/UiTree.h"

#include <limits>

namespace engine {

bool Selectable::reacts() const {
    if (!interactable_ || !activeAndEnabled()) return false;
    for (const Transform* at = &transform(); at; at = at->parent())
        if (auto* group = at->object().get<CanvasGroup>(); group && (!group->interactable || group->alpha <= 0))
            return false;
    return true;
}

void Selectable::select() { EventSystem::select(&object()); }
bool Selectable::isSelected() const { return EventSystem::selected() == &object(); }
bool Selectable::navigate(Direction) { return false; }

// ---- Where a direction leads --------------------------------------------------------------------------------------

namespace {

// A control's rectangle turned so that the direction asked for points right.
struct Place {
    float near, far, low, high;
    float middle() const { return (near + far) / 2; }
    float height() const { return (low + high) / 2; }
};
Place placeOf(Rect area, Direction direction) {
    const Vec2 min = area.min(), max = area.max();
    switch (direction) {
    case Direction::Left:
        return {-max.x, -min.x, min.y, max.y};
    case Direction::Right:
        return {min.x, max.x, min.y, max.y};
    case Direction::Up:
        return {min.y, max.y, min.x, max.x};
    case Direction::Down:
        return {-max.y, -min.y, min.x, max.x};
    }
    return {};
}

constexpr float kUnreachable = std::numeric_limits<float>::infinity();

// Straight ahead counts most; what lies beside the way is reached only when it is more ahead than aside.
float wayTo(const Place& from, const Place& to) {
    const float overlap = 0.3f * std::min(from.far - from.near, to.far - to.near);
    if (to.near < from.far - overlap || to.middle() <= from.middle()) return kUnreachable;
    const float ahead = std::max(0.0f, to.near - from.far);
    const float aside = std::max({0.0f, to.low - from.high, from.low - to.high});
    const float slant = std::abs(to.height() - from.height());
    if (aside > 0 && slant > 2 * (to.middle() - from.middle())) return kUnreachable;
    // How much of the smaller one lies beside the other: what is truly in the same row beats what is merely nearer.
    const float shared = std::min(from.high, to.high) - std::max(from.low, to.low);
    const float astray = std::min(from.high - from.low, to.high - to.low) - std::max(0.0f, shared);
    return ahead + 3 * aside + 6 * astray + 0.1f * slant;
}

// The player could press it with the mouse, now or after scrolling.
bool withinReach(const Selectable& control) {
    if (!control.reacts() || control.navigation.mode == Navigation::None || !control.object().rect()) return false;
    if (!detail::shown(control.object())) return false;
    const Vec2 middle = control.object().rect()->screenBounds().center();
    for (const Transform* at = control.transform().parent(); at; at = at->parent())
        if (at->object().get<ScrollArea>()) return true;
    const Vec2 screen = Screen::size();
    if (!Rect{0, 0, screen.x, screen.y}.contains(middle)) return false;
    const GameObject* top = detail::topmostUi(middle);
    return !top || top->transform().isUnder(control.transform()) || control.transform().isUnder(top->transform());
}

}

Selectable* Selectable::neighbour(Direction direction) const {
    if (navigation.mode == Navigation::None) return nullptr;
    const Ref<Selectable> chosen =
        std::array{navigation.left, navigation.right, navigation.up, navigation.down}[size_t(direction)];
    if (chosen && chosen->activeAndEnabled()) return chosen.get();
    if (navigation.mode == Navigation::Explicit || !object().rect()) return nullptr;

    const Place from = placeOf(object().rect()->screenBounds(), direction);
    std::vector<std::pair<float, Selectable*>> ways;
    for (Selectable* other : detail::indexed<Selectable>()) {
        if (other == this || !other->alive() || !other->object().rect() || !other->activeAndEnabled()) continue;
        const float way = wayTo(from, placeOf(other->object().rect()->screenBounds(), direction));
        if (way < kUnreachable) ways.emplace_back(way, other);
    }
    std::ranges::stable_sort(ways, {}, &std::pair<float, Selectable*>::first);
    for (auto& [way, other] : ways)
        if (withinReach(*other)) return other;
    return nullptr;
}

// ---- Messages -----------------------------------------------------------------------------------------------------

void Selectable::onPointerDown(const PointerEvent&) {
    pressed_ = true;
    scrolling_ = false;
}
void Selectable::onPointerUp(const PointerEvent&) { pressed_ = false; }
void Selectable::onSelect(const PointerEvent*) {}
void Selectable::onDeselect(const PointerEvent*) {}

void Selectable::onBeginDrag(const PointerEvent& event) {
    scrolled_ = nullptr;
    for (const Transform* at = transform().parent(); at && !scrolled_; at = at->parent())
        scrolled_ = at->object().get<ScrollArea>();
    if (!scrolled_) return;
    scrolling_ = true;
    pressed_ = false;
    scrolled_->onBeginDrag(event);
}
void Selectable::onDrag(const PointerEvent& event) {
    if (scrolling_ && scrolled_) scrolled_->onDrag(event);
}
void Selectable::onEndDrag(const PointerEvent& event) {
    if (scrolling_ && scrolled_) scrolled_->onEndDrag(event);
}

void Selectable::onDisable() {
    pressed_ = false;
    if (!object().activeInHierarchy()) detail::forgetSelection(object());
}

// ---- Looks --------------------------------------------------------------------------------------------------------

Ref<Sprite> Selectable::spriteOfState() const {
    if (!interactable_) return sprites.disabled; // one whose group has to wait looks as it will
    if (pressed_ && reacts()) return sprites.pressed;
    if (!detail::isLit(*this)) return {};
    return isSelected() ? sprites.selected : sprites.highlighted;
}

void Selectable::setNormalSprite(Ref<Sprite> sprite) {
    if (auto* image = dynamic_cast<Image*>(targetGraphic.get())) image->setSprite(sprite);
    normal_ = shown_ = sprite;
}

void Selectable::update() {
    auto* image = dynamic_cast<Image*>(targetGraphic.get());
    if (!image || !(sprites.highlighted || sprites.pressed || sprites.selected || sprites.disabled)) return;
    if (image->sprite() != shown_ || !shown_) normal_ = image->sprite(); // somebody has given it another picture
    const Ref<Sprite> wanted = spriteOfState();
    shown_ = wanted ? wanted : normal_;
    if (image->sprite() != shown_) image->setSprite(shown_);
}

// ---- Button and toggle --------------------------------------------------------------------------------------------

void Button::click() { onClick.emit(); }
void Button::submit() { click(); }
void Button::onPointerClick(const PointerEvent&) {
    if (takesClick()) click();
}

void Toggle::awake() { showMark(); }
void Toggle::setOn(bool on) {
    if (std::exchange(on_, on) == on) return;
    showMark();
    onChanged.emit(on);
}
void Toggle::showMark() {
    if (checkmark) checkmark->setEnabled(on_);
}
void Toggle::submit() { setOn(!on_); }
void Toggle::onPointerClick(const PointerEvent&) {
    if (takesClick()) submit();
}

}
