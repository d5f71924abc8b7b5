#include "game/journal/JournalCollectionPage.h"

#include "game/dialogue/catalogues/ThingCatalogues.h"
#include "game/dialogue/texts/ITextVariantTables.h"
#include "game/journal/Leaves.h"
#include "game/persistence/ISaveService.h"

void JournalCollectionRow::SetThing(const JournalThing& thing) {
    name_->setText(thing.Name);
    description_->setText(thing.Description);
    icon_->setSprite(thing.Icon);
}

void JournalCollectionPage::awake() {
    turned_ = turner_->Turned.AddListener([this](int by) {
        showLeaf(turner_->Leaf());
        LeafTurned.Fire(by);
    });
}

void JournalCollectionPage::SetThings(std::vector<JournalThing> keepsakes, std::vector<JournalThing> ingredients) {
    keepsakes_ = std::move(keepsakes);
    ingredients_ = std::move(ingredients);
    const int leaves = std::max(LeafCount(int(keepsakes_.size()), int(keepsakeRows_.size())),
                                LeafCount(int(ingredients_.size()), int(ingredientRows_.size())));
    turner_->SetLeaves(leaves, 0);
    showLeaf(0);
}

void JournalCollectionPage::showLeaf(int leaf) {
    const auto show = [leaf](const std::vector<Ref<JournalCollectionRow>>& rows,
                             const std::vector<JournalThing>& things) {
        for (size_t place = 0; place < rows.size(); ++place) {
            const size_t thing = size_t(leaf) * rows.size() + place;
            rows[place]->object().setActive(thing < things.size());
            if (thing < things.size()) rows[place]->SetThing(things[thing]);
        }
    };
    show(keepsakeRows_, keepsakes_);
    show(ingredientRows_, ingredients_);
}

Ref<Sprite> JournalCollectionPage::KeepsakeIcon(int number) const {
    if (keepsakeIcons_.empty()) return {};
    return keepsakeIcons_[size_t(std::clamp(number, 0, int(keepsakeIcons_.size()) - 1))];
}

void JournalCollectionPagePresenter::Initialize() {
    Subscriptions += View->RefreshRequested.AddListener([this] {
        View->SetThings(thingsOf(keepsakes_.GetAll(), TextTable::CollectionItems,
                                 [this](auto& keepsake) { return View->KeepsakeIcon(keepsake.Kind); }),
                        thingsOf(ingredients_.GetAll(), TextTable::Ingredients, [](auto& ingredient) {
                            return IconCatalogue::instance().GetCategoryIcon(ingredient.Category);
                        }));
    });
}

template <class Record, class IconOf>
std::vector<JournalThing> JournalCollectionPagePresenter::thingsOf(std::span<Record> records, TextTable table,
                                                                   IconOf iconOf) const {
    const int column = saves_.Settings().DatabaseLanguage();
    std::vector<Record*> inOrder;
    for (Record& record : records) {
        record.Name = texts_.GetText(table, record.NameKey, column, record.TextVariant);
        record.Description = texts_.GetText(table, record.DescriptionKey, column, record.TextVariant);
        inOrder.push_back(&record);
    }
    std::ranges::stable_sort(inOrder, {}, &Record::NumericValue);
    std::vector<JournalThing> things;
    for (const Record* record : inOrder) things.push_back({record->Name, record->Description, iconOf(*record)});
    return things;
}
