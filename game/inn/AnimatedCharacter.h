#pragma once

#include "engine/anim/Animator.h"
#include "game/inn/CharacterView.h"

class ISaveService;

// A guest: breathes, takes poses, comes in and goes.
class AnimatedCharacterView : public CharacterView {
  public:
    Signal<std::string, bool> StateFlagRaised; // by an animation state that the saved game remembers
    Signal<bool> StateToggleRaised;

    void Initialize() override;
    void FadeOut(std::function<void()> done) override;
    void PlayState(const std::string& state);
    void PlayFocusState(const std::string& state);
    void SetAnimatorBool(std::string_view name, bool value) { animator_->setBool(name, value); }
    void SetPresent(bool present);

  private:
    Ref<Animator> animator_;
    Ref<GameObject> presenceObject_; // what they have brought along; may be empty
    Bag stateFlags_;

  public:
    static constexpr auto kFields =
        fields<CharacterView, &AnimatedCharacterView::animator_, &AnimatedCharacterView::presenceObject_>();
};

class AnimatedCharacterPresenter : public CharacterPresenter<AnimatedCharacterView> {
  public:
    AnimatedCharacterPresenter(ISaveService& saves, SharedList<ISceneCharacter>& present, sig::LeaveSignal& leave,
                               sig::VisitorStateSignal& pose, sig::FlagsRestoreSignal& flagsRestore,
                               sig::PresenceSignal& presence, sig::LeftSignal& left)
        : CharacterPresenter(present, leave, left), saves_(saves), pose_(pose), flagsRestore_(flagsRestore),
          presence_(presence) {}
    void Initialize() override;
    void Focus() override;

  protected:
    void onLeft() override;

  private:
    void takePose(const CharacterPose& pose);
    void rememberFlag(const std::string& name, bool value);
    void applyFlags(const OrderedMap<FixedString32, bool>& flags);
    void setSettled(bool settled);

    ISaveService& saves_;
    sig::VisitorStateSignal& pose_;
    sig::FlagsRestoreSignal& flagsRestore_;
    sig::PresenceSignal& presence_;
};
