#include "engine/ui/Controls.h"

#include <algorithm>

namespace engine {

namespace {
constexpr float kStepsOfKeys = 20;

const RectTransform& trackOf(const Ref<RectTransform>& handle, const GameObject& control) {
    RectTransform* track = handle && handle->parent() ? handle->parent()->asRect() : nullptr;
    return track ? *track : *control.rect();
}
}

// ---- Slider -------------------------------------------------------------------------------------------------------

void Slider::awake() {
    const float low = std::min(min, max), high = std::max(min, max);
    value_ = std::clamp(whole ? std::round(value_) : value_, low, high);
    place();
}

void Slider::setValue(float value) {
    if (std::isnan(value)) return;
    if (whole) value = std::round(value);
    value = std::clamp(value, std::min(min, max), std::max(min, max));
    if (std::exchange(value_, value) == value) return place();
    place();
    onChanged.emit(value);
}

float Slider::normalized() const { return max == min ? 0 : (value_ - min) / (max - min); }
void Slider::setNormalized(float part) { setValue(lerp(min, max, std::clamp(part, 0.0f, 1.0f))); }

void Slider::place() {
    const float part = normalized();
    if (handle) {
        handle->anchorMin.x = handle->anchorMax.x = part;
        handle->setAnchoredPosition({0, handle->anchoredPosition().y});
    }
    if (!fill) return;
    if (auto* image = fill->get<Image>())
        image->fillAmount = part;
    else
        fill->anchorMax.x = part;
}

bool Slider::navigate(Direction direction) {
    if (direction != Direction::Left && direction != Direction::Right) return false;
    const float step = whole ? 1.0f : std::abs(max - min) / kStepsOfKeys;
    setValue(value_ + (direction == Direction::Right ? step : -step));
    return true;
}

void Slider::onPointerDown(const PointerEvent& event) {
    Selectable::onPointerDown(event);
    if (!reacts()) return;
    dragged_ = true;
    dragBegan.emit();
    onDrag(event);
}
void Slider::onDrag(const PointerEvent& event) {
    if (dragged_ && reacts()) setNormalized(trackOf(handle, object()).fractionAt(event.position).x);
}
void Slider::onPointerUp(const PointerEvent& event) {
    Selectable::onPointerUp(event);
    if (std::exchange(dragged_, false)) dragEnded.emit();
}
void Slider::onDisable() {
    Selectable::onDisable();
    if (std::exchange(dragged_, false)) dragEnded.emit();
}

// ---- Scrollbar ----------------------------------------------------------------------------------------------------

void Scrollbar::setValue(float value) {
    if (std::isnan(value)) return;
    value = std::clamp(value, 0.0f, 1.0f);
    if (steps > 1) value = std::round(value * float(steps - 1)) / float(steps - 1);
    if (std::exchange(value_, value) != value) onChanged.emit(value);
}

bool Scrollbar::navigate(Direction direction) {
    const Direction back = vertical ? Direction::Up : Direction::Left,
                    on = vertical ? Direction::Down : Direction::Right;
    if (direction != back && direction != on) return false;
    const float step = steps > 1 ? 1 / float(steps - 1) : 0.1f;
    setValue(value_ + (direction == on ? step : -step));
    return true;
}

void Scrollbar::onPointerDown(const PointerEvent& event) {
    Selectable::onPointerDown(event);
    follow(event);
}
void Scrollbar::onDrag(const PointerEvent& event) { follow(event); }

void Scrollbar::follow(const PointerEvent& event) {
    if (!reacts() || size >= 1) return;
    const Vec2 at = trackOf(handle, object()).fractionAt(event.position);
    setValue(((vertical ? 1 - at.y : at.x) - size / 2) / (1 - size)); // the handle's middle under the pointer
}

void Scrollbar::update() {
    Selectable::update();
    if (!handle) return;
    const float part = std::clamp(size, 0.0f, 1.0f), start = value_ * (1 - part);
    if (vertical) {
        handle->anchorMin.y = 1 - start - part;
        handle->anchorMax.y = 1 - start;
    } else {
        handle->anchorMin.x = start;
        handle->anchorMax.x = start + part;
    }
}

}
