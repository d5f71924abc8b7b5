#include "game/journal/JournalChartPage.h"

#include "framework/AudioEvent.h"
#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/config/SoundBank.h"
#include "game/dialogue/catalogues/ThingCatalogues.h"

void JournalChartPage::Describe(const DrinkRecipe& recipe, Ref<Sprite> picture) {
    name_->setText(recipe.Name);
    text_->setText(recipe.Description);
    picture_->setSprite(picture);
    std::array<float, 5> amounts;
    std::ranges::copy(recipe.Profile, amounts.begin());
    chart_->SetValues(amounts);
}

void JournalChartPagePresenter::Initialize() {
    IndexPagePresenter::Initialize();
    View->SetChoosable(false);
    Subscriptions += screen_.AddListener([this](ScreenId next) { View->SetChoosable(next == ScreenId::DrinkMixing); });
    Subscriptions += View->ChooseClicked.AddListener([this] { choose(); });
    Subscriptions += GameConfig::instance().InputActions()[JournalActions::ChooseRecipe].performed.on(
        [this](InputAction&) { choose(); });
}

JournalEntry JournalChartPagePresenter::EntryOf(const DrinkRecipe& recipe) {
    return {recipe.Name, DrinkCatalogue::instance().GetIcon(recipe.CatalogueKey), recipe.IsViewed};
}

void JournalChartPagePresenter::Describe(DrinkRecipe& recipe) {
    described_ = &recipe;
    View->Describe(recipe, DrinkCatalogue::instance().GetJournalImage(recipe.CatalogueKey));
}

void JournalChartPagePresenter::choose() {
    if (!described_ || !View->IsChoosable()) return;
    tracker_.PlayOneShot(SoundBank::instance().RecipeChosenSound);
    chosen_.Fire(described_);
    closeJournal_.Fire();
}
