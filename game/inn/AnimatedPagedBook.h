#pragma once

#include "framework/AudioEvent.h"
#include "game/inn/PagedBook.h"

#include <optional>

// The same page, but everything on it slides to its place, and only the latest thing moves.
class AnimatedPagedBookView : public PagedBookView {
  public:
    void PlaceEntry(const Prefab& prefab) override;

  protected:
    void onEntryShown(GameObject& entry, int cell) override;
    bool beginsInMiddle() const override { return false; } // but slides from its own cell

  private:
    float slideDistanceX_ = 0, slideDistanceY_ = 0;

  public:
    static constexpr auto kFields =
        fields<PagedBookView, &AnimatedPagedBookView::slideDistanceX_, &AnimatedPagedBookView::slideDistanceY_>();
};

// The finished page stays until somebody hides it. A scene has this book or the plain one: both answer the same
// signals.
class AnimatedPagedBookPresenter : public PagedBookPresenter {
  public:
    AnimatedPagedBookPresenter(sig::ShowBookPageSignal& showPage, IAudioParameterModel& evening, ISaveService& saves,
                               IAppStateService& appState, sig::AutoAdvanceSignal& autoAdvance,
                               sig::SkipModeSignal& skipMode, IAudioEventTracker& tracker)
        : PagedBookPresenter(showPage, evening, saves, appState, autoAdvance, skipMode), tracker_(tracker) {}
    void Initialize() override;
    void HideAtOnce() { View->HideAtOnce(); }

  protected:
    void onPageOpened() override;
    void onPageFilled() override;

  private:
    IAudioEventTracker& tracker_;
    std::optional<AudioEvent> bookSound_, pageSound_;
};
