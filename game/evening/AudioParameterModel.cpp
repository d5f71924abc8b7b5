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
    const int step = step_++;
    switch (step) {
    case 0:
        stepReached_[0].Fire();
        return setPhase(2);
    case 1:
        if (std::exchange(skipSecondStep_, false)) return Advance();
        return stepReached_[1].Fire();
    case 2:
        stepReached_[2].Fire();
        eveningEnded_.Fire();
        return setPhase(0);
    case 3:
        stepReached_[3].Fire();
        return setPhase(1);
    }
}

void AudioParameterModel::RepeatLastStepSignal() {
    if (step_ >= 1 && step_ <= 3) stepReached_[step_ - 1].Fire();
}

void AudioParameterModel::Restart() {
    step_ = 0;
    skipSecondStep_ = false;
    restarted_.Fire();
}

void AudioParameterModel::JumpToLastStep() {
    step_ = 3;
    skipSecondStep_ = false;
    jumpedToLastStep_.Fire();
}
