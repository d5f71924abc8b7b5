#pragma once

#include "engine/ui/Pointer.h"
#include "framework/AudioEvent.h"
#include "framework/Presenter.h"
#include "framework/SharedValue.h"
#include "game/mixing/IInteractable.h"
#include "game/mixing/panels/TasteChart.h"
#include "game/shared/DeltaMarks.h"
#include "game/signals/MixingSignals.h"
#include "game/things/records/TasteProfile.h"

#include <optional>

class IDrinkMixingService;
class IDrinkRecipeService;
class IMixingItemService;
class RecordTexts;
struct DrinkRecipe;
struct MixingItemRecord;

// What the drink in the glass tastes of, for each category.
class DrinkProfileView : public FrameworkBehaviour, public PointerHandler {
  public:
    EventSignal ItemClicked; // its picture, the only part that takes the pointer
    void Setup();
    void SetTastes(const std::array<float, 5>& amounts) { chart_->SetValues(amounts); }
    void ShowItem(const MixingItemRecord* item, bool blink); // what it adds; null: nothing
    void HighlightCategory(std::optional<IngredientCategory> category);
    void SetLookTarget(Vec2 screen) { lookTarget_ = screen; }

    void onPointerEnter(const PointerEvent&) override { itemIcon_->transform().setLocalScale({1.22f, 1.22f, 1}); }
    void onPointerExit(const PointerEvent&) override { itemIcon_->transform().setLocalScale({1, 1, 1}); }
    void onPointerClick(const PointerEvent&) override { ItemClicked.Fire(); }

  protected:
    void fixedUpdate() override;

  private:
    Ref<TasteChart> chart_;
    std::vector<Ref<Graphic>> names_; // one for each category, like the next
    std::vector<Ref<DeltaMarks>> marks_;
    Ref<Image> itemIcon_;
    float nearRadius_ = 500, lookDepth_ = 1600; // logical pixels: the chart turns to what is near, else in a circle

    Vec2 lookTarget_, look_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &DrinkProfileView::chart_, &DrinkProfileView::names_, &DrinkProfileView::marks_,
               &DrinkProfileView::itemIcon_, &DrinkProfileView::nearRadius_, &DrinkProfileView::lookDepth_>();
};

// How much of each category is in the glass, counting the portion that is being poured as far as it goes.
std::array<float, 5> PouredAmounts(const std::vector<IngredientCategory>& portions, float fill);

// Shows the taste, and says which drink it has become.
class DrinkProfilePresenter : public Presenter<DrinkProfileView> {
  public:
    DrinkProfilePresenter(IAudioEventTracker& tracker, SharedList<IInteractable>& things, IDrinkMixingService& mix,
                          IMixingItemService& items, IDrinkRecipeService& recipes, RecordTexts& texts,
                          sig::DrinkLineSignal& drinkLine, sig::RecipeMatchedSignal& matched,
                          sig::NoRecipeMatchedSignal& notMatched, sig::IngredientHoveredSignal& ingredientHovered,
                          sig::IngredientHoverEndedSignal& ingredientHoverEnded,
                          sig::MixingItemHoveredSignal& itemHovered, sig::MixingItemHoverEndedSignal& itemHoverEnded,
                          sig::ReturnMixingItemSignal& returnItem)
        : tracker_(tracker), things_(things), mix_(mix), items_(items), recipes_(recipes), texts_(texts),
          drinkLine_(drinkLine), matched_(matched), notMatched_(notMatched), ingredientHovered_(ingredientHovered),
          ingredientHoverEnded_(ingredientHoverEnded), itemHovered_(itemHovered), itemHoverEnded_(itemHoverEnded),
          returnItem_(returnItem) {}
    void Initialize() override;

  private:
    void announceRecipe();
    void refresh();
    void showItem();
    void playLevels(const std::array<float, 5>& amounts);
    void followHand();

    IAudioEventTracker& tracker_;
    SharedList<IInteractable>& things_;
    IDrinkMixingService& mix_;
    IMixingItemService& items_;
    IDrinkRecipeService& recipes_;
    RecordTexts& texts_;
    sig::DrinkLineSignal& drinkLine_;
    sig::RecipeMatchedSignal& matched_;
    sig::NoRecipeMatchedSignal& notMatched_;
    sig::IngredientHoveredSignal& ingredientHovered_;
    sig::IngredientHoverEndedSignal& ingredientHoverEnded_;
    sig::MixingItemHoveredSignal& itemHovered_;
    sig::MixingItemHoverEndedSignal& itemHoverEnded_;
    sig::ReturnMixingItemSignal& returnItem_;

    const MixingItemRecord* pointedAt_ = nullptr;
    TasteProfile levels_{}; // reached so far, 0..3
    std::optional<AudioEvent> levelSound_;
};
