/*
 * Splits the rumor page into a view that holds the widgets and knows nothing of the save, and a
 * presenter that reads records, texts and object states and drives the view. The presenter fills
 * in the steps of IndexPagePresenter: Records() supplies the list, and the other overrides each
 * work on one record of it.
 */
#pragma once

#include "framework/SharedValue.h"
#include "game/evening/ISceneCharacter.h"
#include "game/journal/IndexPage.h"
#include "game/journal/TwoTextColorView.h"
#include "game/signals/DialogueSignals.h"
#include "game/things/records/RumorGroupRecord.h"

class IArticyCollectionService;
class RecordTexts;
struct ObjectStateEntry;

// The rumors that were put together on the board, with what they turned out to mean.
class JournalRumorPage : public IndexPage {
  public:
    void Describe(const std::string& name, const std::string& text, bool isOpen, Ref<Sprite> picture);
    void ShowBell(bool shown) { bell_->setActive(shown); }
    // While a rumor is described the base page decides where the focus goes; otherwise it goes to
    // about_.
    void FocusFirst() override { IsDescribing() ? IndexPage::FocusFirst() : about_->Select(); }

  protected:
    void awake() override;

  private:
    Ref<JournalIconButton> about_; // leads to the introduction
    Subscription aboutChosen_;
    Ref<TwoTextColorView> words_;
    Ref<Image> picture_;
    Ref<GameObject> bell_;

  public:
    // aboutChosen_ is left out because awake() creates it at run time.
    static constexpr auto kFields = fields<IndexPage, &JournalRumorPage::about_, &JournalRumorPage::words_,
                                           &JournalRumorPage::picture_, &JournalRumorPage::bell_>();
};

// EntryOf() and Describe() dereference stateOf() unchecked, so they must be given only records
// that Records() has let through. MarkSeen() tests for null itself and does nothing without a
// state.
class JournalRumorPagePresenter : public IndexPagePresenter<JournalRumorPage, RumorGroupRecord> {
  public:
    JournalRumorPagePresenter(IRumorRecordService& rumors, IArticyCollectionService& collection, RecordTexts& texts,
                              ISaveService& saves, sig::CollectibleToldSignal& told,
                              SharedValue<ISceneCharacter>& currentVisitor)
        : IndexPagePresenter(saves), rumors_(rumors), collection_(collection), texts_(texts), told_(told),
          currentVisitor_(currentVisitor) {}
    void Initialize() override;

  protected:
    std::vector<const RumorGroupRecord*> Records() override;
    JournalEntry EntryOf(const RumorGroupRecord& rumor) override;
    void Describe(const RumorGroupRecord& rumor) override;
    void MarkSeen(const RumorGroupRecord& rumor) override;

  private:
    ObjectStateEntry* stateOf(uint64_t rumorId) const; // null while it is not put together
    bool hasBellRung() const;

    IRumorRecordService& rumors_;
    IArticyCollectionService& collection_;
    RecordTexts& texts_;
    sig::CollectibleToldSignal& told_;
    SharedValue<ISceneCharacter>& currentVisitor_;
};
