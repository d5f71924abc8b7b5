/*
 * Declares the page that describes a met guest and the presenter that feeds it. The presenter
 * supplies the four steps an index page needs: which records to list, how each looks in the list,
 * what to say about one, and how to mark it as seen. The page itself just takes finished texts and
 * a picture.
 */
#pragma once

#include "game/inn/ICharacterRecordService.h"
#include "game/journal/IndexPage.h"

class RecordTexts;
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

class JournalListPagePresenter : public IndexPagePresenter<JournalListPage, CharacterRecord> {
  public:
    // The save service goes to the base class, and the other services are kept here by reference,
    // so they must outlive the presenter.
    JournalListPagePresenter(ICharacterRecordService& characters, ISaveService& saves, RecordTexts& texts,
                             TextTokenResolver& lines)
        : IndexPagePresenter(saves), characters_(characters), texts_(texts), lines_(lines) {}

  protected:
    std::vector<const CharacterRecord*> Records() override;
    JournalEntry EntryOf(const CharacterRecord& guest) override;
    void Describe(const CharacterRecord& guest) override;
    void MarkSeen(const CharacterRecord& guest) override;

  private:
    IdListEntry& entryOf(const CharacterRecord& guest) const;

    ICharacterRecordService& characters_;
    RecordTexts& texts_;
    TextTokenResolver& lines_;
    // Records() returns pointers into this list, so it must not be changed while they are in use.
    std::vector<CharacterRecord> everybody_; // as they were when the page was opened
};
