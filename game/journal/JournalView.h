#pragma once

#include "engine/anim/Animator.h"
#include "engine/ui/Selectable.h"
#include "framework/ButtonSignal.h"
#include "game/journal/JournalPage.h"

struct JournalBookmark {
    Ref<JournalPage> Page;
    Ref<engine::Button> Button;
    Ref<GameObject> NewMark;

    static constexpr auto kFields =
        fields<&JournalBookmark::Page, &JournalBookmark::Button, &JournalBookmark::NewMark>();
};

// The book itself. One of its pages is open, also while the book is not.
class JournalView : public FrameworkBehaviour {
  public:
    Signal<JournalTab> BookmarkClicked;
    EventSignal LeafTurned;
    ButtonSignal CloseClicked, DeskClicked; // the latter: beside the book

    void Open(bool onlyPictures); // which its animations can follow
    void Close(std::function<void()> whenShut);
    void CloseAtOnce();
    void Relocalize(); // shows what lies on the book at the mixing table, in the current language

    void SelectTab(JournalTab tab);
    void RefreshPages();
    void RefreshPage(JournalTab tab);
    JournalPage& CurrentPage() const { return *bookmarks_.at(current_).Page; }
    JournalTab NeighbourTab(int by) const; // the first follows the last

  protected:
    void awake() override;

  private:
    void playTurn(int by);
    void showNewMarks();

    std::vector<JournalBookmark> bookmarks_; // in the order of the pages
    Ref<GameObject> overlay_;                // may be empty
    Ref<Animator> animator_;
    float closeSeconds_ = 0.7f;
    size_t current_ = 0;
    Subscription shut_;
    Bag clicks_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &JournalView::CloseClicked, &JournalView::DeskClicked, &JournalView::bookmarks_,
               &JournalView::overlay_, &JournalView::animator_, &JournalView::closeSeconds_>();
};
