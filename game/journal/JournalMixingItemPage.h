#pragma once

#include "game/dialogue/records/KeyedTextRecord.h"
#include "game/dialogue/records/MixingItemRecord.h"
#include "game/journal/IndexPage.h"
#include "game/shared/DeltaMarks.h"

// What can stand under a drink, with what it adds, and what things of its kind are like.
class JournalMixingItemPage : public IndexPage {
  public:
    void Describe(const MixingItemRecord& item, Ref<Sprite> picture);
    void DescribeKind(const KeyedTextRecord* kind, Ref<Sprite> icon); // null: nothing is known about it

  private:
    Ref<Label> name_, text_;
    Ref<Image> picture_;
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
    JournalMixingItemPagePresenter(IArticyRecordService& items, IKeyedTextProvider& kinds, ISaveService& saves)
        : IndexPagePresenter(saves), items_(items), kinds_(kinds) {}

  protected:
    std::vector<MixingItemRecord*> Records() override { return items_.GetUnlocked(true); }
    JournalEntry EntryOf(const MixingItemRecord& item) override;
    void Describe(MixingItemRecord& item) override;
    void MarkSeen(MixingItemRecord& item) override { items_.MarkViewed(item.Id); }

  private:
    IArticyRecordService& items_;
    IKeyedTextProvider& kinds_;
};
