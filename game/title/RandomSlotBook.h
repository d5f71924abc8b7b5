#pragma once

#include "engine/assets/Locales.h"
#include "engine/text/Label.h"
#include "engine/ui/Selectable.h"
#include "framework/AudioEvent.h"
#include "framework/ButtonSignal.h"
#include "framework/Presenter.h"
#include "game/signals/ScreenSignals.h"

#include <optional>

class IAppStateService;

// What guests have written into the house's book over the years.
struct SlotTextCatalogue : ConfigAsset<SlotTextCatalogue> {
    static constexpr auto kPath = "config/guest-book.json";
    std::vector<LocalizedString> Entries;
    static constexpr auto kFields = fields<&SlotTextCatalogue::Entries>();
};

// Somebody's words in somebody's hand.
struct SlotText {
    const LocalizedString* Text = nullptr;
    int Colour = 0; // of the view's inks
    float Tilt = 0; // degrees
};

class RandomSlotView : public FrameworkBehaviour {
  public:
    ButtonSignal PreviousClicked, NextClicked, CloseClicked;

    int SlotCount() const { return int(slots_.size()); }
    int ColourCount() const { return int(colours_.size()); }
    float MaxTilt() const { return maxTilt_; }
    void ShowPage(std::span<const SlotText> texts, int pageNumber, bool hasPrevious, bool hasNext);

  private:
    std::vector<Ref<Label>> slots_;
    std::vector<Color> colours_;
    float maxTilt_ = 0; // degrees to either side
    Ref<Label> leftPageNumber_, rightPageNumber_;
    Ref<Button> previousButton_, nextButton_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &RandomSlotView::PreviousClicked, &RandomSlotView::NextClicked,
               &RandomSlotView::CloseClicked, &RandomSlotView::slots_, &RandomSlotView::colours_,
               &RandomSlotView::maxTilt_, &RandomSlotView::leftPageNumber_, &RandomSlotView::rightPageNumber_,
               &RandomSlotView::previousButton_, &RandomSlotView::nextButton_>();
};

// The inks and tilts are drawn once: whoever leafs back finds everything as it was.
class RandomSlotBookPresenter : public Presenter<RandomSlotView> {
  public:
    RandomSlotBookPresenter(sig::ScreenSignal& screens, IAppStateService& appState, IAudioEventTracker& tracker)
        : screens_(screens), appState_(appState), tracker_(tracker) {}
    void Initialize() override;

  private:
    void turn(int pages); // as far as there are any
    void refresh();
    bool hasPage(int page) const { return page >= 0 && page * View->SlotCount() < int(texts_.size()); }

    sig::ScreenSignal& screens_;
    IAppStateService& appState_;
    IAudioEventTracker& tracker_;
    std::optional<AudioEvent> pageTurnSound_;
    std::vector<SlotText> texts_;
    int page_ = 0;
};
