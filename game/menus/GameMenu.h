/*
 * Declares the game menu as a view that plays its animations and times them, and a presenter that
 * decides when it may open and what each entry does. The view reports the end of a movement
 * through the callback it was given, and the presenter then fires its signals or gives the input
 * back. Saving, loading and settings are only requested by signal.
 */
#pragma once

#include "engine/anim/Animator.h"
#include "engine/assets/Locales.h"
#include "framework/AudioEvent.h"
#include "framework/ButtonSignal.h"
#include "framework/Presenter.h"
#include "game/input/InputTakeover.h"
#include "game/menus/Question.h"
#include "game/signals/FaderSignals.h"
#include "game/signals/ScreenSignals.h"

class IAudioParameterModel;
class IAudioService;
class ISaveService;

// What the player can do besides playing on. A button the scene leaves out is simply not there.
class GameMenuView : public FrameworkBehaviour {
  public:
    ButtonSignal ResumeClicked, SaveClicked, LoadClicked, SettingsClicked, ReturnToTitleClicked, QuitClicked;

    // Entries are shown at once, but whenOpen runs after openSeconds_, counted by a timer and not
    // by the animation itself.
    void Open(std::function<void()> whenOpen);
    // The view is hidden before whenClosed runs, so the callback finds the menu gone.
    void Close(std::function<void()> whenClosed);
    void CloseAtOnce(); // forgets what Open and Close still had to do
    bool IsMoving() const { return moving_.live(); }

    // Public because the presenter picks between them and reads the text at the moment of asking.
    LocalizedString ReturnQuestion, LeaveUnkeptQuestion;

  private:
    Ref<Animator> animator_;
    float openSeconds_ = 0.3f;   // until an entry can be pressed; arrows are heard at once
    float closeSeconds_ = 0.45f; // a second click on "Resume" must not read on
    // Live while a movement is under way; IsMoving() reads nothing else.
    Subscription moving_;

  public:
    // moving_ is not listed, as Open() and Close() create it at run time.
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &GameMenuView::ResumeClicked, &GameMenuView::SaveClicked, &GameMenuView::LoadClicked,
               &GameMenuView::SettingsClicked, &GameMenuView::ReturnToTitleClicked, &GameMenuView::QuitClicked,
               &GameMenuView::animator_, &GameMenuView::ReturnQuestion, &GameMenuView::LeaveUnkeptQuestion,
               &GameMenuView::openSeconds_, &GameMenuView::closeSeconds_>();
};

// Three things together say what the menu is doing: input_ whether it is up, the app state whether
// it is uppermost, and the view whether it is moving. close() needs all three to agree, whereas
// open() also looks at the screen and the evening's step.
class GameMenuPresenter : public Presenter<GameMenuView> {
  public:
    GameMenuPresenter(IAudioParameterModel& evening, IAudioEventTracker& tracker, IAudioService& audio,
                      ISaveService& saves, IAppStateService& appState, sig::OpenMenuRequested& openRequested,
                      sig::MenuOpened& opened, sig::MenuClosed& closed, sig::OpenForSaving& openForSaving,
                      sig::OpenForLoading& openForLoading, sig::MainMenuOpenRequested& openSettings,
                      sig::ScreenSignal& screenRequested, sig::ScreenEnteredSignal& screenEntered,
                      sig::BlankCoverRequested& cover, sig::ConfirmRequested& ask, sig::ConfirmAnswered& answered,
                      sig::HintKeySignal& hints)
        : evening_(evening), tracker_(tracker), audio_(audio), saves_(saves), appState_(appState),
          openRequested_(openRequested), opened_(opened), closed_(closed), openForSaving_(openForSaving),
          openForLoading_(openForLoading), openSettings_(openSettings), screenRequested_(screenRequested),
          screenEntered_(screenEntered), cover_(cover), hints_(hints), input_(appState), leaving_(ask, answered) {}
    void Initialize() override;

  private:
    void onMenuAction();
    bool mayOpen() const;
    void open();
    void close();
    void returnToTitle();
    void quit();
    // Leaves input_ without restoring what was there before, unlike close(), because the new
    // screen takes over.
    void onScreenRequested();

    IAudioParameterModel& evening_;
    IAudioEventTracker& tracker_;
    IAudioService& audio_;
    ISaveService& saves_;
    IAppStateService& appState_;
    sig::OpenMenuRequested& openRequested_;
    sig::MenuOpened& opened_;
    sig::MenuClosed& closed_;
    sig::OpenForSaving& openForSaving_;
    sig::OpenForLoading& openForLoading_;
    sig::MainMenuOpenRequested& openSettings_;
    sig::ScreenSignal& screenRequested_;
    sig::ScreenEnteredSignal& screenEntered_;
    sig::BlankCoverRequested& cover_;
    sig::HintKeySignal& hints_;
    // Taken in open() and released after the closing animation or by a change of screen.
    InputTakeover input_;
    // Shared by returnToTitle() and quit(), which both ask before the game is left.
    Question leaving_;
    bool isInGame_ = false; // on a screen that has been entered and is not being left; the title has no game menu
};
