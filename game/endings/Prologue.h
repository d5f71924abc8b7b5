#pragma once

#include "engine/text/Label.h"
#include "game/audio/SoundView.h"
#include "game/signals/FaderSignals.h"
#include "game/signals/PrologueSignals.h"
#include "game/signals/ScreenSignals.h"

// What the prologue's animation calls while it plays.
class SmallSceneRelayView : public SoundListPlayer {
  public:
    Signal<int> ValueChosen;
    EventSignal FirstRequested, SecondRequested, ScreenOneRequested;

    void ChooseValue(int value) { ValueChosen.Fire(value); }
    void RequestFirst() { FirstRequested.Fire(); }
    void RequestSecond() { SecondRequested.Fire(); }
    void RequestScreenOne() { ScreenOneRequested.Fire(); }

    static constexpr auto kFields = fields<SoundListPlayer>();
    static constexpr auto kMethods = std::tuple{method("ChooseValue", &SmallSceneRelayView::ChooseValue),
                                                method("RequestFirst", &SmallSceneRelayView::RequestFirst),
                                                method("RequestSecond", &SmallSceneRelayView::RequestSecond),
                                                method("RequestScreenOne", &SmallSceneRelayView::RequestScreenOne)};
};

// Shows and hides its texts, darkens the screen and goes on to the inn.
class SmallSceneRelayPresenter : public Presenter<SmallSceneRelayView> {
  public:
    SmallSceneRelayPresenter(IAudioEventTracker& tracker, sig::ScreenSignal& screens, sig::TextPopupHideRequested& hide,
                             sig::TextPopupShowRequested& show, sig::SlowBlankRequested& darken)
        : tracker_(tracker), screens_(screens), hide_(hide), show_(show), darken_(darken) {}
    void Initialize() override;

  private:
    IAudioEventTracker& tracker_;
    sig::ScreenSignal& screens_;
    sig::TextPopupHideRequested& hide_;
    sig::TextPopupShowRequested& show_;
    sig::SlowBlankRequested& darken_;
};

// One of the prologue's texts.
class TextPopupView : public FrameworkBehaviour {
  public:
    void SetText(std::string text);

  private:
    Ref<Label> text_;

  public:
    static constexpr auto kFields = fields<FrameworkBehaviour, &TextPopupView::text_>();
};

class TextPopupPresenter : public Presenter<TextPopupView> {
  public:
    TextPopupPresenter(sig::TextPopupShowRequested& show, sig::TextPopupHideRequested& hide)
        : show_(show), hide_(hide) {}
    void Initialize() override;

  private:
    void showEntry(int entry);
    sig::TextPopupShowRequested& show_;
    sig::TextPopupHideRequested& hide_;
};
