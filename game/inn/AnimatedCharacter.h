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
    EventSignal Paused;       // the animation waits while they are out of sight for a moment
    Signal<bool> GlassLifted; // false: it is put down again

    void Initialize() override;
    void FadeOut(std::function<void()> done) override;
    void PlayState(const std::string& state);
    void TakePosture(const std::string& state); // when their hands are free
    void PlayGesture(const std::string& state);
    void Drink(Ref<Sprite> drink, Vec2 rim);
    void StopDrinking();
    void LiftGlass(); // called by the animation, like the next two
    void PutGlassDown();
    void FreeHands();
    void SetAnimatorBool(std::string_view name, bool value) { animator_->setBool(name, value); }
    void SetAnimatorInt(std::string_view name, int value) { animator_->setInt(name, value); }
    void LookTowards(int side) { SetAnimatorInt("look", side); } // -1 left, 0 ahead, 1 right
    bool IsAsleep() const { return animator_->isIn("Asleep", 1); }
    void SetPresent(bool present);
    void PauseAnimation();
    void ResumeAnimation();
    void PlaySound(); // their own, as the next two for their clips
    void SwitchOn(std::string flag) { SetAnimatorBool(flag, true); }
    void SwitchOff(std::string flag) { SetAnimatorBool(flag, false); }
    void StepOut(std::function<void()> away);
    void SetTracker(IAudioEventTracker& tracker); // of their sound and those of the hotspots
    void TriggerHotspots(const std::string& id);

  protected:
    void update() override;

  private:
    Ref<Animator> animator_;
    Ref<GameObject> presenceObject_; // what they have brought along; may be empty
    float presenceFadeDuration_ = 0.1f;
    SoundId sound_; // as they sit down and get up
    std::optional<AudioEvent> soundEvent_;
    Ref<SpriteRenderer> glass_; // in their hand
    Vec2 rim_;                  // of it
    float atLips_ = 0;          // 0: it is held by its foot, 1: by its rim; the animation says which
    std::string nextPosture_;   // while they drink
    std::vector<Ref<Hotspot>> hotspots_;
    Bag raised_; // by animation states and hotspots
    Subscription pausing_;

  public:
    static constexpr auto kFields =
        fields<CharacterView, &AnimatedCharacterView::animator_, &AnimatedCharacterView::presenceObject_,
               &AnimatedCharacterView::presenceFadeDuration_, &AnimatedCharacterView::sound_,
               &AnimatedCharacterView::glass_, &AnimatedCharacterView::atLips_, &AnimatedCharacterView::hotspots_>();
    static constexpr auto kMethods = std::tuple{method("PauseAnimation", &AnimatedCharacterView::PauseAnimation),
                                                method("ResumeAnimation", &AnimatedCharacterView::ResumeAnimation),
                                                method("PlaySound", &AnimatedCharacterView::PlaySound),
                                                method("PlayGesture", &AnimatedCharacterView::PlayGesture),
                                                method("SwitchOn", &AnimatedCharacterView::SwitchOn),
                                                method("SwitchOff", &AnimatedCharacterView::SwitchOff),
                                                method("LiftGlass", &AnimatedCharacterView::LiftGlass),
                                                method("PutGlassDown", &AnimatedCharacterView::PutGlassDown),
                                                method("FreeHands", &AnimatedCharacterView::FreeHands)};
};

class AnimatedCharacterPresenter : public CharacterPresenter<AnimatedCharacterView> {
  public:
    AnimatedCharacterPresenter(IAudioEventTracker& tracker, ISaveService& saves, SharedList<ISceneCharacter>& present,
                               sig::LeaveSignal& leave, sig::VisitorStateSignal& pose, sig::ActedSignal& acted,
                               sig::FlagsRestoreSignal& flagsRestore, sig::PresenceSignal& presence,
                               sig::LeftSignal& left, sig::TwitchCommandSignal& hotspotTrigger,
                               sig::DialogueLineSignal& line, sig::ScreenSignal& screens,
                               sig::GlassLiftedSignal& glassLifted, sig::OutdoorsSignal& outdoors)
        : CharacterPresenter(present, leave, left), tracker_(tracker), saves_(saves), pose_(pose), acted_(acted),
          flagsRestore_(flagsRestore), presence_(presence), hotspotTrigger_(hotspotTrigger), line_(line),
          screens_(screens), glassLifted_(glassLifted), outdoors_(outdoors) {}
    void Initialize() override;
    void Focus() override;
    void Talk(bool talking) override;
    void Drink() override;

  protected:
    void onLeft() override;
    void OnDispose() override;

  private:
    void turnTo(const std::string& speaker);
    void answerWithoutWords(const std::string& speaker);
    void drinkNowAndThen();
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
    sig::GlassLiftedSignal& glassLifted_;
    sig::OutdoorsSignal& outdoors_;
    Subscription answer_, thirst_;
};
