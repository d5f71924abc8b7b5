#pragma once

#include "engine/anim/Animator.h"
#include "engine/anim/ParticleSystem.h"
#include "engine/anim/Tweens.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Pointer.h"
#include "framework/AudioEvent.h"
#include "framework/Presenter.h"
#include "game/signals/InnSignals.h"

#include <optional>

// A thing that guests leave in the room. The story calls it by its id.
class FadingSpriteView : public FrameworkBehaviour {
  public:
    EventSignal Shown; // soon after it has appeared before the player's eyes
    std::string SpriteId;
    bool StayVisible = false; // then nobody waits for it: `Shown` is not fired

    void Appear(bool atOnce);
    void FadeOut();
    void HideAtOnce();

  protected:
    void fadeTo(float alpha, float seconds);
    float fadeDuration_ = 0.6f;
    Subscription after_;

  private:
    Ref<ParticleSystem> burst_; // dust or drops as it is put down; may be empty
    Tween fade_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &FadingSpriteView::SpriteId, &FadingSpriteView::StayVisible,
               &FadingSpriteView::fadeDuration_, &FadingSpriteView::burst_>();
};

class FadingSpritePresenter : public Presenter<FadingSpriteView> {
  public:
    FadingSpritePresenter(IAudioEventTracker& tracker, sig::ShowSpriteSignal& show, sig::HideSpriteSignal& hide,
                          sig::SpriteShown& shown)
        : tracker_(tracker), show_(show), hide_(hide), shown_(shown) {}
    void Initialize() override;

  private:
    IAudioEventTracker& tracker_;
    sig::ShowSpriteSignal& show_;
    sig::HideSpriteSignal& hide_;
    sig::SpriteShown& shown_;
    std::optional<AudioEvent> sound_;
};

// One that somebody uses later.
class AnimatedSpriteView : public FadingSpriteView {
  public:
    void PlayTrigger();
    void ShowUsed(); // long ago: in a room that is entered again

  protected:
    void onEnable() override { // a picture that is switched on begins anew
        if (isUsed_) ShowUsed();
    }

  private:
    Ref<Animator> animator_;
    bool isUsed_ = false;

  public:
    static constexpr auto kFields = fields<FadingSpriteView, &AnimatedSpriteView::animator_>();
};

class AnimatedSpritePresenter : public Presenter<AnimatedSpriteView> {
  public:
    AnimatedSpritePresenter(sig::ShowSpriteSignal& show, sig::HideSpriteSignal& hide,
                            sig::ActivateSpriteSignal& activate, sig::SpriteReady& ready, sig::ForceReady& forceReady)
        : show_(show), hide_(hide), activate_(activate), ready_(ready), forceReady_(forceReady) {}
    void Initialize() override;

  private:
    sig::ShowSpriteSignal& show_;
    sig::HideSpriteSignal& hide_;
    sig::ActivateSpriteSignal& activate_;
    sig::SpriteReady& ready_;
    sig::ForceReady& forceReady_;
};

// One of the places where a thing may be, or of the states it may be in. Those of one thing lie side by side in the
// scene, and the story names the one that is seen from now on.
class ChangingSpriteView : public FadingSpriteView {
  public:
    bool IsOneOf(std::string_view spriteId) const;           // the places of this thing
    bool IsElsewhere() const { return !outOfView_.empty(); } // than in the room
    void TakeTheWholeView(bool taken, bool atOnce);

  private:
    std::vector<Ref<CanvasGroup>> outOfView_; // for as long as this is seen

  public:
    static constexpr auto kFields = fields<FadingSpriteView, &ChangingSpriteView::outOfView_>();
};

class ChangingSpritePresenter : public Presenter<ChangingSpriteView> {
  public:
    ChangingSpritePresenter(sig::ShowSpriteSignal& show, sig::OutdoorsSignal& outdoors)
        : show_(show), outdoors_(outdoors) {}
    void Initialize() override;

  private:
    sig::ShowSpriteSignal& show_;
    sig::OutdoorsSignal& outdoors_;
};

// One that can be clicked, from when the story says so.
class ClickableSpriteView : public FadingSpriteView, public PointerHandler {
  public:
    EventSignal Clicked;
    void EnableClick();
    void onPointerClick(const PointerEvent&) override {
        if (isClickEnabled_) Clicked.Fire();
    }
    void PlayTrigger() { animator_->setTrigger("used"); }

  private:
    bool isClickEnabled_ = false;
    Ref<Animator> animator_;

  public:
    static constexpr auto kFields = fields<FadingSpriteView, &ClickableSpriteView::animator_>();
};

class ClickableSpriteEventPresenter : public Presenter<ClickableSpriteView> {
  public:
    ClickableSpriteEventPresenter(sig::ShowSpriteSignal& show, sig::SpriteShown& shown,
                                  sig::ActivateSpriteSignal& enable, sig::SpriteClicked& clicked)
        : show_(show), shown_(shown), enable_(enable), clicked_(clicked) {}
    void Initialize() override;

  private:
    void onClicked();

    sig::ShowSpriteSignal& show_;
    sig::SpriteShown& shown_;
    sig::ActivateSpriteSignal& enable_;
    sig::SpriteClicked& clicked_;
};
