#pragma once

#include "framework/ButtonSignal.h"
#include "game/journal/IndexPage.h"
#include "game/mixing/panels/ChartMesh.h"
#include "game/mixing/panels/TasteChart.h"
#include "game/signals/JournalSignals.h"
#include "game/signals/ScreenSignals.h"
#include "game/things/records/DrinkRecipe.h"

class IAudioEventTracker;
class RecordTexts;

// The recipes, with what they taste of.
class JournalChartPage : public IndexPage {
  public:
    ButtonSignal ChooseClicked;

    void Describe(const std::string& name, const std::string& text, const TasteProfile& taste, Ref<Sprite> picture);
    void SetChoosable(bool choosable) { chooseButton_->setActive(choosable); }
    bool IsChoosable() const { return chooseButton_->activeInHierarchy(); }

  private:
    Ref<Label> name_, text_;
    Ref<Image> picture_;
    Ref<TasteChart> chart_;
    Ref<ChartMesh> secondChart_; // shows the same; may be empty
    Ref<GameObject> chooseButton_;

  public:
    static constexpr auto kFields =
        fields<IndexPage, &JournalChartPage::ChooseClicked, &JournalChartPage::name_, &JournalChartPage::text_,
               &JournalChartPage::picture_, &JournalChartPage::chart_, &JournalChartPage::secondChart_,
               &JournalChartPage::chooseButton_>();
};

// At the mixing table a recipe can be chosen, to be kept in sight.
class JournalChartPagePresenter : public IndexPagePresenter<JournalChartPage, DrinkRecipe> {
  public:
    JournalChartPagePresenter(IRecipeBook& recipes, ISaveService& saves, RecordTexts& texts,
                              IAudioEventTracker& tracker, sig::ScreenSignal& screen, sig::RecipeSignal& chosen,
                              sig::JournalCloseRequested& closeJournal)
        : IndexPagePresenter(saves), recipes_(recipes), texts_(texts), tracker_(tracker), screen_(screen),
          chosen_(chosen), closeJournal_(closeJournal) {}
    void Initialize() override;

  protected:
    std::vector<const DrinkRecipe*> Records() override { return recipes_.GetUnlocked(true); }
    JournalEntry EntryOf(const DrinkRecipe& recipe) override;
    void Describe(const DrinkRecipe& recipe) override;
    void MarkSeen(const DrinkRecipe& recipe) override { recipes_.MarkViewed(recipe.Id); }

  private:
    void choose();

    IRecipeBook& recipes_;
    RecordTexts& texts_;
    IAudioEventTracker& tracker_;
    sig::ScreenSignal& screen_;
    sig::RecipeSignal& chosen_;
    sig::JournalCloseRequested& closeJournal_;
    const DrinkRecipe* described_ = nullptr;
};
