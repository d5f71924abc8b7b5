#pragma once

#include "framework/AudioEvent.h"
#include "framework/Presenter.h"

#include <optional>

// Plays a sound when something in the scene asks for it: a button, an animation.
class SoundView : public FrameworkBehaviour {
  public:
    void Play();
    void SetTracker(IAudioEventTracker& tracker) { tracker_ = &tracker; }

  protected:
    bool canPlay() const; // false, and logged, while it has no presenter
    IAudioEventTracker* tracker_ = nullptr;

  private:
    SoundId sound_;
    std::optional<AudioEvent> event_;

  public:
    static constexpr auto kFields = fields<FrameworkBehaviour, &SoundView::sound_>();
    static constexpr auto kMethods = std::tuple{method("Play", &SoundView::Play)};
};

// The same for several sounds at once.
class SoundListPlayer : public SoundView {
  public:
    void PlayAll();

  private:
    std::vector<SoundId> sounds_;
    std::vector<AudioEvent> events_;

  public:
    static constexpr auto kFields = fields<SoundView, &SoundListPlayer::sounds_>();
    static constexpr auto kMethods = std::tuple{method("PlayAll", &SoundListPlayer::PlayAll)};
};

class SoundViewPresenter : public Presenter<SoundView> {
  public:
    explicit SoundViewPresenter(IAudioEventTracker& tracker) : tracker_(tracker) {}
    void Initialize() override { View->SetTracker(tracker_); }

  private:
    IAudioEventTracker& tracker_;
};
