#include "engine/text/Label.h"
#include "engine/ui/Controls.h"

#include <algorithm>

namespace engine {

void Dropdown::awake() {
    Locales::changed().on([this](int) { show(); }).tieTo(*this);
    show();
}

void Dropdown::setValue(int index) {
    if (index == value_ || options.empty()) return;
    index = std::clamp(index, 0, int(options.size()) - 1);
    const bool changed = std::exchange(value_, index) != index;
    show();
    if (changed) onChanged.emit(index);
}

bool Dropdown::navigate(Direction direction) {
    if (direction != Direction::Left && direction != Direction::Right) return false;
    setValue(value_ + (direction == Direction::Right ? 1 : -1));
    return true;
}

void Dropdown::submit() {
    if (!options.empty()) setValue((value_ + 1) % int(options.size()));
}
void Dropdown::onPointerClick(const PointerEvent&) {
    if (takesClick()) submit();
}

void Dropdown::show() {
    if (label && value_ >= 0 && value_ < int(options.size())) label->setText(options[size_t(value_)].text.text());
}

}
