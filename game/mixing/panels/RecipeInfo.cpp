/*
 * Prepares a chosen recipe unseen, reveals it with a sound when the journal closes, and fades it
 * out when the hide signal comes. The stored recipe and the mark for a new one decide whether
 * those signals do anything.
 */
#include "game/mixing/panels/RecipeInfo.h"

#include "game/config/SoundBank.h"
#include "game/things/records/DrinkRecipe.h"
#include "game/things/texts/RecordTexts.h"

void RecipeInfoView::ShowTaste(const TasteProfile& taste) {
    fade_.cancel(); // one that is going would take the new one along
    Show();
    group_->alpha = 0; // until it unrolls
    std::array<float, 5> amounts;
    std::ranges::copy(taste, amounts.begin());
    chart_->SetValues(amounts);
}

void RecipeInfoView::PlayReveal() {
    animator_->setTrigger("reveal");
    FadeTo(1);
}

void RecipeInfoView::FadeTo(float alpha) {
    fade_.cancel();
    // Whatever alpha it had is overwritten: FadeTo(0) sets 1 and runs down, FadeTo(1) sets 0 and
    // runs up.
    group_->alpha = 1 - alpha;
    fade_ = Tweens::alpha(*group_, alpha, fadeSeconds_).onDone([this, alpha] {
        if (alpha == 0) Hide();
    });
}

void RecipeInfoPresenter::Initialize() {
    revealSound_.emplace(tracker_, SoundBank::instance().RecipeRevealEvent);
    Subscriptions += chosen_.AddListener([this](const DrinkRecipe* recipe) { show(recipe); });
    Subscriptions += language_.AddListener([this] { refreshTitle(); });
    Subscriptions += reveal_.AddListener([this] {
        // Clears the mark while reading it, so closing the journal again without a new choice
        // plays nothing.
        if (!std::exchange(isNew_, false)) return;
        revealSound_->Play();
        View->PlayReveal();
    });
    Subscriptions += hide_.AddListener([this] {
        // Forgetting the recipe here keeps a second signal from starting the fade over from full.
        if (std::exchange(recipe_, nullptr)) View->FadeTo(0);
    });
    View->Hide();
}

void RecipeInfoPresenter::show(const DrinkRecipe* recipe) {
    if (!recipe) return View->Hide();
    recipe_ = recipe;
    isNew_ = true;
    View->ShowTaste(recipe->Profile);
    refreshTitle();
}

void RecipeInfoPresenter::refreshTitle() {
    if (recipe_) View->SetTitle(texts_.NameOf(*recipe_));
}
