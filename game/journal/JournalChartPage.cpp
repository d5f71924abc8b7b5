#include "game/journal/JournalChartPage.h"

#include "framework/AudioEvent.h"
#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/config/SoundBank.h"
#include "game/things/catalogues/ThingCatalogues.h"
#include "game/things/texts/RecordTexts.h"

void JournalChartPage::Describe(const std::string& name, const std::string& text, const TasteProfile& taste,
                                Ref<Sprite> picture) {
    name_->setText(name);
    text_->setText(text);
    picture_->setSprite(picture);
    std::array<float, 5> amounts;
    std::ranges::copy(taste, amounts.begin());
    chart_->SetValues(amounts);
    if (secondChart_) secondChart_->SetValues(amounts);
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
    const DrinkCatalogue& drinks = DrinkCatalogue::instance();
    return {.Name = texts_.NameOf(recipe),
            .Icon = drinks.GetIcon(recipe.CatalogueKey),
            .IsSeen = recipes_.IsViewed(recipe),
            .CurrentIcon = drinks.GetJournalImage(recipe.CatalogueKey)};
}

void JournalChartPagePresenter::Describe(const DrinkRecipe& recipe) {
    described_ = &recipe;
    View->Describe(texts_.NameOf(recipe), texts_.DescriptionOf(recipe), recipe.Profile,
                   DrinkCatalogue::instance().GetJournalImage(recipe.CatalogueKey));
}

void JournalChartPagePresenter::choose() {
    if (!described_ || !View->IsChoosable()) return;
    tracker_.PlayOneShot(SoundBank::instance().RecipeChosenSound);
    chosen_.Fire(described_);
    closeJournal_.Fire();
}
