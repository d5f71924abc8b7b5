#pragma once

#include "engine/anim/Animator.h"
#include "engine/ui/Selectable.h"
#include "framework/FrameworkBehaviour.h"

// The first screen: a picture that waits for any button, then the title's menu. A button the scene leaves out is
// simply not there.
class TitleScreenView : public FrameworkBehaviour {
  public:
    EventSignal NewGameClicked, SecondModeClicked, LoadClicked, ScreenSevenClicked, ScreenEightClicked,
        TitleTriggerClicked, LinkAClicked, LinkBClicked, LinkCClicked, QuitRequested;

    void BindButtons();                         // may be repeated
    void PlayOutro(std::function<void()> done); // never done when the view is gone before
    void PlayTitleTrigger() { animator_->setTrigger("title"); }
    void RequestQuit() { QuitRequested.Fire(); }

  private:
    Ref<Animator> animator_;
    float outroDelay_ = 0.5f;
    Ref<Button> newGameButton_, secondModeButton_, loadButton_, screenSevenButton_, screenEightButton_,
        titleTriggerButton_, linkAButton_, linkBButton_, linkCButton_;
    Bag clicks_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &TitleScreenView::animator_, &TitleScreenView::outroDelay_,
               &TitleScreenView::newGameButton_, &TitleScreenView::secondModeButton_, &TitleScreenView::loadButton_,
               &TitleScreenView::screenSevenButton_, &TitleScreenView::screenEightButton_,
               &TitleScreenView::titleTriggerButton_, &TitleScreenView::linkAButton_, &TitleScreenView::linkBButton_,
               &TitleScreenView::linkCButton_>();
    static constexpr auto kMethods = std::tuple{method("RequestQuit", &TitleScreenView::RequestQuit)};
};
