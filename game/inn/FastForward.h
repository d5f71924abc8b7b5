#pragma once

#include "engine/ui/Selectable.h"
#include "framework/AudioEvent.h"
#include "framework/ButtonSignal.h"
#include "framework/Presenter.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/InnSignals.h"
#include "game/signals/MenuSignals.h"
#include "game/signals/ScreenSignals.h"

#include <optional>

class IArticyCollectionService;
class ISaveService;

// A button that is on or off.
class ToggleButtonView : public FrameworkBehaviour {
  public:
    ButtonSignal Clicked;
    void ShowState(bool on);
    void ReapplySpriteState(); // of the button below the picture

  protected:
    Ref<Button> button_;

  private:
    Ref<Image> image_;
    Ref<Sprite> offSprite_, onSprite_;
    SpriteState onSprites_, offSprites_; // the latter are the button's own
    Ref<Sprite> offButton_;
    bool showsOn_ = false;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &ToggleButtonView::Clicked, &ToggleButtonView::image_, &ToggleButtonView::offSprite_,
               &ToggleButtonView::onSprite_, &ToggleButtonView::button_, &ToggleButtonView::onSprites_>();
};

class SettingToggleButtonView : public ToggleButtonView {
  public:
    void SetInteractable(bool interactable) { button_->setInteractable(interactable); }
    bool IsInteractable() const { return button_->interactable(); }

    static constexpr auto kFields = fields<ToggleButtonView>();
};

// What both buttons do: the one that is pressed switches the other off.
template <class TView> class FastForwardButton : public Presenter<TView> {
  protected:
    FastForwardButton(IAudioEventTracker& tracker, Signal<bool>& stateChanged, EventSignal& toggled)
        : tracker_(tracker), stateChanged_(stateChanged), toggled_(toggled) {}

    void Toggle() {
        toggled_.Fire();
        playSound(!isOn_);
        setOn(!isOn_);
    }
    void SwitchOff() { setOn(false); }
    void SwitchOn() { setOn(true); }
    bool IsOn() const { return isOn_; }

  private:
    void playSound(bool on);
    void setOn(bool on) {
        isOn_ = on;
        stateChanged_.Fire(on);
        this->View->ShowState(on);
    }

    IAudioEventTracker& tracker_;
    Signal<bool>& stateChanged_;
    EventSignal& toggled_;
    bool isOn_ = false;
    std::optional<AudioEvent> sound_;
};

// Lines go on by themselves once they have been on show for a while.
class ToggleButtonPresenter : public FastForwardButton<ToggleButtonView> {
  public:
    ToggleButtonPresenter(IAudioEventTracker& tracker, sig::AutoAdvanceSignal& autoAdvance,
                          sig::AutoAdvanceToggled& toggled, sig::SkipModeToggled& skipModeToggled,
                          sig::FastForwardStopped& stopped)
        : FastForwardButton(tracker, autoAdvance, toggled), skipModeToggled_(skipModeToggled), stopped_(stopped) {}
    void Initialize() override;

  private:
    sig::SkipModeToggled& skipModeToggled_;
    sig::FastForwardStopped& stopped_;
};

// Rushes through lines the player has seen before. Only there for players who want it, see the settings.
class SettingToggleButton : public FastForwardButton<SettingToggleButtonView> {
  public:
    SettingToggleButton(IAudioEventTracker& tracker, sig::SkipModeSignal& skipMode,
                        sig::AutoAdvanceToggled& autoAdvanceToggled, sig::FastForwardStopped& stopped,
                        sig::SkipModeToggled& toggled, sig::SkipButtonVisibilityChanged& visibilityChanged,
                        ISaveService& saves, sig::ReadStateSignal& wasSeen, sig::ScreenSignal& screens,
                        IArticyCollectionService& order, const RoomBlocked& blocked)
        : FastForwardButton(tracker, skipMode, toggled), autoAdvanceToggled_(autoAdvanceToggled), stopped_(stopped),
          visibilityChanged_(visibilityChanged), saves_(saves), wasSeen_(wasSeen), screens_(screens), order_(order),
          blocked_(blocked) {}
    void Initialize() override;

  private:
    void setVisible(bool visible);
    void setAvailable(bool available);

    sig::AutoAdvanceToggled& autoAdvanceToggled_;
    sig::FastForwardStopped& stopped_;
    sig::SkipButtonVisibilityChanged& visibilityChanged_;
    ISaveService& saves_;
    sig::ReadStateSignal& wasSeen_;
    sig::ScreenSignal& screens_;
    IArticyCollectionService& order_;
    const RoomBlocked& blocked_;
};
