#pragma once

#include "engine/text/Label.h"
#include "framework/ButtonSignal.h"
#include "framework/Presenter.h"

// A book that lies shut or open, comes close and goes away, and turns its leaves. Each movement reports its end.
class FlipBookView : public FrameworkBehaviour {
  public:
    EventSignal ZoomedIn, ZoomedOut, TurnedToFront, TurnedToBack, TintFinished, RevealFinished;
    ButtonSignal OpenClicked, ActionClicked, CloseClicked;

    void Init();
    void ResetToCover();
    void Open(); // still far away, with the first of its groups to be seen
    void ZoomIn();
    void ZoomOut();
    void TurnToFront() { turn(openPages_, frontPages_, TurnedToFront); }
    void TurnToBack() { turn(frontPages_, backPages_, TurnedToBack); }
    void TintCover();
    void RevealFromSecond() { revealFrom(1); }
    void SetTexts(std::string first, std::string second, std::string third, const std::vector<std::string>& lines);
    void EnableActionButton() { actionButton_->setInteractable(true); }
    void EnableCloseButton() { closeButton_->setInteractable(true); }

  private:
    using Pages = std::vector<Ref<Transform>>;
    void turn(const Pages& away, const Pages& here, EventSignal& turned);
    void revealFrom(size_t group);
    void showCover(bool isShut);

    Pages frontPages_, backPages_, openPages_;
    Ref<GameObject> closedState_, openState_;
    Ref<Button> openButton_, actionButton_, closeButton_;
    Ref<Graphic> tintGraphic_;
    std::array<Ref<Label>, 3> texts_;
    std::vector<Ref<GameObject>> lines_; // each with a text somewhere below
    std::vector<Ref<CanvasGroup>> revealGroups_;
    Ref<CanvasGroup> panel_;
    float zoomDuration_ = 1, turnDuration_ = 1, tintDuration_ = 1, revealFadeDuration_ = 0.5f, revealDelay_ = 0.5f;
    Color tintColor_;
    Bag clicks_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &FlipBookView::OpenClicked, &FlipBookView::ActionClicked,
               &FlipBookView::CloseClicked, &FlipBookView::frontPages_, &FlipBookView::backPages_,
               &FlipBookView::openPages_, &FlipBookView::closedState_, &FlipBookView::openState_,
               &FlipBookView::openButton_, &FlipBookView::actionButton_, &FlipBookView::closeButton_,
               &FlipBookView::tintGraphic_, &FlipBookView::texts_, &FlipBookView::lines_, &FlipBookView::revealGroups_,
               &FlipBookView::panel_, &FlipBookView::zoomDuration_, &FlipBookView::turnDuration_,
               &FlipBookView::tintDuration_, &FlipBookView::revealFadeDuration_, &FlipBookView::revealDelay_,
               &FlipBookView::tintColor_>();
};

class FlipBookPresenter : public Presenter<FlipBookView> {
  public:
    void Initialize() override {
        View->Init();
        View->Hide();
    }
    void Open() {
        View->Open();
        View->ZoomIn();
    }
    void Reset() { View->ResetToCover(); }
};
