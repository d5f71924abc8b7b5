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
    static constexpr auto kFields = fieldsOf<FrameworkBehaviour>(
        field("animator", &TitleScreenView::animator_), field("outroDelay", &TitleScreenView::outroDelay_),
        field("newGameButton", &TitleScreenView::newGameButton_),
        field("secondModeButton", &TitleScreenView::secondModeButton_),
        field("loadButton", &TitleScreenView::loadButton_),
        field("screenSevenButton", &TitleScreenView::screenSevenButton_),
        field("screenEightButton", &TitleScreenView::screenEightButton_),
        field("titleTriggerButton", &TitleScreenView::titleTriggerButton_),
        field("linkAButton", &TitleScreenView::linkAButton_), field("linkBButton", &TitleScreenView::linkBButton_),
        field("linkCButton", &TitleScreenView::linkCButton_));
    static constexpr auto kMethods = std::tuple{method("RequestQuit", &TitleScreenView::RequestQuit)};
};
