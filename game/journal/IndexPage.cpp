#include "game/journal/IndexPage.h"

#include "game/journal/Leaves.h"

void IndexPage::awake() {
    for (size_t place = 0; place < buttons_.size(); ++place)
        choices_ += buttons_[place]->Chosen.AddListener([this, place] {
            const int entry = turner_->Leaf() * int(buttons_.size()) + int(place);
            if (entry != current_) choose(entry);
        });
    choices_ += turner_->Turned.AddListener([this](int by) {
        choose(turner_->Leaf() * int(buttons_.size()));
        LeafTurned.Fire(by);
    });
}

void IndexPage::SetEntries(std::vector<JournalEntry> entries, bool withNames) {
    entries_ = std::move(entries);
    withNames_ = withNames;
    turner_->SetLeaves(LeafCount(int(entries_.size()), int(buttons_.size())), 0);
    entries_.empty() ? DescribeNone() : choose(0);
}

void IndexPage::DescribeNone() {
    current_ = -1;
    showList();
}

void IndexPage::choose(int entry) {
    current_ = entry;
    if (IsActive()) entries_[size_t(entry)].IsSeen = true;
    showList();
    Described.Fire(entry);
    if (IsActive()) Seen.Fire(entry);
}

void IndexPage::showList() {
    description_->setActive(current_ >= 0);
    introduction_->setActive(current_ < 0);
    const int first = turner_->Leaf() * int(buttons_.size());
    for (int place = 0; place < int(buttons_.size()); ++place) {
        JournalIconButton& button = *buttons_[size_t(place)];
        const int entry = first + place;
        button.object().setActive(entry < int(entries_.size()));
        if (entry >= int(entries_.size())) continue;
        button.SetEntry(entries_[size_t(entry)], withNames_);
        button.SetCurrent(entry == current_);
    }
}

bool IndexPage::HasNews() const { return std::ranges::any_of(entries_, std::not_fn(&JournalEntry::IsSeen)); }

void IndexPage::FocusFirst() {
    if (!entries_.empty()) buttons_[size_t(std::max(0, current_) % int(buttons_.size()))]->Select();
}
