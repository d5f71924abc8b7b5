#pragma once

#include "engine/anim/ParticleSystem.h"
#include "engine/ui/Selectable.h"
#include "framework/AudioEvent.h"
#include "framework/Presenter.h"

#include <array>
#include <optional>

// Five arrows to be pressed in order and in time. A scene that uses it binds the pair and these signals:
namespace sig {
struct DirectionPromptRequested : EventSignal {};
struct DirectionPromptCompleted : EventSignal {}; // a while after the last arrow
struct DirectionPromptFailed : EventSignal {};    // begins again from the first
}

using DirectionSequence = std::array<Direction, 5>;

class DirectionPromptView : public FrameworkBehaviour {
  public:
    Signal<Direction> Pressed; // at most one in a frame

    void ShowSequence(const DirectionSequence& sequence);
    void SetShown(bool shown) { root_->setActive(shown); }
    void SetColour(size_t slot, Color colour) { slots_.at(slot)->setColor(colour); }
    void ResetColours();
    void PlaySuccess() { success_->play(); }

  protected:
    void awake() override;
    void update() override;

  private:
    std::vector<Ref<Sprite>> arrows_;        // one for each direction
    std::vector<Ref<SpriteRenderer>> slots_; // one for each arrow of the sequence
    Ref<GameObject> root_;
    Ref<ParticleSystem> success_;
    std::array<bool, 4> pressed_{}; // since the last frame
    Subscription keys_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &DirectionPromptView::arrows_, &DirectionPromptView::slots_,
               &DirectionPromptView::root_, &DirectionPromptView::success_>();
};

class DirectionPromptPresenter : public Presenter<DirectionPromptView> {
  public:
    DirectionPromptPresenter(IAudioEventTracker& tracker, sig::DirectionPromptRequested& start,
                             sig::DirectionPromptCompleted& completed, sig::DirectionPromptFailed& failed)
        : tracker_(tracker), start_(start), completed_(completed), failed_(failed) {}
    void Initialize() override;

  private:
    void start();
    void expect(size_t index);
    void onPressed(Direction direction);
    void fail();
    void complete();

    IAudioEventTracker& tracker_;
    sig::DirectionPromptRequested& start_;
    sig::DirectionPromptCompleted& completed_;
    sig::DirectionPromptFailed& failed_;

    DirectionSequence sequence_{};
    std::optional<size_t> expected_; // of the sequence; nothing while no key counts
    Subscription timer_;
    std::optional<AudioEvent> stepSound_;
};
