#include "game/mixing/panels/ActionButton.h"

#include "engine/time/Timers.h"
#include "engine/ui/Graphic.h"
#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/mixing/table/TableThing.h"

void ActionButtonView::Ring() {
    sound_->Play();
    swing_.cancel();
    bell_->setLocalEuler({0, 0, 16});
    swing_ = Tweens::value(object(), 1, 0, 0.9f).onStep([this](float left) {
        bell_->setLocalEuler({0, 0, 16 * left * std::cos((1 - left) * 22)});
    });
}

void ActionButtonView::update() { words_->alpha = towards(words_->alpha, isOffered_ ? 1 : 0, Time::delta() / 0.15f); }

void ActionButtonPresenter::Initialize() {
    Subscriptions += everyFrame([this] { View->SetOffered(!held_.HasValue() && !isBlocked_); });
    Subscriptions += View->Clicked.AddListener([this] { press(); });
    Subscriptions += block_.AddListener([this] { isBlocked_ = true; });
    Subscriptions += unblock_.AddListener([this] { isBlocked_ = false; });
    Subscriptions += matched_.AddListener([this] { View->SetReady(true); });
    Subscriptions += notMatched_.AddListener([this] { View->SetReady(false); });
    const GameInputActions& actions = GameConfig::instance().InputActions();
    Subscriptions += actions[DrinkMixingActions::Serve].performed.on([this](InputAction&) { press(); });
}

void ActionButtonPresenter::press() {
    if (isBlocked_ || appState_.CurrentAppState() != AppStateId::DrinkMixing) return;
    View->Ring();
    if (press_.Counts()) pressed_.Fire();
}
