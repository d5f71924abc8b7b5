#pragma once

#include "game/evening/IAudioParameterModel.h"
#include "game/signals/StorySignals.h"

class AudioParameterModel : public IAudioParameterModel {
  public:
    explicit AudioParameterModel(sig::EveningEndedSignal& eveningEnded);

    EventSignal& FirstStepReached() override { return stepReached_[0]; }
    EventSignal& SecondStepReached() override { return stepReached_[1]; }
    EventSignal& ThirdStepReached() override { return stepReached_[2]; }
    EventSignal& FourthStepReached() override { return stepReached_[3]; }
    EventSignal& Restarted() override { return restarted_; }
    EventSignal& JumpedToLastStep() override { return jumpedToLastStep_; }

    EveningStep Step() const override { return step_; }
    void SkipSecondStep() override { skipSecondStep_ = true; }
    void Advance() override;
    void RepeatLastStepSignal() override;
    void Restart() override;
    void JumpToLastStep() override;

  private:
    EventSignal stepReached_[4];
    EventSignal restarted_, jumpedToLastStep_;
    sig::EveningEndedSignal& eveningEnded_;
    EveningStep step_{};
    bool skipSecondStep_ = false;
};
