#pragma once

#include "framework/Presenter.h"
#include "game/journal/JournalPage.h"
#include "game/journal/PageTurner.h"
#include "game/things/records/CollectionItemRecord.h"
#include "game/things/records/IngredientRecord.h"

class RecordTexts;

struct JournalThing {
    std::string Name, Description;
    Ref<Sprite> Icon;
};

class JournalCollectionRow : public Component {
  public:
    void SetThing(const JournalThing& thing);

  private:
    Ref<Label> name_, description_;
    Ref<Image> icon_;

  public:
    static constexpr auto kFields =
        fields<&JournalCollectionRow::name_, &JournalCollectionRow::description_, &JournalCollectionRow::icon_>();
};

// The shelf: keepsakes on the left page, on the right one what stands in the bottles.
class JournalCollectionPage : public JournalPage {
  public:
    void SetThings(std::vector<JournalThing> keepsakes, std::vector<JournalThing> ingredients);
    Ref<Sprite> KeepsakeIcon(int number) const; // the nearest one there is

  protected:
    void awake() override;

  private:
    void showLeaf(int leaf);

    std::vector<Ref<JournalCollectionRow>> keepsakeRows_, ingredientRows_;
    std::vector<Ref<Sprite>> keepsakeIcons_;
    Ref<PageTurner> turner_;
    std::vector<JournalThing> keepsakes_, ingredients_;
    Subscription turned_;

  public:
    static constexpr auto kFields =
        fields<JournalPage, &JournalCollectionPage::keepsakeRows_, &JournalCollectionPage::ingredientRows_,
               &JournalCollectionPage::keepsakeIcons_, &JournalCollectionPage::turner_>();
};

class JournalCollectionPagePresenter : public Presenter<JournalCollectionPage> {
  public:
    JournalCollectionPagePresenter(ICollectionItemService& keepsakes, IIngredientService& ingredients,
                                   RecordTexts& texts)
        : keepsakes_(keepsakes), ingredients_(ingredients), texts_(texts) {}
    void Initialize() override;

  private:
    template <class Record, class IconOf>
    std::vector<JournalThing> thingsOf(std::span<const Record> records, IconOf iconOf) const;

    ICollectionItemService& keepsakes_;
    IIngredientService& ingredients_;
    RecordTexts& texts_;
};
