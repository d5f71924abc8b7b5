#include "game/journal/JournalEntryList.h"

#include "framework/AudioEvent.h"
#include "game/config/SoundBank.h"
#include "game/journal/JournalEntryModel.h"
#include "game/persistence/ISaveService.h"
#include "game/things/IArticyCollectionService.h"
#include "game/things/records/RumorGroupRecord.h"
#include "game/things/texts/RecordTexts.h"

void JournalEntryList::awake() {
    group_->Hide();
    for (const auto& button : buttons_) {
        subscriptions_ += button->Highlighted.AddListener([this] { Highlighted.Fire(); });
        subscriptions_ += button->Clicked.AddListener([this, &button = *button] {
            ButtonClicked.Fire();
            if (!book_->isIn("Open")) return; // on its way up or down
            chosen_ = button;
            GroupOpened.Fire();
            group_->Open(button.Id());
        });
    }
    subscriptions_ += group_->Highlighted.AddListener([this] { Highlighted.Fire(); });
    subscriptions_ += group_->PaperShown.AddListener(
        [this](const std::string& id, bool isAnother) { PaperRead.Fire(id, isAnother); });
    subscriptions_ += group_->Closed.AddListener([this] { GroupClosed.Fire(); });
}

void JournalEntryList::SetPapers(std::vector<JournalPaper> papers) {
    papers_ = std::move(papers);
    SetPapersOn(buttons_, papers_);
    group_->SetPapers(papers_);
}

void JournalEntryList::FocusFirst() {
    if (group_->object().activeSelf()) return group_->Focus();
    const bool isThere = chosen_ && chosen_->object().activeSelf(); // not in an evening before its rumor
    (isThere ? chosen_ : buttons_.front())->Select();
}

void JournalEntryListPresenter::Initialize() {
    const auto play = [this](SoundId SoundBank::*sound) { tracker_.PlayOneShot(SoundBank::instance().*sound); };
    Subscriptions += View->RefreshRequested.AddListener([this] { View->SetPapers(papers()); });
    Subscriptions += View->Highlighted.AddListener([play] { play(&SoundBank::EntryHighlightSound); });
    Subscriptions += View->ButtonClicked.AddListener([play] { play(&SoundBank::EntryButtonSound); });
    Subscriptions += View->PaperRead.AddListener([this, play](const std::string& id, bool isAnother) {
        if (isAnother) play(&SoundBank::EntryItemSound);
        markSeen(id);
    });
    Subscriptions += View->GroupOpened.AddListener([this, play] {
        input_.Take(AppStateId::JournalEntryGroup, {InputMapId::Default, InputMapId::DefaultUI});
        play(&SoundBank::EntryOpenSound);
        hints_.Fire("journalEntryOpened");
    });
    Subscriptions += View->GroupClosed.AddListener([this, play] {
        input_.GiveBack();
        if (!appState_.IsPointing()) View->FocusFirst();
        play(&SoundBank::EntryCloseSound);
        hints_.Fire("journalEntryClosed");
    });
    Subscriptions += appState_.BackRequested().AddListener([this] {
        if (appState_.CurrentAppState() == AppStateId::JournalEntryGroup) View->CloseGroup();
    });
    Subscriptions += appState_.SelectionRequested().AddListener([this] {
        if (appState_.CurrentAppState() == AppStateId::JournalEntryGroup) View->FocusFirst();
    });
    Subscriptions += journalClosed_.AddListener([this] {
        View->HideGroup();
        input_.GiveBack();
    });
}

uint64_t JournalEntryListPresenter::rumorBehind(const JournalEntryModel& entry) const {
    const auto rumors = rumors_.GetAll();
    const auto rumor = std::ranges::find(rumors, entry.LinkKey, &RumorGroupRecord::MatchKey);
    return entry.LinkKey.empty() || rumor == rumors.end() ? 0 : rumor->Id;
}

ObjectStateEntry* JournalEntryListPresenter::stateOf(uint64_t rumorId) const {
    return saves_.GameState().FindObjectState(rumorId);
}

std::vector<JournalPaper> JournalEntryListPresenter::papers() {
    std::vector<JournalPaper> papers;
    for (const JournalEntryModel& entry : entries_.Entries()) {
        const uint64_t rumor = rumorBehind(entry);
        const ObjectStateEntry* state = stateOf(rumor);
        papers.push_back({.Id = entry.Id,
                          .Name = texts_.Get(TextTable::Entries, entry.NameKey, entry.Kind),
                          .Text = texts_.Get(TextTable::Entries, entry.DescriptionKey, entry.Kind),
                          .IsUnlocked = entry.LinkKey.empty() || collection_.IsCompleted(rumor),
                          .IsSeen = !state || state->FlagC});
    }
    return papers;
}

void JournalEntryListPresenter::markSeen(const std::string& paperId) {
    const auto entries = entries_.Entries();
    const auto entry = std::ranges::find(entries, paperId, &JournalEntryModel::Id);
    ObjectStateEntry* state = entry == entries.end() ? nullptr : stateOf(rumorBehind(*entry));
    if (!state || std::exchange(state->FlagC, true)) return;
    View->SetPapers(papers());
}
