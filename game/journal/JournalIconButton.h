#pragma once

#include "engine/text/Label.h"
#include "engine/ui/Selectable.h"
#include "framework/Signal.h"

// What a list of the journal says about one thing.
struct JournalEntry {
    std::string Name;
    Ref<Sprite> Icon;             // may be empty
    bool IsSeen = true;           // the player has looked at it
    bool IsDone = false;          // the story has no more use for it
    Ref<Sprite> CurrentIcon = {}; // while it is the one described; empty: the same
};

// Its place in the list. Moving the selection there is enough to choose it.
class JournalIconButton : public Component, public SelectHandler {
  public:
    EventSignal Chosen;

    void SetEntry(const JournalEntry& entry, bool withName);
    void SetCurrent(bool isCurrent); // it is the one described beside the list
    void Select() { button_->select(); }

    void onSelect(const PointerEvent* byPointer) override {
        if (!byPointer) Chosen.Fire();
    }

  protected:
    void awake() override;

  private:
    Ref<Button> button_;
    Ref<Label> label_;
    Ref<Image> icon_; // may be empty, like the last one
    Ref<GameObject> newMark_, currentMark_, doneMark_;
    Ref<Sprite> usualIcon_, currentIcon_;
    Subscription click_;

  public:
    static constexpr auto kFields =
        fields<&JournalIconButton::button_, &JournalIconButton::label_, &JournalIconButton::icon_,
               &JournalIconButton::newMark_, &JournalIconButton::currentMark_, &JournalIconButton::doneMark_>();
};
