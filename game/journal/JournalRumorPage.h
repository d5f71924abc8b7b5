#pragma once

#include "framework/ButtonSignal.h"
#include "framework/SharedValue.h"
#include "game/dialogue/records/RumorGroupRecord.h"
#include "game/inn/ISceneCharacter.h"
#include "game/journal/IndexPage.h"
#include "game/signals/DialogueSignals.h"

class IArticyCollectionService;
class ITextVariantTables;
struct ObjectStateEntry;

// The rumors that were put together on the board, with what they turned out to mean.
class JournalRumorPage : public IndexPage {
  public:
    ButtonSignal IntroductionClicked;

    void Describe(const std::string& name, const std::string& description, Ref<Sprite> picture);

  private:
    Ref<Label> name_, text_;
    Ref<Image> picture_;

  public:
    static constexpr auto kFields = fields<IndexPage, &JournalRumorPage::IntroductionClicked, &JournalRumorPage::name_,
                                           &JournalRumorPage::text_, &JournalRumorPage::picture_>();
};

class JournalRumorPagePresenter : public IndexPagePresenter<JournalRumorPage, RumorGroupRecord> {
  public:
    JournalRumorPagePresenter(IRumorRecordService& rumors, IArticyCollectionService& collection,
                              ITextVariantTables& texts, ISaveService& saves, sig::CollectibleToldSignal& told,
                              SharedValue<ISceneCharacter>& currentVisitor)
        : IndexPagePresenter(saves), rumors_(rumors), collection_(collection), texts_(texts), told_(told),
          currentVisitor_(currentVisitor) {}
    void Initialize() override;

  protected:
    std::vector<RumorGroupRecord*> Records() override;
    JournalEntry EntryOf(const RumorGroupRecord& rumor) override;
    void Describe(RumorGroupRecord& rumor) override;
    void MarkSeen(RumorGroupRecord& rumor) override;

  private:
    ObjectStateEntry* stateOf(uint64_t rumorId) const; // null while it is not put together

    IRumorRecordService& rumors_;
    IArticyCollectionService& collection_;
    ITextVariantTables& texts_;
    sig::CollectibleToldSignal& told_;
    SharedValue<ISceneCharacter>& currentVisitor_;
};
