#pragma once

#include "engine/render/Renderer.h"
#include "framework/AudioEvent.h"
#include "framework/Presenter.h"

#include <optional>

class ISaveService;

// Something in the title's picture that is one way or the other.
class HoldToggleView : public FrameworkBehaviour {
  public:
    void ShowState(int option) { object().get<SpriteRenderer>()->setSprite(option == 1 ? onSprite_ : offSprite_); }

  private:
    Ref<Sprite> offSprite_, onSprite_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &HoldToggleView::offSprite_, &HoldToggleView::onSprite_>();
};

// It changes when the player holds two buttons together for a while, and stays so.
class HoldTogglePresenter : public Presenter<HoldToggleView> {
  public:
    HoldTogglePresenter(ISaveService& saves, IAudioEventTracker& tracker) : saves_(saves), tracker_(tracker) {}
    void Initialize() override;

  protected:
    void OnDispose() override { hold_.end(); }

  private:
    void onPressed(bool& button);
    void onReleased(bool& button);
    void toggle();

    ISaveService& saves_;
    IAudioEventTracker& tracker_;
    std::optional<AudioEvent> sound_;
    bool leftHeld_ = false, rightHeld_ = false;
    Subscription hold_; // while both are held
};
