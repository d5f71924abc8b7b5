#pragma once

#include "engine/anim/Animator.h"
#include "engine/assets/Locales.h"
#include "engine/ui/EventSystem.h"
#include "framework/AudioEvent.h"
#include "framework/ButtonSignal.h"
#include "framework/Presenter.h"
#include "framework/SharedValue.h"
#include "game/controls/FocusGroup.h"
#include "game/input/IAppStateService.h"
#include "game/menus/Question.h"
#include "game/signals/MenuSignals.h"
#include "game/signals/ScreenSignals.h"

#include <optional>

class IArticyCollectionService;
struct OutcomeFlags;
class IGameModeProvider;
class ISaveService;

// The first screen: a picture that waits for any button, then the title's menu. A button the scene leaves out is
// simply not there.
class TitleScreenView : public FrameworkBehaviour {
  public:
    ButtonSignal NewGameClicked, SecondModeClicked, LoadClicked, ScreenSevenClicked, ScreenEightClicked,
        TitleTriggerClicked, QuitRequested;

    void PlayOutro(std::function<void()> done); // never done when the view is gone before
    void ShowMenu();                            // as it is after the outro
    void PlayTitleTrigger() { animator_->setTrigger("title"); }
    void HideExtras();
    void ClearSelection() { EventSystem::select(nullptr); }
    void RequestQuit() { QuitRequested.Fire(); }
    void HideSecondMode() { secondModeButton_->setActive(false); }
    void OfferGoingOnFirst() { menu_->SetFirst(*loadButton_); }

    LocalizedString StartOverQuestion, StartUnkeptQuestion, LeaveUnkeptQuestion;

  private:
    Ref<Animator> animator_;
    Ref<FocusGroupView> menu_;
    Ref<GameObject> loadButton_, secondModeButton_;
    std::vector<Ref<GameObject>> extras_; // seen only until the menu stands
    float outroDelay_ = 0.5f;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &TitleScreenView::animator_, &TitleScreenView::outroDelay_, &TitleScreenView::menu_,
               &TitleScreenView::loadButton_, &TitleScreenView::secondModeButton_, &TitleScreenView::extras_,
               &TitleScreenView::StartOverQuestion, &TitleScreenView::StartUnkeptQuestion,
               &TitleScreenView::LeaveUnkeptQuestion, &TitleScreenView::NewGameClicked,
               &TitleScreenView::SecondModeClicked, &TitleScreenView::LoadClicked, &TitleScreenView::ScreenSevenClicked,
               &TitleScreenView::ScreenEightClicked, &TitleScreenView::TitleTriggerClicked,
               &TitleScreenView::QuitRequested>();
    static constexpr auto kMethods = std::tuple{method("PlayTitleTrigger", &TitleScreenView::PlayTitleTrigger),
                                                method("HideExtras", &TitleScreenView::HideExtras),
                                                method("ClearSelection", &TitleScreenView::ClearSelection),
                                                method("RequestQuit", &TitleScreenView::RequestQuit)};
};

class TitleScreenPresenter : public Presenter<TitleScreenView> {
  public:
    TitleScreenPresenter(IAppStateService& appState, IAudioEventTracker& tracker, sig::NewGameStarted& newGameStarted,
                         sig::OpenForLoading& openForLoading, sig::ScreenSignal& screenRequested,
                         IGameModeProvider& mode, IArticyCollectionService& collection, ISaveService& saves,
                         sig::AppStateChangedSignal& stateChanged, sig::ConfirmRequested& ask,
                         sig::ConfirmAnswered& answered, SharedValue<OutcomeFlags>& ending)
        : appState_(appState), tracker_(tracker), newGameStarted_(newGameStarted), openForLoading_(openForLoading),
          screenRequested_(screenRequested), mode_(mode), collection_(collection), saves_(saves),
          stateChanged_(stateChanged), question_(ask, answered), ending_(ending) {}
    void Initialize() override;

  private:
    void onAnyButton();
    void enterMenu();
    void openSecondModePage();
    void askForNewGame(int mode);
    void askToStartOver(int mode);
    void startNewGame(int mode);
    void forgetOtherStory();
    void quit();

    IAppStateService& appState_;
    IAudioEventTracker& tracker_;
    sig::NewGameStarted& newGameStarted_;
    sig::OpenForLoading& openForLoading_;
    sig::ScreenSignal& screenRequested_;
    IGameModeProvider& mode_;
    IArticyCollectionService& collection_;
    ISaveService& saves_;
    sig::AppStateChangedSignal& stateChanged_;
    Question question_;
    SharedValue<OutcomeFlags>& ending_;
    std::optional<int> modeBefore_; // while the player chooses a story
    Subscription anyButton_;        // until the first one
    std::optional<AudioEvent> startSound_;
};
