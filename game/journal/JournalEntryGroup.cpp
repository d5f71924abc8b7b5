#include "game/journal/JournalEntryGroup.h"

#include "engine/time/Timers.h"

#include <algorithm>

static constexpr float kClosingSeconds = 0.5f;

void JournalEntryButton::awake() {
    click_ = button_->onClick.on([this] { Clicked.Fire(); });
}

void JournalEntryButton::SetPaper(const JournalPaper& paper) {
    object().setActive(paper.IsUnlocked);
    label_->setText(paper.Name);
    if (newMarker_) newMarker_->setActive(!paper.IsSeen);
}

void SetPapersOn(const std::vector<Ref<JournalEntryButton>>& buttons, const std::vector<JournalPaper>& papers) {
    for (const auto& button : buttons) {
        const auto paper = std::ranges::find(papers, button->Id(), &JournalPaper::Id);
        if (paper == papers.end())
            Log::error("the journal has no paper " + button->Id());
        else
            button->SetPaper(*paper);
    }
}

void JournalEntryGroup::awake() {
    for (const auto& item : items_) {
        subscriptions_ += item->Selected.AddListener([this, &item = *item] { showPaper(item.Id()); });
        subscriptions_ += item->Highlighted.AddListener([this] { Highlighted.Fire(); });
    }
    subscriptions_ += CloseClicked.AddListener([this] { Close(); });
}

void JournalEntryGroup::SetPapers(const std::vector<JournalPaper>& papers) {
    papers_ = papers;
    SetPapersOn(items_, papers_);
}

void JournalEntryGroup::Open(const std::string& id) {
    closing_.end();
    object().setActive(true);
    animator_->play("Opening", -1, 0);
    current_ = id;
    Focus();
}

void JournalEntryGroup::Focus() {
    const auto item = std::ranges::find(
        items_, current_, [](const auto& one) -> auto& { return one->Id(); });
    if (item != items_.end()) (*item)->Select(); // which shows it
}

void JournalEntryGroup::Close() {
    if (closing_.live()) return;
    animator_->play("Closing");
    closing_ = after(kClosingSeconds, [this] {
        Hide();
        Closed.Fire();
    });
}

void JournalEntryGroup::showPaper(const std::string& id) {
    const auto paper = std::ranges::find(papers_, id, &JournalPaper::Id);
    if (paper == papers_.end()) return;
    const bool isAnother = std::exchange(current_, id) != id;
    name_->setText(paper->Name);
    text_->setText(paper->Text);
    PaperShown.Fire(id, isAnother);
}
