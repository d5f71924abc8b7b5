/*
 * Holds a panel that is filled and revealed in two steps. Choosing a recipe calls ShowTaste() and
 * SetTitle() while the panel is still transparent; PlayReveal() then unrolls it and fades it in.
 * FadeTo(0) is the way out and hides the panel once the fade is done.
 */
#pragma once

#include "engine/anim/Animator.h"
#include "engine/anim/Tweens.h"
#include "engine/text/Label.h"
#include "framework/AudioEvent.h"
#include "framework/Presenter.h"
#include "game/mixing/panels/TasteChart.h"
#include "game/signals/JournalSignals.h"
#include "game/signals/MenuSignals.h"
#include "game/things/records/TasteProfile.h"

#include <optional>

class RecordTexts;

// A recipe that was chosen in the journal, to be kept in sight while it is mixed.
class RecipeInfoView : public FrameworkBehaviour {
  public:
    // Leaves the panel active but with alpha 0, so it takes PlayReveal() or FadeTo(1) to make it
    // visible.
    void ShowTaste(const TasteProfile& taste);
    void SetTitle(const std::string& title) { title_->setText(title); }
    void PlayReveal();
    void FadeTo(float alpha); // from its other end

  private:
    Ref<CanvasGroup> group_;
    Ref<Label> title_;
    Ref<TasteChart> chart_;
    Ref<Animator> animator_; // unrolls it
    float fadeSeconds_ = 0.4f;
    // The one fade at a time; a new one cancels it, and with it the hiding that waits at its end.
    Tween fade_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &RecipeInfoView::group_, &RecipeInfoView::title_, &RecipeInfoView::chart_,
               &RecipeInfoView::animator_, &RecipeInfoView::fadeSeconds_>();
};

class RecipeInfoPresenter : public Presenter<RecipeInfoView> {
  public:
    RecipeInfoPresenter(IAudioEventTracker& tracker, sig::RecipeSignal& chosen, sig::ChartOpenedSignal& hide,
                        sig::JournalViewClosedSignal& reveal, sig::LanguageChanged& language, RecordTexts& texts)
        : tracker_(tracker), chosen_(chosen), hide_(hide), reveal_(reveal), language_(language), texts_(texts) {}
    void Initialize() override;

  private:
    void show(const DrinkRecipe* recipe);
    void refreshTitle();

    IAudioEventTracker& tracker_;
    sig::RecipeSignal& chosen_;
    sig::ChartOpenedSignal& hide_;
    sig::JournalViewClosedSignal& reveal_;
    sig::LanguageChanged& language_;
    RecordTexts& texts_;

    // Null while nothing has been chosen or after the hide signal. It is kept for the title, which
    // is looked up again in a new language.
    const DrinkRecipe* recipe_ = nullptr;
    bool isNew_ = false; // chosen, but the book still lies over it
    std::optional<AudioEvent> revealSound_;
};
