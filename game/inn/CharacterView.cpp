#include "game/inn/CharacterView.h"

#include "engine/core/Log.h"

void CharacterView::FadeIn() {
    object().setActive(true);
    figure_->alpha = hiddenColour_.a;
    fadeTo(true, std::exchange(SkipNextFade, false) ? 0 : fadeDuration_).ease(Ease::OutQuad);
}

void CharacterView::FadeOut(std::function<void()> done) {
    fadeTo(false, fadeDuration_).ease(Ease::InQuad).onDone(std::move(done));
}

Tween CharacterView::fadeTo(bool shown, float seconds) {
    const auto tint = [](Color color) { return color.withAlpha(1); };
    const Color from = shown ? hiddenColour_ : shownColour_, to = shown ? shownColour_ : hiddenColour_;
    if (tint(from) != Color() || tint(to) != Color())
        for (auto* part : object().allInChildren<SpriteRenderer>(true))
            Tweens::color(part->object(), tint(from), tint(to), seconds);
    fade_.cancel();
    return fade_ = Tweens::alpha(*figure_, to.a, seconds);
}

void StaticCharacterPresenter::Initialize() {
    CharacterPresenter::Initialize();
    Subscriptions += pose_.AddListener([this](const CharacterPose& pose) {
        if (pose.CharacterId == Id()) Log::error(Id() + " only sits there and takes no pose");
    });
}
