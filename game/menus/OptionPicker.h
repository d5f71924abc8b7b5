#pragma once

#include "engine/text/Label.h"
#include "framework/AudioEvent.h"
#include "framework/ButtonSignal.h"
#include "framework/Presenter.h"
#include "game/controls/OptionSelector.h"
#include "game/input/InputTakeover.h"
#include "game/input/PressOfItsOwn.h"
#include "game/signals/MenuSignals.h"

class IArticyCollectionService;
class IAudioService;
class IEntryRecordLog;
class IGameModeProvider;
class IOptionTextTokens;
class ISaveService;

// How the story is to speak of the player: asked once, when a new one begins.
class OptionPickerView : public FrameworkBehaviour {
  public:
    ButtonSignal ConfirmClicked, CancelClicked;
    OptionSelector& Selector() const { return *selector_; }
    void AskFor(int gameMode) { question_->setText(questions_[size_t(gameMode)].text()); }

  private:
    Ref<OptionSelector> selector_;
    Ref<Label> question_;
    std::array<LocalizedString, 2> questions_; // by game mode: in the second one the player is the cat

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &OptionPickerView::ConfirmClicked, &OptionPickerView::CancelClicked,
               &OptionPickerView::selector_, &OptionPickerView::question_, &OptionPickerView::questions_>();
};

class OptionPickerPresenter : public Presenter<OptionPickerView> {
  public:
    OptionPickerPresenter(IAudioEventTracker& tracker, ISaveService& saves, IOptionTextTokens& words,
                          sig::ClosePickerRequested& close, sig::NewGameStarted& open, sig::FlowRequested& flow,
                          IAudioService& audio, IArticyCollectionService& collection, IEntryRecordLog& log,
                          IAppStateService& appState, IGameModeProvider& modes)
        : tracker_(tracker), saves_(saves), words_(words), close_(close), open_(open), flow_(flow), audio_(audio),
          collection_(collection), log_(log), appState_(appState), modes_(modes), input_(appState) {}
    void Initialize() override;

  private:
    void open();
    void cancel();
    void confirm();
    void confirmByInput();

    IAudioEventTracker& tracker_;
    ISaveService& saves_;
    IOptionTextTokens& words_;
    sig::ClosePickerRequested& close_;
    sig::NewGameStarted& open_;
    sig::FlowRequested& flow_;
    IAudioService& audio_;
    IArticyCollectionService& collection_;
    IEntryRecordLog& log_;
    IAppStateService& appState_;
    IGameModeProvider& modes_;
    InputTakeover input_;
    PressOfItsOwn press_;
};
