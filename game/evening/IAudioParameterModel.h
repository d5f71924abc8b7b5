#pragma once

#include "framework/Signal.h"

// The four steps of an evening, which screens advance and the music can follow.
class IAudioParameterModel {
  public:
    virtual ~IAudioParameterModel() = default;

    virtual EventSignal& FirstStepReached() = 0;
    virtual EventSignal& SecondStepReached() = 0;
    virtual EventSignal& ThirdStepReached() = 0;
    virtual EventSignal& FourthStepReached() = 0;
    virtual EventSignal& Restarted() = 0;
    virtual EventSignal& JumpedToLastStep() = 0;

    virtual int Step() const = 0;      // how many have been performed; counts on beyond four
    virtual void SkipSecondStep() = 0; // once
    virtual void Advance() = 0;
    virtual void RepeatLastStepSignal() = 0; // of the first three
    virtual void Restart() = 0;
    virtual void JumpToLastStep() = 0; // the next Advance performs it
};
