#include "game/inn/CharacterView.h"

#include "engine/core/Log.h"

void CharacterView::FadeIn() {
    object().setActive(true);
    fade_.cancel();
    figure_->alpha = 0;
    fade_ = Tweens::value(object(), 0, 1, std::exchange(SkipNextFade, false) ? 0 : fadeDuration_)
                .ease(Ease::OutQuad)
                .onStep([this](float alpha) { figure_->alpha = alpha; });
}

void CharacterView::FadeOut(std::function<void()> done) {
    fade_.cancel();
    fade_ = Tweens::value(object(), figure_->alpha, 0, fadeDuration_)
                .ease(Ease::InQuad)
                .onStep([this](float alpha) { figure_->alpha = alpha; })
                .onDone(std::move(done));
}

void StaticCharacterPresenter::Initialize() {
    CharacterPresenter::Initialize();
    Subscriptions += pose_.AddListener([this](const CharacterPose& pose) {
        if (pose.CharacterId == Id()) Log::error(Id() + " only sits there and takes no pose");
    });
}
