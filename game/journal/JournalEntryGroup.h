#pragma once

#include "engine/anim/Animator.h"
#include "engine/text/Label.h"
#include "engine/ui/Selectable.h"
#include "framework/ButtonSignal.h"

// A paper of the house that the journal keeps.
struct JournalPaper {
    std::string Id, Name, Text;
    bool IsUnlocked = true, IsSeen = true;
};

// Where such a paper lies: on the page, or in a bundle with others.
class JournalEntryButton : public Component, public PointerHandler, public SelectHandler {
  public:
    EventSignal Clicked, Selected, Highlighted; // the last by the pointer too

    const std::string& Id() const { return id_; }
    void SetPaper(const JournalPaper& paper);
    void Select() { button_->select(); }
    void onPointerEnter(const PointerEvent&) override { Highlighted.Fire(); }
    void onSelect(const PointerEvent* byPointer) override {
        Selected.Fire();
        if (!byPointer) Highlighted.Fire();
    }

  protected:
    void awake() override;

  private:
    std::string id_;
    Ref<Button> button_;
    Ref<Label> label_;
    Ref<GameObject> newMarker_; // may be empty
    Subscription click_;

  public:
    static constexpr auto kFields = fields<&JournalEntryButton::id_, &JournalEntryButton::button_,
                                           &JournalEntryButton::label_, &JournalEntryButton::newMarker_>();
};

// What is missing from the papers is an error in the scene.
void SetPapersOn(const std::vector<Ref<JournalEntryButton>>& buttons, const std::vector<JournalPaper>& papers);

// The papers taken out of the book to be read, one on top.
class JournalEntryGroup : public Component {
  public:
    Signal<std::string, bool> PaperShown; // the latter: in place of another
    ButtonSignal CloseClicked;
    EventSignal Closed, Highlighted;

    void SetPapers(const std::vector<JournalPaper>& papers);
    void Open(const std::string& id);
    void Hide() { object().setActive(false); }
    void Close();
    void Focus(); // the paper that is being read

  protected:
    void awake() override;

  private:
    void showPaper(const std::string& id);

    std::vector<Ref<JournalEntryButton>> items_;
    Ref<Label> name_, text_;
    Ref<Animator> animator_;
    std::vector<JournalPaper> papers_;
    std::string current_;
    Bag subscriptions_;
    Subscription closing_;

  public:
    static constexpr auto kFields =
        fields<&JournalEntryGroup::CloseClicked, &JournalEntryGroup::items_, &JournalEntryGroup::name_,
               &JournalEntryGroup::text_, &JournalEntryGroup::animator_>();
};
