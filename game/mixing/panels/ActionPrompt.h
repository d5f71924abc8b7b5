/*
 * Shows and hides a prompt and joins it to the order signals. Recipe matches reach the view's
 * animator as a flag, and ShowPrompt is published by name so that it can be called from outside
 * the code. The presenter reads the shared list of things to learn whether the player's hands are
 * free.
 */
#pragma once

#include "engine/anim/Animator.h"
#include "framework/AudioEvent.h"
#include "framework/ButtonSignal.h"
#include "framework/Presenter.h"
#include "framework/SharedValue.h"
#include "game/mixing/IInteractable.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/MenuSignals.h"
#include "game/signals/MixingSignals.h"

#include <optional>

// Once the drink has a name, it offers to look at the order again.
class ActionPromptView : public FrameworkBehaviour {
  public:
    ButtonSignal Clicked;
    void SetReady(bool ready) { animator_->setBool("ready", ready); } // its animation shows the prompt
    void ShowPrompt() { prompt_->setActive(true); }
    // Works on the object directly and leaves the animator's ready flag as it is.
    void HidePrompt() { prompt_->setActive(false); }
    void Dismiss();

  private:
    Ref<Animator> animator_;
    Ref<GameObject> prompt_;

  public:
    static constexpr auto kFields = fields<FrameworkBehaviour, &ActionPromptView::Clicked, &ActionPromptView::animator_,
                                           &ActionPromptView::prompt_>();
    // The string is what a caller by name sees, so renaming the method does not change it.
    static constexpr auto kMethods = std::tuple{method("ShowPrompt", &ActionPromptView::ShowPrompt)};
};

class ActionPromptPresenter : public Presenter<ActionPromptView> {
  public:
    ActionPromptPresenter(IAudioEventTracker& tracker, SharedList<IInteractable>& things,
                          sig::OrderAdvanceSignal& pressed, sig::OrderDoneSignal& done,
                          sig::RecipeMatchedSignal& matched, sig::NoRecipeMatchedSignal& notMatched,
                          sig::HintKeySignal& hintKey)
        : tracker_(tracker), things_(things), pressed_(pressed), done_(done), matched_(matched),
          notMatched_(notMatched), hintKey_(hintKey) {}
    void Initialize() override;

  private:
    bool isAnyHeld() const;
    void press();
    void dismiss();
    IAudioEventTracker& tracker_;
    SharedList<IInteractable>& things_;
    sig::OrderAdvanceSignal& pressed_;
    sig::OrderDoneSignal& done_;
    sig::RecipeMatchedSignal& matched_;
    sig::NoRecipeMatchedSignal& notMatched_;
    sig::HintKeySignal& hintKey_;
    // Empty until Initialize(), which fills it from the tracker and the sound bank.
    std::optional<AudioEvent> dismissSound_;
};
