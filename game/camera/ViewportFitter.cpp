#include "game/camera/ViewportFitter.h"

#include "engine/core/Random.h"
#include "engine/system/Screen.h"
#include "game/config/GameConfig.h"

#include <numbers>

Rect LetterboxFor(Vec2 screen) {
    const float ratio = screen.x / screen.y / (16.0f / 9.0f);
    if (ratio < 1) return {0, (1 - ratio) / 2, 1, ratio};
    return {(1 - 1 / ratio) / 2, 0, 1 / ratio, 1};
}

void ViewportFitter::awake() {
    camera_ = get<Camera>();
    originalFieldOfView_ = camera_->fieldOfView;
    fit();
}

void ViewportFitter::update() {
    if (Screen::size() != fittedSize_) fit();
}

void ViewportFitter::fit() {
    fittedSize_ = Screen::size();
    camera_->orthographicSize = GameConfig::instance().OrthographicSize;
    if (fittedSize_.x > 0 && fittedSize_.y > 0) camera_->viewport = LetterboxFor(fittedSize_);
}

void ViewportFitter::SetFieldOfView(float degrees) {
    camera_->fieldOfView = degrees == 0 ? originalFieldOfView_ : degrees;
}

void ViewportFitter::Shake(float strength, float seconds) {
    CancelShake();
    shake_ = Tweens::value(object(), 0, 1, seconds);
    shake_
        .onStep([this, strength](float t) {
            const Vec2 direction = Random::insideUnitSphere().xy();
            camera_->shake = direction * (std::sin(t * std::numbers::pi_v<float>) * strength);
        })
        .onDone([this] { camera_->shake = {}; });
}

void ViewportFitter::CancelShake() {
    shake_.cancel();
    camera_->shake = {};
}
