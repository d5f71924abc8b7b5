/*
 * Fires the order signal on a click or the Submit action unless something is held, and puts the
 * prompt away with a sound once the order is done. Recipe signals in between switch the view's
 * ready state.
 */
#include "game/mixing/panels/ActionPrompt.h"

#include "engine/ui/EventSystem.h"
#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/config/SoundBank.h"

void ActionPromptView::Dismiss() {
    HidePrompt();
    animator_->setTrigger("dismiss");
}

void ActionPromptPresenter::Initialize() {
    View->HidePrompt();
    Subscriptions += View->Clicked.AddListener([this] {
        EventSystem::select(nullptr); // the next key is for the things on the table
        press();
    });
    Subscriptions += done_.AddListener([this] { dismiss(); });
    Subscriptions += matched_.AddListener([this] { View->SetReady(true); });
    Subscriptions += notMatched_.AddListener([this] { View->SetReady(false); });
    // dismiss() dereferences this optional, so it has to be filled before the done signal can
    // arrive.
    dismissSound_.emplace(tracker_, SoundBank::instance().ToggleEvent);
    const GameInputActions& actions = GameConfig::instance().InputActions();
    Subscriptions += actions[DrinkMixingActions::Submit].performed.on([this](InputAction&) { press(); });
}

bool ActionPromptPresenter::isAnyHeld() const {
    return things_.Find([](const IInteractable& thing) { return thing.IsHeld(); }) != nullptr;
}

void ActionPromptPresenter::press() {
    // Submit gets here without a click, so the test for held things sits here and covers both
    // ways.
    if (!isAnyHeld()) pressed_.Fire();
}

void ActionPromptPresenter::dismiss() {
    if (!isAnyHeld()) hintKey_.Fire(std::string(kFreeHints)); // the player may have gone on meanwhile
    dismissSound_->Play();
    View->Dismiss();
}
