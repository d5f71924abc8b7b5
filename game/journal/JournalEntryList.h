#pragma once

#include "engine/anim/Animator.h"
#include "framework/Presenter.h"
#include "game/input/InputTakeover.h"
#include "game/journal/JournalEntryGroup.h"
#include "game/journal/JournalPage.h"
#include "game/signals/JournalSignals.h"
#include "game/signals/MenuSignals.h"

class IArticyCollectionService;
class IAudioEventTracker;
class IRumorRecordService;
class ISaveService;
class ISortedArticyCollection;
class RecordTexts;
struct JournalEntryModel;
struct ObjectStateEntry;

// The house's own papers. Some turn up only when a rumor is put together. They are taken out of the book to be read.
class JournalEntryList : public JournalPage {
  public:
    Signal<std::string, bool> PaperRead; // the latter: after another, and not taken out of the book
    EventSignal GroupOpened, GroupClosed, Highlighted, ButtonClicked;

    void SetPapers(std::vector<JournalPaper> papers);
    void CloseGroup() { group_->Close(); }
    void HideGroup() { group_->Hide(); } // at once
    bool HasNews() const override { return std::ranges::any_of(papers_, std::not_fn(&JournalPaper::IsSeen)); }
    void FocusFirst() override;

  protected:
    void awake() override;

  private:
    std::vector<Ref<JournalEntryButton>> buttons_;
    Ref<JournalEntryGroup> group_;
    Ref<Animator> book_;
    std::vector<JournalPaper> papers_;
    Ref<JournalEntryButton> chosen_; // gets the selection back
    Bag subscriptions_;

  public:
    static constexpr auto kFields =
        fields<JournalPage, &JournalEntryList::buttons_, &JournalEntryList::group_, &JournalEntryList::book_>();
};

class JournalEntryListPresenter : public Presenter<JournalEntryList> {
  public:
    JournalEntryListPresenter(ISortedArticyCollection& entries, IRumorRecordService& rumors,
                              IArticyCollectionService& collection, RecordTexts& texts, ISaveService& saves,
                              IAudioEventTracker& tracker, IAppStateService& appState,
                              sig::JournalClosedSignal& journalClosed, sig::HintKeySignal& hints)
        : entries_(entries), rumors_(rumors), collection_(collection), texts_(texts), saves_(saves), tracker_(tracker),
          appState_(appState), journalClosed_(journalClosed), hints_(hints), input_(appState) {}
    void Initialize() override;

  private:
    std::vector<JournalPaper> papers();
    uint64_t rumorBehind(const JournalEntryModel& entry) const; // 0: none, it was always there
    ObjectStateEntry* stateOf(uint64_t rumorId) const;
    void markSeen(const std::string& paperId);

    ISortedArticyCollection& entries_;
    IRumorRecordService& rumors_;
    IArticyCollectionService& collection_;
    RecordTexts& texts_;
    ISaveService& saves_;
    IAudioEventTracker& tracker_;
    IAppStateService& appState_;
    sig::JournalClosedSignal& journalClosed_;
    sig::HintKeySignal& hints_;
    InputTakeover input_;
};
