#include "game/inn/CharacterView.h"

#include "engine/core/Log.h"

void CharacterView::FadeIn() {
    object().setActive(true);
    fade_.cancel();
    figure_->alpha = 0;
    fade_ = Tweens::alpha(*figure_, 1, std::exchange(SkipNextFade, false) ? 0 : fadeDuration_).ease(Ease::OutQuad);
}

void CharacterView::FadeOut(std::function<void()> done) {
    fade_.cancel();
    fade_ = Tweens::alpha(*figure_, 0, fadeDuration_).ease(Ease::InQuad).onDone(std::move(done));
}

void StaticCharacterPresenter::Initialize() {
    CharacterPresenter::Initialize();
    Subscriptions += pose_.AddListener([this](const CharacterPose& pose) {
        if (pose.CharacterId == Id()) Log::error(Id() + " only sits there and takes no pose");
    });
}
