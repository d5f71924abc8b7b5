#pragma once

#include "framework/AudioEvent.h"
#include "framework/ButtonSignal.h"
#include "framework/Presenter.h"
#include "game/input/InputTakeover.h"
#include "game/menus/MenuEntryButton.h"
#include "game/signals/ScreenSignals.h"

#include <optional>

class ISaveService;

// The settings: an entry for each page, one of which is open. Entries are clicked, or stepped through in a circle.
class MainMenuView : public FrameworkBehaviour {
  public:
    ButtonSignal BackClicked;
    Signal<MainMenuEntryId> EntryChanged;

    void Setup(IAudioEventTracker& tracker);
    void ShowDefault();
    void SelectPrevious() { step(-1); }
    void SelectNext() { step(1); }

  private:
    void step(int by);
    void choose(MainMenuEntryId entry);
    void refresh();

    Ref<CanvasGroup> group_;
    MainMenuEntryId defaultEntry_{}, current_{};
    std::vector<Ref<MenuEntryButton>> entries_;
    std::optional<AudioEvent> navigateSound_;
    Bag presses_;

  public:
    static constexpr auto kFields = fields<FrameworkBehaviour, &MainMenuView::BackClicked, &MainMenuView::group_,
                                           &MainMenuView::defaultEntry_, &MainMenuView::entries_>();
};

class MainMenuPresenter : public Presenter<MainMenuView> {
  public:
    MainMenuPresenter(IAudioEventTracker& tracker, ISaveService& saves, sig::MainMenuOpenRequested& openRequested,
                      sig::MenuEntrySelected& entrySelected, sig::MainMenuClosed& closed, sig::HintKeySignal& hints,
                      sig::ScreenSignal& screens, IAppStateService& appState)
        : tracker_(tracker), saves_(saves), openRequested_(openRequested), entrySelected_(entrySelected),
          closed_(closed), hints_(hints), screens_(screens), input_(appState) {}
    void Initialize() override;

  private:
    void open();
    void close();
    void hide();

    IAudioEventTracker& tracker_;
    ISaveService& saves_;
    sig::MainMenuOpenRequested& openRequested_;
    sig::MenuEntrySelected& entrySelected_;
    sig::MainMenuClosed& closed_;
    sig::HintKeySignal& hints_;
    sig::ScreenSignal& screens_;
    InputTakeover input_;
};
