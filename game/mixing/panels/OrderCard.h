#pragma once

#include "engine/text/Label.h"
#include "framework/Presenter.h"
#include "game/signals/MenuSignals.h"

class IArticyCollectionService;
class IArticyRecordService;
class IRecipeBook;

// The note with what the guest would like.
class OrderCardView : public FrameworkBehaviour {
  public:
    void ShowOrder(const std::string& title, const std::string& details);

  private:
    Ref<Label> title_, details_;

  public:
    static constexpr auto kFields = fields<FrameworkBehaviour, &OrderCardView::title_, &OrderCardView::details_>();
};

class OrderCardPresenter : public Presenter<OrderCardView> {
  public:
    OrderCardPresenter(IArticyCollectionService& collection, IRecipeBook& recipes, IArticyRecordService& items,
                       sig::LanguageChanged& language)
        : collection_(collection), recipes_(recipes), items_(items), language_(language) {}
    void Initialize() override;

  private:
    void refresh();
    void showOrder();
    void showRequests();

    IArticyCollectionService& collection_;
    IRecipeBook& recipes_;
    IArticyRecordService& items_;
    sig::LanguageChanged& language_;
};
