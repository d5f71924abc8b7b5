#include "game/inn/AnimatedCharacter.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/time/Timers.h"
#include "game/persistence/FlagStateBehaviours.h"
#include "game/persistence/ISaveService.h"
#include "game/persistence/records/GameStateRecord.h"
#include "game/things/catalogues/CharacterCatalogue.h"
#include "game/things/catalogues/ThingCatalogues.h"

void AnimatedCharacterView::Initialize() {
    raised_.clear();
    animator_->rebind(); // whoever comes back may have left with a glass in their hand
    for (auto* behaviour : animator_->behaviours<NamedFlagStateBehaviour>())
        raised_ += behaviour->Raised.AddListener(
            [this](const std::string& name, bool value) { StateFlagRaised.Fire(name, value); });
    for (auto* behaviour : animator_->behaviours<FlagStateBehaviour>())
        raised_ += behaviour->Raised.AddListener([this](bool value) { StateToggleRaised.Fire(value); });
    for (auto& hotspot : hotspots_) raised_ += hotspot->Clicked.AddListener([this] { HotspotClicked.Fire(); });

    ResumeAnimation();
    const bool comesIn = !SkipNextFade;
    FadeIn();
    if (comesIn) animator_->play("Arrive");
}

void AnimatedCharacterView::FadeOut(std::function<void()> done) {
    ResumeAnimation();
    animator_->play("Leave");
    CharacterView::FadeOut(std::move(done));
}

void AnimatedCharacterView::PlayState(const std::string& state) {
    if (!animator_->play(state)) Log::error(Id + " has no animation " + state);
}

void AnimatedCharacterView::TakePosture(const std::string& state) {
    if (animator_->isIn("Sip"))
        nextPosture_ = state;
    else
        PlayState(state);
}

void AnimatedCharacterView::PlayGesture(const std::string& state) { animator_->play(state, -1, 0); }

void AnimatedCharacterView::Drink(Ref<Sprite> drink, Vec2 rim) {
    if (animator_->isIn("Sip") || animator_->getBool("talking") || IsAsleep()) return;
    nextPosture_.clear();
    glass_->setSprite(drink);
    rim_ = rim;
    animator_->setTrigger("sip");
}

void AnimatedCharacterView::StopDrinking() {
    if (!animator_->isIn("Sip")) return;
    PlayState("Rest");
    PutGlassDown();
    FreeHands();
}

void AnimatedCharacterView::update() {
    if (glass_) glass_->transform().setLocalPosition(rim_ * -atLips_);
}

void AnimatedCharacterView::LiftGlass() { GlassLifted.Fire(true); }

void AnimatedCharacterView::PutGlassDown() { GlassLifted.Fire(false); }

void AnimatedCharacterView::FreeHands() {
    if (!nextPosture_.empty()) PlayState(std::exchange(nextPosture_, ""));
}

void AnimatedCharacterView::SetPresent(bool present) {
    if (!presenceObject_ || presenceObject_->activeSelf() == present) return;
    presenceObject_->setActive(present);
    if (present) Tweens::color(*presenceObject_, hiddenColour_, shownColour_, presenceFadeDuration_);
}

void AnimatedCharacterView::PauseAnimation() {
    animator_->setEnabled(false);
    pausing_ = nextFrame([this] { Paused.Fire(); });
}

void AnimatedCharacterView::StepOut(std::function<void()> away) {
    constexpr float kFade = 0.3f, kAway = 0.1f; // seconds
    fadeTo(false, kFade).onDone([this, away = std::move(away)] {
        ResumeAnimation();
        fadeTo(true, kFade).delay(kAway);
        away();
    });
}

void AnimatedCharacterView::ResumeAnimation() {
    pausing_.end();
    animator_->setEnabled(true);
}

void AnimatedCharacterView::SetTracker(IAudioEventTracker& tracker) {
    for (auto& hotspot : hotspots_) hotspot->SetTracker(tracker);
    if (!sound_.empty()) soundEvent_.emplace(tracker, sound_);
}

void AnimatedCharacterView::PlaySound() { soundEvent_ ? soundEvent_->Play() : Log::warning(Id + " has no sound"); }

void AnimatedCharacterView::TriggerHotspots(const std::string& id) {
    for (auto& hotspot : hotspots_)
        if (hotspot->Id == id) hotspot->Activate();
}

