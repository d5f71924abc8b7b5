#include "game/journal/JournalCollectionPage.h"

#include "game/journal/Leaves.h"
#include "game/things/catalogues/ThingCatalogues.h"
#include "game/things/texts/RecordTexts.h"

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
        View->SetThings(
            thingsOf(keepsakes_.GetAll(), [this](auto& keepsake) { return View->KeepsakeIcon(keepsake.Kind); }),
            thingsOf(ingredients_.GetAll(),
                     [](auto& ingredient) { return IconCatalogue::instance().GetCategoryIcon(ingredient.Category); }));
    });
}

template <class Record, class IconOf>
std::vector<JournalThing> JournalCollectionPagePresenter::thingsOf(std::span<const Record> records,
                                                                   IconOf iconOf) const {
    std::vector<const Record*> inOrder;
    for (const Record& record : records) inOrder.push_back(&record);
    std::ranges::stable_sort(inOrder, {}, &Record::NumericValue);
    std::vector<JournalThing> things;
    for (const Record* record : inOrder)
        things.push_back({texts_.NameOf(*record), texts_.DescriptionOf(*record), iconOf(*record)});
    return things;
}
