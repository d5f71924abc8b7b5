/*
 * Declares the page for mixing items and its presenter. The page has two parts that are filled
 * separately: the item itself, and a block about its kind that can be hidden as a whole. The
 * presenter lists the unlocked items and describes the one it is given, asking one service for the
 * items and another for the kinds.
 */
#pragma once

#include "game/journal/IndexPage.h"
#include "game/shared/DeltaMarks.h"
#include "game/things/records/KeyedTextRecord.h"
#include "game/things/records/MixingItemRecord.h"

class RecordTexts;

// What can stand under a drink, with what it adds, and what things of its kind are like.
class JournalMixingItemPage : public IndexPage {
  public:
    void Describe(const std::string& name, const std::string& text, const TasteProfile& adds, Ref<Sprite> picture);
    void DescribeKind(const std::string& name, const std::string& text, Ref<Sprite> icon);
    // DescribeKind() switches the block on again, so no other call is needed to bring it back.
    void HideKind() { kind_->setActive(false); }

  private:
    Ref<Label> name_, text_;
    Ref<Image> picture_;
    // The length of this list decides how many tastes are shown, so it must not be longer than the
    // profile.
    std::vector<Ref<DeltaMarks>> marks_; // one for each taste
    Ref<GameObject> kind_;
    Ref<Label> kindName_, kindText_;
    Ref<Image> kindIcon_;

  public:
    static constexpr auto kFields = fields<IndexPage, &JournalMixingItemPage::name_, &JournalMixingItemPage::text_,
                                           &JournalMixingItemPage::picture_, &JournalMixingItemPage::marks_,
                                           &JournalMixingItemPage::kind_, &JournalMixingItemPage::kindName_,
                                           &JournalMixingItemPage::kindText_, &JournalMixingItemPage::kindIcon_>();
};

class JournalMixingItemPagePresenter : public IndexPagePresenter<JournalMixingItemPage, MixingItemRecord> {
  public:
    // The services are kept by reference and must outlive the presenter.
    JournalMixingItemPagePresenter(IArticyRecordService& items, IKeyedTextProvider& kinds, ISaveService& saves,
                                   RecordTexts& texts)
        : IndexPagePresenter(saves), items_(items), kinds_(kinds), texts_(texts) {}

  protected:
    std::vector<const MixingItemRecord*> Records() override { return items_.GetUnlocked(true); }
    JournalEntry EntryOf(const MixingItemRecord& item) override;
    void Describe(const MixingItemRecord& item) override;
    // The mark goes to the same service that EntryOf() asks whether an item was viewed, and the
    // page keeps no copy of it.
    void MarkSeen(const MixingItemRecord& item) override { items_.MarkViewed(item.Id); }

  private:
    IArticyRecordService& items_;
    IKeyedTextProvider& kinds_;
    RecordTexts& texts_;
};
