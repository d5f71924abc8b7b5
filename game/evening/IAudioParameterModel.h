#pragma once

#include "framework/Signal.h"

// How far the end of an evening has come.
enum class EveningStep {
    None,  // it goes on, or there has been none yet
    Board, // a rumor is put together, if one is ready
    Page,  // the evening's page is up
    Over,  // the card of the next one comes, or the story's last picture
    Next,  // the next one begins
};

// The four steps at the end of an evening, which screens advance and the music can follow.
class IAudioParameterModel {
  public:
    virtual ~IAudioParameterModel() = default;

    virtual EventSignal& FirstStepReached() = 0;
    virtual EventSignal& SecondStepReached() = 0;
    virtual EventSignal& ThirdStepReached() = 0;
    virtual EventSignal& FourthStepReached() = 0;
    virtual EventSignal& Restarted() = 0;
    virtual EventSignal& JumpedToLastStep() = 0;

    virtual EveningStep Step() const = 0; // performed last; counts on beyond them
    virtual void SkipSecondStep() = 0;    // once
    virtual void Advance() = 0;
    virtual void RepeatLastStepSignal() = 0; // of the first three
    virtual void Restart() = 0;
    virtual void JumpToLastStep() = 0; // the next Advance performs it
};
