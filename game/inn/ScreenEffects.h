#pragma once

#include "framework/AudioEvent.h"
#include "framework/Presenter.h"
#include "game/config/InputEnums.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/FaderSignals.h"
#include "game/signals/InnSignals.h"

#include <optional>

class IAppStateService;

class ScreenEffectView : public FrameworkBehaviour {
  public:
    void ShowOverlay() { overlay_->setActive(true); }
    void HideOverlay() { overlay_->setActive(false); }

  private:
    Ref<GameObject> overlay_;

  public:
    static constexpr auto kFields = fields<FrameworkBehaviour, &ScreenEffectView::overlay_>();
};

// What the story does to the whole room. Its notices name the effect: see kEffects.
class ScreenEffectPresenter : public Presenter<ScreenEffectView> {
  public:
    ScreenEffectPresenter(IAudioEventTracker& tracker, sig::ScreenEffectSignal& requested,
                          sig::CameraShakeSignal& cameraShake, sig::InputRestoreSignal& inputRestore,
                          IAppStateService& appState)
        : tracker_(tracker), requested_(requested), cameraShake_(cameraShake), inputRestore_(inputRestore),
          appState_(appState) {}
    void Initialize() override;
    static bool Knows(std::string_view effect);

  private:
    struct Effect;
    static const Effect kEffects[];

    void shake();
    void knock() { impactSound_->Play(); }
    void darken();
    void blockInput();
    void playCue() { cueSound_->Play(); }
    void releaseLater() { releaseAfter(6); }
    void releaseSoon() { releaseAfter(3); }
    void releaseAfter(float seconds);
    void restoreInput();

    IAudioEventTracker& tracker_;
    sig::ScreenEffectSignal& requested_;
    sig::CameraShakeSignal& cameraShake_;
    sig::InputRestoreSignal& inputRestore_;
    IAppStateService& appState_;
    std::optional<AudioEvent> cueSound_, impactSound_;
    std::optional<std::vector<InputMapId>> mapsBefore_; // while the player can't do anything
};
