#include "game/evening/AudioParameterModel.h"

#include "engine/audio/Audio.h"
#include "game/config/SoundBank.h"

namespace {
void setPhase(float value) { Audio::setParam(SoundBank::instance().SequenceParameter, value); }
}

AudioParameterModel::AudioParameterModel(sig::EveningEndedSignal& eveningEnded) : eveningEnded_(eveningEnded) {
    setPhase(1);
}

// Listeners may advance the model themselves, so the counter moves on first.
void AudioParameterModel::Advance() {
    step_ = EveningStep(int(step_) + 1);
    switch (step_) {
    case EveningStep::Board:
        stepReached_[0].Fire();
        return setPhase(2);
    case EveningStep::Page:
        if (std::exchange(skipSecondStep_, false)) return Advance();
        return stepReached_[1].Fire();
    case EveningStep::Over:
        stepReached_[2].Fire();
        eveningEnded_.Fire();
        return setPhase(0);
    case EveningStep::Next:
        stepReached_[3].Fire();
        return setPhase(1);
    default:
        return;
    }
}

void AudioParameterModel::RepeatLastStepSignal() {
    if (step_ > EveningStep::None && step_ < EveningStep::Next) stepReached_[int(step_) - 1].Fire();
}

void AudioParameterModel::Restart() {
    step_ = EveningStep::None;
    skipSecondStep_ = false;
    restarted_.Fire();
}

void AudioParameterModel::JumpToLastStep() {
    step_ = EveningStep::Over;
    skipSecondStep_ = false;
    jumpedToLastStep_.Fire();
}
