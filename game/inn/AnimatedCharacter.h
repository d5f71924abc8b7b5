#pragma once

#include "engine/anim/Animator.h"
#include "game/inn/CharacterView.h"
#include "game/inn/Hotspot.h"
#include "game/signals/PollSignals.h"
#include "game/signals/ScreenSignals.h"

class ISaveService;

// A guest: breathes, takes poses, turns to whoever speaks, comes in and goes.
class AnimatedCharacterView : public CharacterView {
  public:
    Signal<std::string, bool> StateFlagRaised; // by an animation state that the saved game remembers
    Signal<bool> StateToggleRaised;
    EventSignal HotspotClicked;
    EventSignal Paused; // the animation waits while they are out of sight for a moment

    void Initialize() override;
    void FadeOut(std::function<void()> done) override;
    void PlayState(const std::string& state);
    void PlayFocusState(const std::string& state);
    void SetAnimatorBool(std::string_view name, bool value) { animator_->setBool(name, value); }
    void SetAnimatorInt(std::string_view name, int value) { animator_->setInt(name, value); }
    void LookTowards(int side) { SetAnimatorInt("look", side); } // -1 left, 0 ahead, 1 right
    void SetPresent(bool present);
    void PauseAnimation(); // called by the animation
    void StepOut(std::function<void()> away);
    void SetTracker(IAudioEventTracker& tracker); // of the hotspots' sounds
    void TriggerHotspots(const std::string& id);

  private:
    void resume();
    Ref<Animator> animator_;
    Ref<GameObject> presenceObject_; // what they have brought along; may be empty
    std::vector<Ref<Hotspot>> hotspots_;
    Bag raised_; // by animation states and hotspots
    Subscription pausing_;

  public:
    static constexpr auto kFields =
        fields<CharacterView, &AnimatedCharacterView::animator_, &AnimatedCharacterView::presenceObject_,
               &AnimatedCharacterView::hotspots_>();
    static constexpr auto kMethods = std::tuple{method("PauseAnimation", &AnimatedCharacterView::PauseAnimation)};
};

class AnimatedCharacterPresenter : public CharacterPresenter<AnimatedCharacterView> {
  public:
    AnimatedCharacterPresenter(IAudioEventTracker& tracker, ISaveService& saves, SharedList<ISceneCharacter>& present,
                               sig::LeaveSignal& leave, sig::VisitorStateSignal& pose, sig::ActedSignal& acted,
                               sig::FlagsRestoreSignal& flagsRestore, sig::PresenceSignal& presence,
                               sig::LeftSignal& left, sig::TwitchCommandSignal& hotspotTrigger,
                               sig::DialogueLineSignal& line, sig::ScreenSignal& screens)
        : CharacterPresenter(present, leave, left), tracker_(tracker), saves_(saves), pose_(pose), acted_(acted),
          flagsRestore_(flagsRestore), presence_(presence), hotspotTrigger_(hotspotTrigger), line_(line),
          screens_(screens) {}
    void Initialize() override;
    void Focus() override;
    void Talk(bool talking) override;

  protected:
    void onLeft() override;

  private:
    void turnTo(const std::string& speaker);
    void takePose(const CharacterPose& pose);
    void rememberFlag(const std::string& name, bool value);
    void applyFlags(const OrderedMap<FixedString32, bool>& flags);
    void setSettled(bool settled);

    IAudioEventTracker& tracker_;
    ISaveService& saves_;
    sig::VisitorStateSignal& pose_;
    sig::ActedSignal& acted_;
    sig::FlagsRestoreSignal& flagsRestore_;
    sig::PresenceSignal& presence_;
    sig::TwitchCommandSignal& hotspotTrigger_;
    sig::DialogueLineSignal& line_;
    sig::ScreenSignal& screens_;
};
