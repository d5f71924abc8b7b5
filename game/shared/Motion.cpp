/*
 * Draws attention to an object by swinging it in pulses around its starting pose, and switches
 * another component on after a random delay.
 */
#include "game/shared/Motion.h"

#include "engine/core/Random.h"
#include "engine/time/Timers.h"

#include <algorithm>
#include <cmath>
#include <numbers>

void WobbleMotion::start() {
    startPosition_ = transform().localPosition();
    startAngles_ = transform().localEuler();
}

void WobbleMotion::update() {
    const auto wave = [time = Time::time()](float frequency) {
        return std::sin(std::numbers::pi_v<float> * time * frequency);
    };
    // The pulse is cut off at zero, so the object rests for half of each cycle.
    const float swing = wave(wobbleFrequency_) * std::max(0.0f, wave(pulseFrequency_));
    if (wobblePosition_) transform().setLocalPosition(startPosition_ + Vec3(1, 1, 0) * (swing * positionAmplitude_));
    // At a pulse frequency of 1, pulses run in seconds 0–1 and 2–3, but this wave is positive
    // during 0–2, so the second pulse does not rock.
    const bool rocks = wave(pulseFrequency_ / 2) > 0;
    if (wobbleRotation_) transform().setLocalEuler(startAngles_ + Vec3(0, 0, rocks ? swing * rotationAmplitude_ : 0));
}

void DelayedEnable::start() {
    target_->setEnabled(false);
    remaining_ = Random::range(0.0f, maxDelay_);
}

void DelayedEnable::update() {
    remaining_ -= Time::delta();
    if (remaining_ >= 0) return;
    target_->setEnabled(true);
    // Removes this component, not the object it sits on.
    destroy(*this);
}
