/*
 * Opens and shuts the book and keeps one bookmark's page active at a time. Clicks on bookmarks are
 * only reported through BookmarkClicked; the page changes when SelectTab() is called. current_
 * indexes bookmarks_ and is the one record of which page is open. Opening and closing share shut_,
 * the pending end of a closing.
 */
#include "game/journal/JournalView.h"

#include "engine/text/Localizer.h"
#include "engine/time/Timers.h"

void JournalView::awake() {
    for (const JournalBookmark& bookmark : bookmarks_) {
        JournalPage& page = *bookmark.Page;
        clicks_ += bookmark.Button->onClick.on([this, &page] { BookmarkClicked.Fire(page.Tab()); });
        clicks_ += page.LeafTurned.AddListener([this](int by) {
            playTurn(by);
            LeafTurned.Fire();
        });
    }
    // The page is already current, so no turn is played, but this brings the pages' visibility and
    // the buttons into line with current_.
    SelectTab(CurrentPage().Tab());
}

void JournalView::Open(bool onlyPictures) {
    // A closing still under way would otherwise hide the book again after it has been reopened.
    shut_.end();
    if (overlay_) overlay_->setActive(false);
    Show();
    animator_->setBool("onlyPictures", onlyPictures);
    animator_->play("Opening", -1, 0);
}

void JournalView::Close(std::function<void()> whenShut) {
    animator_->play("Closing");
    shut_ = after(closeSeconds_, [this, whenShut = std::move(whenShut)] {
        Hide();
        whenShut();
    });
}

void JournalView::CloseAtOnce() {
    // This also drops the callback given to Close(), which is then not called.
    shut_.end();
    Hide();
}

void JournalView::Relocalize() {
    // Open() switches the overlay off, so this has to come after it for the overlay to be seen.
    if (!overlay_) return;
    if (auto* localizer = overlay_->get<Localizer>()) localizer->apply();
    overlay_->setActive(true);
}

void JournalView::SelectTab(JournalTab tab) {
    const auto chosen =
        std::ranges::find(bookmarks_, tab, [](const JournalBookmark& bookmark) { return bookmark.Page->Tab(); });
    if (chosen == bookmarks_.end()) return;
    const size_t previous = std::exchange(current_, size_t(chosen - bookmarks_.begin()));
    if (previous != current_) playTurn(previous < current_ ? 1 : -1);
    for (const JournalBookmark& bookmark : bookmarks_) {
        const bool isCurrent = &bookmark == &*chosen;
        bookmark.Page->object().setActive(isCurrent);
        bookmark.Button->setInteractable(!isCurrent);
    }
}

void JournalView::RefreshPages() {
    for (const JournalBookmark& bookmark : bookmarks_) bookmark.Page->RefreshRequested.Fire();
    showNewMarks();
}

void JournalView::RefreshPage(JournalTab tab) {
    for (const JournalBookmark& bookmark : bookmarks_)
        if (bookmark.Page->Tab() == tab) bookmark.Page->RefreshRequested.Fire();
    showNewMarks();
}

// The page that is open gets no mark, even if it has news. SelectTab() does not update the marks;
// they change with the next refresh.
void JournalView::showNewMarks() {
    for (const JournalBookmark& bookmark : bookmarks_)
        bookmark.NewMark->setActive(!bookmark.Page->IsActive() && bookmark.Page->HasNews());
}

void JournalView::playTurn(int by) { animator_->play(by > 0 ? "Forward" : "Back", -1, 0); }

JournalTab JournalView::NeighbourTab(int by) const {
    const int count = int(bookmarks_.size());
    // Adding count keeps the sum from going negative: with 5 pages, going back from 0 gives (0 - 1
    // + 5) % 5 = 4.
    return bookmarks_[size_t((int(current_) + by + count) % count)].Page->Tab();
}
