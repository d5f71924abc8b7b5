#pragma once

#include "engine/text/Label.h"
#include "framework/AudioEvent.h"
#include "framework/ButtonSignal.h"
#include "framework/Presenter.h"
#include "game/config/CarouselConfig.h"
#include "game/signals/ScreenSignals.h"

#include <optional>

class IAppStateService;

// One card. What it is about decides how it hangs and on which paper.
class CarouselCardView : public Component {
  public:
    void Fill(const CarouselEntry& entry);

  private:
    Ref<Label> title_, text_;
    Ref<Image> picture_, frame_;

  public:
    static constexpr auto kFields = fields<&CarouselCardView::title_, &CarouselCardView::text_,
                                           &CarouselCardView::picture_, &CarouselCardView::frame_>();
};

// Up to four cards, and one of several things that hang beside them.
class CarouselPageView : public Component {
  public:
    void SetEntries(std::span<const CarouselEntry> entries);

  private:
    std::vector<Ref<Graphic>> decorations_;
    std::vector<Ref<CarouselCardView>> cards_; // three for each place; one of them is shown

  public:
    static constexpr auto kFields = fields<&CarouselPageView::decorations_, &CarouselPageView::cards_>();
};

// All cards of the house, page by page. The pages before and after the open one wait beside it.
class CarouselView : public FrameworkBehaviour {
  public:
    ButtonSignal CloseClicked, PreviousClicked, NextClicked;

    void Setup();
    bool Move(int direction); // 1 to the page before, -1 to the next; false when it stays

  private:
    void layOut(float offset);
    void refill();

    std::array<Ref<CarouselPageView>, 3> pages_;
    std::vector<Ref<RectTransform>> backgroundTiles_; // as wide as the pages are apart
    Ref<GameObject> previousButton_, nextButton_;
    float spacing_ = 2384, slideDuration_ = 1.5f;
    float backgroundOffset_ = 0;
    bool isSliding_ = false;
    int page_ = 0;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &CarouselView::CloseClicked, &CarouselView::PreviousClicked,
               &CarouselView::NextClicked, &CarouselView::pages_, &CarouselView::backgroundTiles_,
               &CarouselView::previousButton_, &CarouselView::nextButton_, &CarouselView::spacing_,
               &CarouselView::slideDuration_>();
};

class CarouselPresenter : public Presenter<CarouselView> {
  public:
    CarouselPresenter(sig::ScreenSignal& screens, IAppStateService& appState, IAudioEventTracker& tracker)
        : screens_(screens), appState_(appState), tracker_(tracker) {}
    void Initialize() override;

  private:
    void moveByInput(int direction);

    sig::ScreenSignal& screens_;
    IAppStateService& appState_;
    IAudioEventTracker& tracker_;
    std::optional<AudioEvent> pageSound_; // the buttons have one of their own
};
