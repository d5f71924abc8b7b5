#include "game/inn/CharacterView.h"

#include "engine/core/Log.h"

void CharacterView::FadeIn() {
    object().setActive(true);
    figure_->alpha = 0;
    fadeTo(1, std::exchange(SkipNextFade, false) ? 0 : fadeDuration_).ease(Ease::OutQuad);
}

void CharacterView::FadeOut(std::function<void()> done) {
    fadeTo(0, fadeDuration_).ease(Ease::InQuad).onDone(std::move(done));
}

Tween CharacterView::fadeTo(float alpha, float seconds) {
    fade_.cancel();
    return fade_ = Tweens::alpha(*figure_, alpha, seconds);
}

void StaticCharacterPresenter::Initialize() {
    CharacterPresenter::Initialize();
    Subscriptions += pose_.AddListener([this](const CharacterPose& pose) {
        if (pose.CharacterId == Id()) Log::error(Id() + " only sits there and takes no pose");
    });
}
