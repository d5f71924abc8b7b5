#pragma once

#include "game/dialogue/records/ArticyObjectRecord.h"
#include "game/journal/IndexPage.h"

class ICharacterRecordService;
class TextTokenResolver;
struct IdListEntry;

// Everybody the player has met.
class JournalListPage : public IndexPage {
  public:
    void Describe(const std::string& name, Ref<Sprite> portrait, const std::string& facts, const std::string& sayings);

  private:
    Ref<Label> name_, facts_, sayings_;
    Ref<Image> portrait_;

  public:
    static constexpr auto kFields = fields<IndexPage, &JournalListPage::name_, &JournalListPage::facts_,
                                           &JournalListPage::sayings_, &JournalListPage::portrait_>();
};

class JournalListPagePresenter : public IndexPagePresenter<JournalListPage, ArticyObjectRecord> {
  public:
    JournalListPagePresenter(ICharacterRecordService& characters, ISaveService& saves, TextTokenResolver& texts)
        : IndexPagePresenter(saves), characters_(characters), texts_(texts) {}

  protected:
    std::vector<ArticyObjectRecord*> Records() override;
    JournalEntry EntryOf(const ArticyObjectRecord& guest) override;
    void Describe(ArticyObjectRecord& guest) override;
    void MarkSeen(ArticyObjectRecord& guest) override;

  private:
    IdListEntry& entryOf(const ArticyObjectRecord& guest) const;

    ICharacterRecordService& characters_;
    TextTokenResolver& texts_;
};
