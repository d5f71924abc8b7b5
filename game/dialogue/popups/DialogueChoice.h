#pragma once

#include "framework/Presenter.h"
#include "game/controls/SoundButtonView.h"
#include "game/input/IAppStateService.h"
#include "game/input/PressOfItsOwn.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/MenuSignals.h"

class ISaveService;
class TextTokenResolver;

// One of the things the player may say.
class DialogueChoiceView : public SoundButtonView {
  public:
    int Index = 0;
    void Say(const std::string& words); // as tall as these need

  private:
    float minHeight_ = 96;

  public:
    static constexpr auto kFields =
        fields<SoundButtonView, &DialogueChoiceView::Index, &DialogueChoiceView::minHeight_>();
};

class DialogueChoicePresenter : public Presenter<DialogueChoiceView> {
  public:
    DialogueChoicePresenter(IAudioEventTracker& tracker, IAppStateService& appState, ISaveService& saves,
                            TextTokenResolver& texts, sig::DialogueChoiceSignal& offered, sig::ChoiceSelected& selected,
                            sig::TextSizeChanged& textSize, sig::LanguageChanged& language)
        : tracker_(tracker), appState_(appState), saves_(saves), texts_(texts), offered_(offered), selected_(selected),
          textSize_(textSize), language_(language) {}
    void Initialize() override;

  private:
    void offer(const DialogueChoice& choice);
    void say();
    void choose();
    void keepSelection();
    void watchPlace();

    IAudioEventTracker& tracker_;
    IAppStateService& appState_;
    ISaveService& saves_;
    TextTokenResolver& texts_;
    sig::DialogueChoiceSignal& offered_;
    sig::ChoiceSelected& selected_;
    sig::TextSizeChanged& textSize_;
    sig::LanguageChanged& language_;

    std::string textKey_; // of what it says; empty before the first choice
    Subscription reveal_;
    std::optional<Vec3> place_; // while it is on show
    PressOfItsOwn press_;
    std::optional<AudioEvent> selectSound_;
};