void AnimatedCharacterPresenter::Initialize() {
    View->SetTracker(tracker_);
    CharacterPresenter::Initialize();
    Subscriptions += View->HotspotClicked.AddListener([this] { acted_.Fire(); });
    Subscriptions += hotspotTrigger_.AddListener([this](const std::string& id) { View->TriggerHotspots(id); });
    Subscriptions +=
        View->StateFlagRaised.AddListener([this](const std::string& name, bool value) { rememberFlag(name, value); });
    Subscriptions += View->StateToggleRaised.AddListener([this](bool value) { setSettled(value); });
    Subscriptions += View->Paused.AddListener([this] {
        View->StepOut([this] {
            setSettled(true);
            View->SetPresent(true);
            acted_.Fire();
        });
    });
    Subscriptions += screens_.AddListener([this](ScreenId screen) {
        if (screen != ScreenId::Inn) setSettled(false);
    });
    Subscriptions += pose_.AddListener([this](const CharacterPose& pose) {
        if (pose.CharacterId == Id()) takePose(pose);
    });
    Subscriptions += flagsRestore_.AddListener([this](const std::string& id, const auto& flags) {
        if (id == Id()) applyFlags(flags);
    });
    Subscriptions += presence_.AddListener([this](const std::string& id, bool present) {
        if (id == Id()) View->SetPresent(present);
    });
    Subscriptions += line_.AddListener([this](const EntryRecord& line) {
        if (View->IsAsleep()) return;
        turnTo(line.SpeakerKey);
        answerWithoutWords(line.SpeakerKey);
    });
    Subscriptions += View->GlassLifted.AddListener([this](bool lifted) { glassLifted_.Fire(Id(), lifted); });
    Subscriptions += outdoors_.AddListener([this](bool) { View->StopDrinking(); });
    drinkNowAndThen();

    for (const KeyedFlagsRecord& known : saves_.GameState().CharacterFlags)
        if (known.Id == Id()) return applyFlags(known.Flags);
}

void AnimatedCharacterPresenter::Focus() {
    if (const auto profile = CharacterCatalogue::instance().GetEntry(Id()); profile && !profile->EntranceState.empty())
        View->PlayGesture(profile->EntranceState);
}

void AnimatedCharacterPresenter::Talk(bool talking) {
    if (isHere()) View->SetAnimatorBool("talking", talking);
}

// Whoever speaks looks ahead, and so does everybody when nobody in the room does.
void AnimatedCharacterPresenter::turnTo(const std::string& speaker) {
    const auto other = present_.Find([&](auto& one) { return one.Id() == speaker; });
    const float way = other ? other->Position().x - Position().x : 0;
    View->LookTowards((way > 0) - (way < 0));
}

// Now and then somebody shows that they have listened.
void AnimatedCharacterPresenter::answerWithoutWords(const std::string& speaker) {
    constexpr int kThoughtful = 3; // this mood and the sadder ones
    const VisitorEntry* other = saves_.GameState().FindVisitor(speaker);
    if (!other || speaker == Id() || Random::range(0, 2) == 0) return;
    answer_ = after(Random::range(1.2f, 2.8f), [this, isGrave = other->VariantIndexB >= kThoughtful] {
        if (isHere()) View->PlayGesture(isGrave ? "Tilt" : "Nod");
    });
}

void AnimatedCharacterPresenter::drinkNowAndThen() {
    thirst_ = after(Random::range(25.0f, 50.0f), [this] {
        if (isHere()) Drink();
        drinkNowAndThen();
    });
}

void AnimatedCharacterPresenter::Drink() {
    if (outdoors_.GetLastArgument<bool>()) return;
    const VisitorEntry* visitor = saves_.GameState().FindVisitor(Id());
    if (!visitor || visitor->ServedDrinkKey.empty()) return;
    const std::string_view drink = visitor->ServedDrinkKey.view();
    const DrinkCatalogue& drinks = DrinkCatalogue::instance();
    View->Drink(drinks.GetServedSprite(drink), drinks.GetRim(drink));
}

void AnimatedCharacterPresenter::onLeft() {
    setSettled(false);
    CharacterPresenter::onLeft();
}

void AnimatedCharacterPresenter::OnDispose() {
    answer_.end();
    thirst_.end();
    CharacterPresenter::OnDispose();
}

// Manner first, then posture; a number beyond the list means its nearest entry.
void AnimatedCharacterPresenter::takePose(const CharacterPose& pose) {
    const auto profile = CharacterCatalogue::instance().GetEntry(Id());
    if (!profile) return;
    const auto chosen = [](const std::vector<std::string>& states, int index) {
        return states[std::clamp<size_t>(std::max(index, 0), 0, states.size() - 1)];
    };
    if (pose.PoseIndex2 != -1) View->SetAnimatorInt("outfit", pose.PoseIndex2);
    if (pose.PoseIndex3 != -1) View->SetAnimatorInt("mood", pose.PoseIndex3);
    const auto &moods = profile->SecondaryAnimatorStates, &postures = profile->PrimaryAnimatorStates;
    if (pose.PoseIndex3 != -1 && !moods.empty()) View->PlayState(chosen(moods, pose.PoseIndex3));
    if (pose.PoseIndex1 != -1 && !postures.empty()) View->TakePosture(chosen(postures, pose.PoseIndex1));
}

void AnimatedCharacterPresenter::applyFlags(const OrderedMap<FixedString32, bool>& flags) {
    for (const auto& [name, value] : flags) View->SetAnimatorBool(name.view(), value);
}

// Only of those who are visiting.
void AnimatedCharacterPresenter::rememberFlag(const std::string& name, bool value) {
    GameStateRecord& game = saves_.GameState();
    if (!game.FindVisitor(Id())) return;
    game.FlagsOf(Id())[FixedString32(name)] = value;
    View->SetAnimatorBool(name, value);
}

void AnimatedCharacterPresenter::setSettled(bool settled) {
    if (VisitorEntry* visitor = saves_.GameState().FindVisitor(Id())) visitor->StateFlag = settled;
}
