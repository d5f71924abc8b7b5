/*
 * Fades in a page, lets its entries appear one by one and closes it once read. The presenter
 * drives a loop through the view: a completed fade in places the first entry, `EntryShown` starts
 * the timer for the next, and when none is left the end marker appears and the page waits for a
 * press or its own timer. Closing moves the evening on and fades out. `next_` of the presenter is
 * the one timer for all of this, and `isOpen_` tells the two kinds of fade apart.
 */
#include "game/inn/PagedBook.h"

#include "engine/anim/Tweens.h"
#include "engine/core/Log.h"
#include "engine/dialogue/DialogueDatabase.h"
#include "engine/time/Timers.h"
#include "game/config/PageLayouts.h"
#include "game/evening/IAudioParameterModel.h"
#include "game/input/IAppStateService.h"
#include "game/persistence/ISaveService.h"

static constexpr const char* kModelCuePageId = "evening";

static const PageLayout* pageCalled(std::string_view id) {
    const auto& layouts = PageLayouts::instance().Pages;
    const auto layout = std::ranges::find(layouts, id, &PageLayout::Id);
    return layout == layouts.end() ? nullptr : &*layout;
}

// The page of the card that comes next; what has none gets the page for any evening.
static std::string pageOfTheEvening(ISaveService& saves) {
    const DatabaseObject* card = DialogueDatabase::instance().find(saves.GameState().StageObjectId);
    return card && pageCalled(card->technicalName()) ? card->technicalName() : kModelCuePageId;
}

// Gives the cell an entry hangs from: the upper or left one of those it covers. On a page of
// Single, Single, Tall this is 0, 2 and then 1.
int PageCells::Take(PageEntrySize size) {
    const bool isFirst = !taken_[0];
    switch (size) {
    case PageEntrySize::Single:
        return takeSingle();
    case PageEntrySize::Wide:
        if (isFirst) taken_[0] = taken_[1] = true;
        taken_[2] |= !isFirst;
        return isFirst ? 0 : 2;
    case PageEntrySize::Tall:
        taken_[isFirst ? 2 : 1] = true;
        taken_[0] = true;
        return isFirst ? 0 : 1;
    }
    return 0;
}

// Looks at the whole page, not only at what is taken: the second single goes beside the first if
// the page has a row, below it if it has a column. Four singles fill 0, 1, 2, 3.
int PageCells::takeSingle() {
    const auto has = [this](PageEntrySize size) { return std::ranges::find(page_, size) != page_.end(); };
    const int cell = !taken_[0]                 ? 0
                     : has(PageEntrySize::Wide) ? 1
                     : has(PageEntrySize::Tall) ? 2
                     : !taken_[1]               ? 1
                     : !taken_[2]               ? 2
                                                : 3;
    if (cell < 3) taken_[cell] = true;
    return cell;
}

void PagedBookView::FadeIn() {
    Show();
    Tweens::alpha(*canvasGroup_, 1, fadeDuration_).ease(Ease::InCubic).onDone([this] { FadeCompleted.Fire(); });
}

void PagedBookView::FadeOut() {
    Tweens::alpha(*canvasGroup_, 0, fadeDuration_).ease(Ease::OutCubic).onDone([this] {
        Hide();
        FadeCompleted.Fire();
    });
}

void PagedBookView::HideAtOnce() {
    canvasGroup_->alpha = 0;
    Hide();
}

void PagedBookView::SetPage(const std::string& id, const std::vector<PageEntrySize>& sizes) {
    int cells = 0;
    for (PageEntrySize size : sizes) cells += size == PageEntrySize::Single ? 1 : 2;
    // Only logged; the page is shown all the same. Single, Single and Wide make 1 + 1 + 2 = 4.
    if (cells != 4) Log::error("the page " + id + " fills " + std::to_string(cells) + " cells instead of 4");
    next_ = PageCells(sizes);
    for (auto& entry : placedEntries_)
        if (entry) destroy(*entry);
    placedEntries_.clear();
    endMarker_->setActive(false);
}

