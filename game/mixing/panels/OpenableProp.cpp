/*
 * Opens the prop on a click or a key and shuts it when the reset signal comes. Both ways in share
 * one check for the block, and opening is announced once the view has started it.
 */
#include "game/mixing/panels/OpenableProp.h"

#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/config/SoundBank.h"

void OpenablePropView::Setup(IAudioEventTracker& tracker) {
    sound_.emplace(tracker, SoundBank::instance().OpenPropEvent);
}

void OpenablePropView::Open() {
    light_->setActive(false);
    animator_->setTrigger("open");
    sound_->Play();
}

void OpenablePropView::Shut() {
    // Goes straight to the shut state without a trigger. isShut() looks for that state, so clicks
    // count again from there.
    animator_->play(shutState_, 0);
    sound_->Stop(true);
}

void OpenablePropPresenter::Initialize() {
    View->Setup(tracker_);
    Subscriptions += View->Clicked.AddListener([this] { open(); });
    Subscriptions += reset_.AddListener([this] { View->Shut(); });
    Subscriptions += block_.AddListener([this] { isBlocked_ = true; });
    Subscriptions += unblock_.AddListener([this] { isBlocked_ = false; });
    const GameInputActions& actions = GameConfig::instance().InputActions();
    Subscriptions += actions[DrinkMixingActions::OpenProp].performed.on([this](InputAction&) { open(); });
}

void OpenablePropPresenter::open() {
    if (isBlocked_) return;
    View->Open();
    opened_.Fire();
}
