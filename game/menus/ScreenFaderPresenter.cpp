#include "game/menus/ScreenFaderPresenter.h"

#include "engine/time/Timers.h"
#include "game/config/SoundBank.h"
#include "game/evening/IAudioParameterModel.h"
#include "game/persistence/ISaveService.h"

ScreenFaderPresenter::ScreenFaderPresenter(
    IAudioEventTracker& tracker, ISaveService& saves, IAudioParameterModel& evening,
    sig::CaptionTransitionRequested& captionRequested, sig::ScreenFadeRequested& fadeRequested,
    sig::BlankCoverRequested& blankRequested, sig::SlowBlankRequested& slowBlankRequested,
    sig::TransitionFinished& finished, sig::ScreenSignal& screenRequested, sig::ScreenEnteredSignal& screenEntered,
    sig::ScreenCovered& covered, sig::WhiteFadeRequested& whiteRequested, sig::TintBlackRequested& blackRequested,
    SharedValue<TimedCaption>& caption)
    : tracker_(tracker), saves_(saves), evening_(evening), captionRequested_(captionRequested),
      fadeRequested_(fadeRequested), blankRequested_(blankRequested), slowBlankRequested_(slowBlankRequested),
      finished_(finished), screenRequested_(screenRequested), screenEntered_(screenEntered), covered_(covered),
      whiteRequested_(whiteRequested), blackRequested_(blackRequested), caption_(caption) {}

void ScreenFaderPresenter::Initialize() {
    transitionSound_.emplace(tracker_, SoundBank::instance().TransitionEvent);
    Subscriptions += captionRequested_.AddListener([this] {
        View->PlayCaptionTransition();
        held_ = false;
    });
    Subscriptions += fadeRequested_.AddListener([this](const ScreenFadeRequest& request) { onFadeRequested(request); });
    Subscriptions += blankRequested_.AddListener([this] {
        View->ShowBlankQuick();
        held_ = false;
    });
    Subscriptions += slowBlankRequested_.AddListener([this] { View->ShowBlankSlow(); });
    Subscriptions += whiteRequested_.AddListener([this] { View->FadeToWhite(); });
    Subscriptions += blackRequested_.AddListener([this] { View->TintBlack(); });
    Subscriptions += View->Finished.AddListener([this] { finished_.Fire(); });
    Subscriptions += View->Covered.AddListener([this] { covered_.Fire(); });
    Subscriptions += screenRequested_.AddListener([this](ScreenId) { onScreenRequested(); });
    Subscriptions += screenEntered_.AddListener([this](ScreenId screen) { onScreenEntered(screen); });
    Subscriptions += evening_.ThirdStepReached().AddListener([this] { armed_ = true; });
    Subscriptions += evening_.Restarted().AddListener([this] {
        if (std::exchange(held_, false)) View->HideQuick();
    });
    Subscriptions += evening_.JumpedToLastStep().AddListener([this] {
        View->HideQuick();
        armed_ = true;
    });
    View->Setup();
}

void ScreenFaderPresenter::onFadeRequested(const ScreenFadeRequest& request) {
    if (request.PlaySound && !held_) transitionSound_->Play();
    const bool isStoryRunning = saves_.GameState().FlowObjectId != 0;
    const auto action = [this, action = request.Action, screen = screensRequested_] {
        if (action && screen == screensRequested_) action();
    };
    View->PlayTransition(request.Caption, action, request.RunActionAtOnce || !isStoryRunning);
    held_ = false;
}

void ScreenFaderPresenter::onScreenRequested() {
    ++screensRequested_;
    captionEnds_.end();
    if (caption_.HasValue()) View->SetPendingCaption(caption_.Value()->Text);
    View->ShowQuick();
}

void ScreenFaderPresenter::onScreenEntered(ScreenId screen) {
    if (!staysCovered(screen)) {
        if (screen == ScreenId::Inn) armed_ = false;
        return View->HideQuick();
    }
    armed_ = false;
    if (screen == ScreenId::Inn)
        held_ = true;
    else
        captionEnds_ = after(caption_.Value()->Seconds, [this] { View->HideQuick(); });
}

bool ScreenFaderPresenter::staysCovered(ScreenId screen) const {
    const bool mayStay = screen == ScreenId::Inn || (screen == ScreenId::Location && caption_.HasValue());
    const bool isNewStory = saves_.GameState().FlowObjectId == 0;
    return mayStay && (isNewStory || (armed_ && !saves_.IsLoaded()));
}
