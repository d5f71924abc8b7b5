#pragma once

#include "engine/anim/Animator.h"
#include "engine/records/FixedString.h"
#include "framework/Signal.h"

using namespace engine;

// Attached to an animation state, they tell the character's view when it is entered, so that saved games remember it.

class FlagStateBehaviour : public StateBehaviour {
  public:
    Signal<bool> Raised;
    void onEnter(Animator&, int) override { Raised.Fire(flagValue_); }

  private:
    bool flagValue_ = false;

  public:
    static constexpr auto kFields = fields<&FlagStateBehaviour::flagValue_>();
};

class NamedFlagStateBehaviour : public StateBehaviour {
  public:
    Signal<std::string, bool> Raised;
    // The name as it can be saved.
    std::string FlagName() const { return FixedString32(flagName_).str(); }
    void onEnter(Animator&, int) override { Raised.Fire(FlagName(), flagValue_); }

  private:
    std::string flagName_;
    bool flagValue_ = false;

  public:
    static constexpr auto kFields = fields<&NamedFlagStateBehaviour::flagName_, &NamedFlagStateBehaviour::flagValue_>();
};
