/*
 * Separates the note's labels and its hop from the choice of words. The presenter reads the
 * current order from the collection whenever it refreshes and hands over two finished strings, so
 * it keeps no copy of the order that could grow old.
 */
#pragma once

#include "engine/anim/Tweens.h"
#include "engine/text/Label.h"
#include "framework/Presenter.h"
#include "game/signals/MenuSignals.h"
#include "game/signals/MixingSignals.h"

class IArticyCollectionService;
class IRecipeBook;
class RecordTexts;

// The note with what the guest would like.
class OrderCardView : public FrameworkBehaviour {
  public:
    void ShowOrder(const std::string& title, const std::string& details);
    void Hop(); // draws the eye

  private:
    Ref<Label> title_, details_;
    // Kept so that the next hop can end this one before it starts.
    Tween hop_;

  public:
    static constexpr auto kFields = fields<FrameworkBehaviour, &OrderCardView::title_, &OrderCardView::details_>();
};

class OrderCardPresenter : public Presenter<OrderCardView> {
  public:
    OrderCardPresenter(IArticyCollectionService& collection, IRecipeBook& recipes, RecordTexts& texts,
                       sig::LanguageChanged& language, sig::OrderAdvanceSignal& advance)
        : collection_(collection), recipes_(recipes), texts_(texts), language_(language), advance_(advance) {}
    void Initialize() override;

  private:
    void refresh();
    void showOrder();
    void showRequests();

    IArticyCollectionService& collection_;
    // Tells whether a requested recipe is unlocked, and so whether its amounts may be shown.
    IRecipeBook& recipes_;
    RecordTexts& texts_;
    sig::LanguageChanged& language_;
    sig::OrderAdvanceSignal& advance_;
};
