#pragma once

#include "engine/assets/Project.h"
#include "framework/Presenter.h"
#include "game/signals/ScreenSignals.h"

// A thing in the scene that grows under the pointer and can be clicked.
class HoverClickTarget : public Component {
  public:
    EventSignal Clicked;
    void Click() { Clicked.Fire(); }
    void OnHoverEnter();
    void OnHoverExit();
};

// Points at such things while its screen is open. A click beside them, or the key that goes on, fires `Picked`.
class HoverClickPicker : public FrameworkBehaviour {
  public:
    EventSignal Picked;
    ScreenId OwnScreen{};
    ScreenId OpenScreen{}; // the last one that was opened, whichever it was

    void SetToggledEnabled(bool enabled);

  protected:
    void update() override;
    virtual void UpdateOpen() {} // every frame while the screen is open

  private:
    void hover(HoverClickTarget* target);

    Ref<Component> toggled_; // works only while the screen is open; may be empty
    LayerMask layers_;
    Ref<HoverClickTarget> hovered_;

  public:
    static constexpr auto kFields = fieldsOf<FrameworkBehaviour>(field("screen", &HoverClickPicker::OwnScreen),
                                                                 field("toggled", &HoverClickPicker::toggled_),
                                                                 field("layers", &HoverClickPicker::layers_));
};

// Shows a picker with its screen and hides it when a screen is asked for.
template <class TView> class ScreenTogglePresenter : public Presenter<TView> {
  public:
    ScreenTogglePresenter(sig::ScreenEnteredSignal& opened, sig::ScreenSignal& closed)
        : opened_(opened), closed_(closed) {}

    void Initialize() override {
        this->Subscriptions += opened_.AddListener([this](ScreenId screen) { OnScreenOpened(screen); });
        this->Subscriptions += closed_.AddListener([this](ScreenId screen) {
            if (screen == this->View->OwnScreen) this->View->Hide();
        });
    }

  protected:
    virtual void OnScreenOpened(ScreenId screen) {
        const bool isOwn = screen == this->View->OwnScreen;
        if (isOwn) this->View->Show();
        this->View->SetToggledEnabled(isOwn);
        PreviousScreen = std::exchange(this->View->OpenScreen, screen);
    }
    ScreenId PreviousScreen{};

  private:
    sig::ScreenEnteredSignal& opened_;
    sig::ScreenSignal& closed_;
};
