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
    Color Colour = {1, 1, 1};     // that its place takes once the player has reached it
};

// Its place in the list. Moving the selection there is enough to choose it.
class JournalIconButton : public Component, public SelectHandler, public PointerHandler {
  public:
    EventSignal Chosen;

    void SetEntry(const JournalEntry& entry, bool withName);
    void SetCurrent(bool isCurrent); // it is the one described beside the list
    void Select() { button_->select(); }
    void Highlight(float boost); // in the entry's colour, brighter by so much
    void ResetTint() { get<Image>()->setColor({1, 1, 1}); }

    void onPointerEnter(const PointerEvent&) override { Highlight(highlightBoost_); }
    void onSelect(const PointerEvent* byPointer) override {
        if (!byPointer) Chosen.Fire();
    }

  protected:
    void awake() override;

  private:
    Ref<Button> button_;
    Ref<Label> label_;
    Ref<Graphic> labelBacking_; // may be empty, like the icon and the last mark
    Ref<Image> icon_;
    Ref<GameObject> newMark_, currentMark_, doneMark_;
    Ref<Sprite> usualIcon_, currentIcon_;
    Color colour_ = {1, 1, 1};
    float highlightBoost_ = 0.4f;
    Subscription click_;

  public:
    static constexpr auto kFields =
        fields<&JournalIconButton::button_, &JournalIconButton::label_, &JournalIconButton::labelBacking_,
               &JournalIconButton::icon_, &JournalIconButton::newMark_, &JournalIconButton::currentMark_,
               &JournalIconButton::doneMark_, &JournalIconButton::highlightBoost_>();
};
