#pragma once

#include "engine/ui/Selectable.h"
#include "framework/AudioEvent.h"
#include "framework/Presenter.h"

#include <optional>

// Makes the control on the same object sound like every control of the game: once when the pointer or the selection
// reaches it, once when it is used.
class ControlSoundView : public FrameworkBehaviour, public PointerHandler, public SelectHandler {
  public:
    void Init(IAudioEventTracker& tracker); // may be repeated
    void PlayFocus();
    void PlayUse();

    void onPointerEnter(const PointerEvent&) override { PlayFocus(); }
    void onSelect(const PointerEvent* byPointer) override {
        if (!byPointer) PlayFocus();
    }

    static constexpr auto kFields = fields<FrameworkBehaviour>();
    static constexpr auto kMethods =
        std::tuple{method("PlayFocus", &ControlSoundView::PlayFocus), method("PlayUse", &ControlSoundView::PlayUse)};

  protected:
    virtual Subscription listenToControl() = 0;

  private:
    bool isUsable() const;
    std::optional<AudioEvent> focus_, use_;
    Subscription used_;
};

class SoundEmitterView : public ControlSoundView {
  public:
    static constexpr auto kFields = fields<ControlSoundView>();

  protected:
    Subscription listenToControl() override;
};
class ToggleSoundEmitterView : public ControlSoundView {
  public:
    static constexpr auto kFields = fields<ControlSoundView>();

  protected:
    Subscription listenToControl() override;
};

template <class TView> class ControlSoundPresenter : public Presenter<TView> {
  public:
    explicit ControlSoundPresenter(IAudioEventTracker& tracker) : tracker_(tracker) {}
    void Initialize() override { this->View->Init(tracker_); }

  private:
    IAudioEventTracker& tracker_;
};
using SoundEmitterPresenter = ControlSoundPresenter<SoundEmitterView>;
using ToggleSoundEmitterPresenter = ControlSoundPresenter<ToggleSoundEmitterView>;
