#include "game/endings/AttachedPanel.h"

#include "engine/text/Label.h"
#include "engine/time/Timers.h"

void ImageStyle::Apply() {
    Image& image = *object().get<Image>();
    image.setSprite(styleSprite_);
    image.setColor(styleColor_);
}

void AttachedPanelView::Build() {
    GameObject& panel = Assets::instantiate(*panel_.Prefab.get(), panel_.Parent.get());
    for (Label* text : panel.allInChildren<Label>()) text->setColor(panel_.Tint);
    if (applyImageStyles_)
        for (ImageStyle* style : panel.allInChildren<ImageStyle>()) style->Apply();
    RectTransform& place = *panel.rect();
    place.setLocalPosition(place.localPosition() - Vec3(0, panel_.Parent->rect().size().y, 0));
    sliding_ = nextFrame([this, &place] { slide(place); }); // by then its layout is done
}

// Up to where its last line stands.
void AttachedPanelView::slide(RectTransform& panel) {
    const RectTransform& lastLine = *panel.child(panel.childCount() - 1).object().rect();
    const float target = std::abs(lastLine.localPosition().y) - panel.object().get<LayoutGroup>()->spacing;
    Tweens::moveLocalY(panel.object(), target, target / slideSpeed_).ease(slideEase_).onDone([this] {
        SlideFinished.Fire();
    });
}
