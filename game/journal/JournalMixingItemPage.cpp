/*
 * Fills the journal page about a mixing item. The presenter reads name, text, tastes and picture
 * from the item's record and the catalogues, then looks up the record of the item's kind for the
 * second part of the page.
 */
#include "game/journal/JournalMixingItemPage.h"

#include "game/things/catalogues/ThingCatalogues.h"
#include "game/things/texts/RecordTexts.h"

void JournalMixingItemPage::Describe(const std::string& name, const std::string& text, const TasteProfile& adds,
                                     Ref<Sprite> picture) {
    name_->setText(name);
    text_->setText(text);
    picture_->setSprite(picture);
    for (size_t taste = 0; taste < marks_.size(); ++taste) {
        // Marks and tastes are matched by position, so the order of the marks on the page has to
        // follow that of the profile.
        const int amount = adds.at(taste);
        marks_[taste]->object().setActive(amount != 0);
        marks_[taste]->Show(amount, false);
    }
}

void JournalMixingItemPage::DescribeKind(const std::string& name, const std::string& text, Ref<Sprite> icon) {
    kind_->setActive(true);
    kindName_->setText(name);
    kindText_->setText(text);
    kindIcon_->setSprite(icon);
}

JournalEntry JournalMixingItemPagePresenter::EntryOf(const MixingItemRecord& item) {
    // The values go by position into Name, Icon and IsSeen. The rest keep their defaults, so the
    // same icon serves while the item is current.
    return {texts_.NameOf(item), MixingItemCatalogue::instance().GetIcon(item.ItemKey), items_.IsViewed(item)};
}

void JournalMixingItemPagePresenter::Describe(const MixingItemRecord& item) {
    View->Describe(texts_.NameOf(item), texts_.DescriptionOf(item), item.Profile,
                   MixingItemCatalogue::instance().GetJournalSprite(item.ItemKey));
    // The list is held in a local because the iterator found below points into it.
    const auto kinds = kinds_.GetRecords();
    const auto kind = std::ranges::find(kinds, item.ItemKind, &KeyedTextRecord::Kind);
    // Without this the kind of the item described before would stay on the page.
    if (kind == kinds.end()) return View->HideKind();
    View->DescribeKind(texts_.NameOf(*kind), texts_.DescriptionOf(*kind),
                       IconCatalogue::instance().GetKindIcon(item.ItemKind));
}
