#include "engine/render/Painter.h"
#include "engine/text/Fonts.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Selection.h"
#include "engine/ui/UiTree.h"

namespace engine {

namespace {

constexpr Color kLamplight{1, 0.80f, 0.42f, 1};

// A soft frame for a selected control that has no picture of its own for it, so that a player without a mouse always
// knows where they are.
void drawFocus(Painter& painter) {
    const Selectable* control = EventSystem::navigating() ? detail::selectedControl() : nullptr;
    if (!control || control->sprites.selected || control->navigation.mode == Navigation::None) return;
    if (!control->object().rect() || !detail::shown(control->object())) return;

    constexpr std::array<std::pair<float, float>, 4> rings{
        {{2, 0.95f}, {3, 0.5f}, {4, 0.25f}, {5, 0.1f}}}; // width, alpha
    Rect inner = control->object().rect()->screenBounds();
    for (auto [width, alpha] : rings) {
        const Rect outer{inner.x - width, inner.y - width, inner.width + 2 * width, inner.height + 2 * width};
        const Color color = kLamplight.withAlpha(alpha);
        painter.fill({outer.x, outer.y, outer.width, width}, color);
        painter.fill({outer.x, inner.max().y, outer.width, width}, color);
        painter.fill({outer.x, inner.y, width, inner.height}, color);
        painter.fill({inner.max().x, inner.y, width, inner.height}, color);
        inner = outer;
    }
}

}

void detail::drawUi(Painter& painter) {
    trimGlyphs();
    const UiPicture& ui = visibleUi();
    int clip = -1;
    for (const UiItem& item : ui.items) {
        if (item.alpha <= 0) continue;
        if (item.clip != clip) {
            if (clip >= 0) painter.popClip();
            if (item.clip >= 0) painter.pushClip(ui.clips[size_t(item.clip)]);
            clip = item.clip;
        }
        guarded("paint", item.graphic, [&] { item.graphic->paint(painter, {1, 1, 1, item.alpha}); });
    }
    if (clip >= 0) painter.popClip();
    drawFocus(painter);
}

}
