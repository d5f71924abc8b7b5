#include "game/journal/JournalMixingItemPage.h"

#include "game/dialogue/catalogues/ThingCatalogues.h"

void JournalMixingItemPage::Describe(const MixingItemRecord& item, Ref<Sprite> picture) {
    name_->setText(item.Name);
    text_->setText(item.Description);
    picture_->setSprite(picture);
    for (size_t taste = 0; taste < marks_.size(); ++taste) {
        const int amount = item.Profile.at(taste);
        marks_[taste]->object().setActive(amount != 0);
        marks_[taste]->Show(amount, false);
    }
}

void JournalMixingItemPage::DescribeKind(const KeyedTextRecord* kind, Ref<Sprite> icon) {
    kind_->setActive(kind != nullptr);
    if (!kind) return;
    kindName_->setText(kind->Name);
    kindText_->setText(kind->Description);
    kindIcon_->setSprite(icon);
}

JournalEntry JournalMixingItemPagePresenter::EntryOf(const MixingItemRecord& item) {
    return {item.Name, MixingItemCatalogue::instance().GetIcon(item.ItemKey), item.IsViewed};
}

void JournalMixingItemPagePresenter::Describe(MixingItemRecord& item) {
    View->Describe(item, MixingItemCatalogue::instance().GetJournalSprite(item.ItemKey));
    const auto kinds = kinds_.GetRecords();
    const auto kind = std::ranges::find(kinds, item.ItemKind, &KeyedTextRecord::Kind);
    View->DescribeKind(kind == kinds.end() ? nullptr : &*kind, IconCatalogue::instance().GetKindIcon(item.ItemKind));
}