void PagedBookView::PlaceEntry(const Prefab& prefab) {
    // Read from the prefab, because the cell has to be known as the parent.
    const PageEntrySize size = prefab.peek<PageEntry>()->Size;
    const int cell = next_.Take(size);
    GameObject& entry = Assets::instantiate(prefab, cells_[size_t(cell)].get());
    placedEntries_.push_back(&entry);
    const Vec3 toOpposite = cells_[3]->localPosition() - cells_[0]->localPosition();
    if (beginsInMiddle() && size == PageEntrySize::Single && placedEntries_.size() == 1)
        entry.transform().setLocalPosition({std::abs(toOpposite.x) / 2, 0, 0}); // alone on the page so far
    // `giveUpMiddle()` also starts the move, so it stands last and runs just for the second entry.
    const bool comesAside = beginsInMiddle() && placedEntries_.size() == 2 && giveUpMiddle(*placedEntries_.front());
    // Positions count from the cell: if 0 and 3 are 400 apart across and 300 down, a row gets x
    // 200 and a column y -150.
    if (size == PageEntrySize::Wide) entry.transform().setLocalPosition({std::abs(toOpposite.x) / 2, 0, 0});
    if (size == PageEntrySize::Tall) entry.transform().setLocalPosition({0, -std::abs(toOpposite.y) / 2, 0});

    auto& group = *entry.get<CanvasGroup>();
    group.alpha = 0;
    const float wait = comesAside ? placedEntries_.front()->get<PageEntry>()->FadeDuration : 0; // until there is room
    const float duration = entry.get<PageEntry>()->FadeDuration;
    Tweens::alpha(group, 1, duration).ease(Ease::OutCubic).delay(wait).onDone([this, &entry, cell] {
        EntryShown.Fire();
        onEntryShown(entry, cell);
    });
}

bool PagedBookView::giveUpMiddle(GameObject& first) {
    const PageEntry& entry = *first.get<PageEntry>();
    if (entry.Size != PageEntrySize::Single) return false;
    Tweens::moveLocal(first, {}, entry.FadeDuration).ease(Ease::InOutCubic);
    return true;
}

void PagedBookView::ShowAtOnce() {
    for (const auto& entry : placedEntries_) Tweens::cancelAll(*entry, true);
}

void PagedBookPresenter::Initialize() {
    Subscriptions += showPage_.AddListener([this](const std::string& id) { showPage(id); });
    Subscriptions +=
        View->EntryShown.AddListener([this] { next_ = after(layout_->EntryDelay, [this] { placeNext(); }); });
    Subscriptions += View->FadeCompleted.AddListener([this] { onFadeCompleted(); });
    const auto readOnByItself = [this](bool on) { goesOnByItself_ = on; };
    Subscriptions += autoAdvance_.AddListener(readOnByItself);
    Subscriptions += skipMode_.AddListener(readOnByItself);
    Subscriptions += appState_.AnyButtonPressed().AddListener([this] { onPress(); });
    // No `FadeCompleted` comes from this, so `isOpen_` stays false.
    View->HideAtOnce();
    Subscriptions += evening_.SecondStepReached().AddListener([this] { showEvening(); });
}

void PagedBookPresenter::showEvening() {
    if (appState_.CurrentAppState() == AppStateId::Inn) appState_.DisableAllMaps(); // any key turns the page
    showPage(pageOfTheEvening(saves_));
}

void PagedBookPresenter::showPage(const std::string& id) {
    const PageLayout* layout = pageCalled(id);
    if (!layout) return Log::error("there is no page " + id);
    // All sizes are gathered first, since the place of a single depends on what else the page
    // holds.
    std::vector<PageEntrySize> sizes;
    for (const auto& entry : layout->Entries) sizes.push_back(entry->peek<PageEntry>()->Size);
    View->SetPage(id, sizes);
    View->FadeIn();
    layout_ = layout;
    nextEntry_ = 0;
    filledAt_.reset();
    onPageOpened();
}

void PagedBookPresenter::onFadeCompleted() {
    // Both fades end here, in turn: the first opens, the next closes. A fade that reported twice
    // or not at all would turn this round.
    isOpen_ = !isOpen_;
    if (isOpen_) placeNext();
}

void PagedBookPresenter::placeNext() {
    if (nextEntry_ < layout_->Entries.size()) return View->PlaceEntry(*layout_->Entries[nextEntry_++]);
    next_.end(); // perhaps started by an entry that was shown at once
    View->ShowEndMarker();
    onPageFilled();
}

void PagedBookPresenter::onPageFilled() {
    constexpr float kReadingTime = 8; // seconds: calmly, also for whoever likes the lines to be slow
    filledAt_ = Time::time();
    if (goesOnByItself_) next_ = after(kReadingTime, [this] { closePage(); });
}

void PagedBookPresenter::onPress() {
    constexpr float kSeenFor = 1; // seconds: the second press of a double click does not close it
    // During the fade in `isOpen_` is still false; during the fade out it is still true, but
    // `layout_` is already null.
    if (!isOpen_ || !layout_ || appState_.CurrentAppState() != AppStateId::Inn) return;
    if (filledAt_) {
        // Filled at 20.0, a press at 20.4 does nothing and one at 21.0 closes.
        if (Time::time() - *filledAt_ >= kSeenFor) closePage();
        return;
    }
    while (nextEntry_ < layout_->Entries.size()) placeNext();
    // Finishing the fades fires `EntryShown`, which starts the timer again; the `placeNext()`
    // after it finds nothing left, ends that timer and fills the page.
    View->ShowAtOnce();
    placeNext();
}

void PagedBookPresenter::closePage() {
    next_.end(); // a press may come just before it closes by itself
    layout_ = nullptr;
    evening_.Advance();
    View->FadeOut();
}
