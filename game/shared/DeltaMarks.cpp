/*
 * Shows a signed change as a row of plus or minus marks, which pulse while it is tentative.
 */
#include "game/shared/DeltaMarks.h"

#include "engine/anim/Tweens.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Graphic.h"

using namespace engine;

void ShowMark(GameObject& mark, bool shown, bool blink, float blinkTime) {
    Tweens::cancelAll(mark);
    mark.setActive(shown);
    // A cancelled blink can leave the mark half faded, so full alpha is restored first.
    if (auto* graphic = mark.get<Graphic>()) graphic->setColor(graphic->color().withAlpha(1));
    if (auto* sprite = mark.get<SpriteRenderer>()) sprite->setAlpha(1);
    if (shown && blink) Tweens::alpha(mark, 0.6f, blinkTime).pingPong().ease(Ease::InOutQuad);
}

void DeltaMarks::Show(int delta, bool blink) {
    // With delta 2 the first two plus marks show; below, -delta is -2 and hides every minus mark.
    for (int i = 0; i < int(plusMarks_.size()); ++i) ShowMark(*plusMarks_[size_t(i)], i < delta, blink, blinkTime_);
    for (int i = 0; i < int(minusMarks_.size()); ++i) ShowMark(*minusMarks_[size_t(i)], i < -delta, blink, blinkTime_);
}
