#include "game/shared/DeltaMarks.h"

#include "engine/anim/Tweens.h"
#include "engine/ui/Graphic.h"

#include <algorithm>

using namespace engine;

void DeltaMarks::Show(int delta, bool blink) {
    for (const auto* marks : {&plusMarks_, &minusMarks_})
        for (const Ref<GameObject>& mark : *marks) {
            Tweens::cancelAll(*mark);
            mark->setActive(false);
            if (auto* graphic = mark->get<Graphic>()) graphic->setColor(graphic->color().withAlpha(1));
        }
    const auto& shown = delta >= 0 ? plusMarks_ : minusMarks_;
    const size_t count = std::min({size_t(std::abs(std::clamp(delta, -2, 2))), shown.size()});
    for (size_t i = 0; i < count; ++i) {
        shown[i]->setActive(true);
        if (blink) Tweens::alpha(*shown[i], 0, blinkTime_).pingPong().ease(Ease::InOutCubic);
    }
}
