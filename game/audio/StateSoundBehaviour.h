#pragma once

#include "engine/anim/Animator.h"

using namespace engine;

// What is heard of an object for as long as its animation is in certain states.
class IStateSound {
  public:
    virtual ~IStateSound() = default;
    virtual void StartStateSound() = 0;
    virtual void StopStateSound() = 0;
};

// Attached to such a state. The sound is that of the component beside the animator.
class StateSoundBehaviour : public StateBehaviour {
  public:
    void onEnter(Animator& animator, int) override {
        if (auto* sound = animator.get<IStateSound>()) sound->StartStateSound();
    }
    void onExit(Animator& animator, int) override {
        if (auto* sound = animator.get<IStateSound>()) sound->StopStateSound();
    }
    static constexpr auto kFields = fields<>();
};
