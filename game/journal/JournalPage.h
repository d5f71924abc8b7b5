#pragma once

#include "framework/FrameworkBehaviour.h"
#include "game/config/GameEnums.h"

// A page of the journal. Its presenter fills it whenever the page asks for it:
//   Subscriptions += View->RefreshRequested.AddListener([this] { View->SetThings(…); });
class JournalPage : public FrameworkBehaviour {
  public:
    EventSignal RefreshRequested; // the book was opened, a page chosen, or there is news
    Signal<int> LeafTurned;       // the player leafs within the page: 1 forward, -1 back

    JournalTab Tab() const { return tab_; }
    virtual bool HasNews() const { return false; } // something nobody has looked at yet
    virtual void FocusFirst() {}                   // the player has put the mouse down

  private:
    JournalTab tab_{};

  public:
    static constexpr auto kFields = fields<FrameworkBehaviour, &JournalPage::tab_>();
};
