#include "game/mixing/panels/ActionButton.h"

#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"

void ActionButtonView::Ring() {
    sound_->Play();
    swing_.cancel();
    bell_->setLocalEuler({0, 0, 16});
    swing_ = Tweens::value(object(), 1, 0, 0.9f).onStep([this](float left) {
        bell_->setLocalEuler({0, 0, 16 * left * std::cos((1 - left) * 22)});
    });
}

void ActionButtonPresenter::Initialize() {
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
    pressed_.Fire();
}
