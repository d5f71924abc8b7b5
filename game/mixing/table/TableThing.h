#pragma once

#include "engine/anim/ParticleSystem.h"
#include "engine/anim/Tweens.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Pointer.h"
#include "framework/AudioEvent.h"
#include "framework/Presenter.h"
#include "framework/SharedValue.h"
#include "game/input/IAppStateService.h"
#include "game/mixing/InteractionPointer.h"

#include <algorithm>
#include <optional>

// At most a step nearer to the target.
inline float towards(float value, float target, float step) { return std::clamp(target, value - step, value + step); }

// Something at the mixing table that can be carried. It has weight: it rises into the hand, leans into its way, and
// glides back to where it belongs.
class TableThingView : public FrameworkBehaviour, public PointerHandler {
  public:
    EventSignal Taken, LetGo; // with the mouse
    Signal<bool> PointedAt;
    bool Interactable = true;

    virtual void Setup(IAudioEventTracker& tracker); // it stands where it belongs
    bool IsHeld() const { return isHeld_; }
    bool IsFocused() const { return isFocused_; }
    bool IsPointedAt() const { return isPointedAt_; }
    void SetFocused(bool focused) { isFocused_ = focused; }
    void PickUp();
    void PutDown();    // where it is
    void ReturnHome(); // from wherever it is
    void MoveUnder(Transform& place);

    void onPointerEnter(const PointerEvent&) override;
    void onPointerExit(const PointerEvent&) override;
    void onPointerDown(const PointerEvent& event) override;
    void onPointerHold(const PointerEvent& event) override;
    void onPointerUp(const PointerEvent&) override;

  protected:
    void update() override;
    virtual void land(); // it stands again
    void splash(Color drops);

    Ref<Transform> body_; // all that is seen of it but its shadow
    Vec3 bodyOffset_;     // from where it is held, while it pours
    float bodyAngle_ = 0; // degrees

  private:
    bool isLit() const { return Interactable && !isHeld_ && (isFocused_ || isPointedAt_); }
    void leavePlace();
    void lean(float seconds);
    void castShadow();
    void glide(Tween way);

    Ref<GameObject> light_;          // while it can be taken
    Ref<GameObject> heldVisual_;     // while it is held; this and the next two may be empty
    Ref<Component> heldDisabled_;    // at rest then, such as what rocks it to be noticed
    Ref<SpriteRenderer> restSprite_; // where it touches what it stands on
    Ref<SpriteRenderer> shadow_;
    Ref<ParticleSystem> drops_; // that jump out of it when it is set down, or dust when it leaves the glass
    float floorHeight_ = -1;    // world y that it is not carried below
    float liftHeight_ = 0.25f;

    Ref<Transform> homeParent_;
    Vec3 home_; // in it
    std::string homeLayer_;
    float shadowAlpha_ = 1, shadowDrop_ = 0, shadowWidth_ = 1;
    Vec2 grab_; // from its middle to the pointer, in pixels
    Vec3 hand_; // where the pointer wants it
    bool isHeld_ = false, isFocused_ = false, isPointedAt_ = false, followsPointer_ = false;
    float lift_ = 0, lean_ = 0, lastX_ = 0;
    Tween glide_;
    std::optional<AudioEvent> pickUpSound_, putDownSound_, splashSound_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &TableThingView::body_, &TableThingView::light_, &TableThingView::heldVisual_,
               &TableThingView::heldDisabled_, &TableThingView::restSprite_, &TableThingView::shadow_,
               &TableThingView::drops_, &TableThingView::floorHeight_, &TableThingView::liftHeight_>();
};

// Makes such a thing one of those that the gamepad and the keyboard reach. What else happens when it is picked up and
// put down is up to the thing.
template <class TView> class TableThingPresenter : public Presenter<TView>, public IInteractable {
  public:
    TableThingPresenter(IAudioEventTracker& tracker, SharedList<IInteractable>& things, IAppStateService& appState)
        : tracker_(tracker), things_(things), appState_(appState) {}

    void Initialize() override {
        this->View->Setup(tracker_);
        things_.Add(this->template Shared<IInteractable>(this));
        this->Subscriptions += this->View->Taken.AddListener([this] {
            if (appState_.CurrentAppState() != AppStateId::DrinkMixing) return; // something lies on top
            PutEverythingDown(things_);                                         // that keys have taken
            PickUp();
        });
        this->Subscriptions += this->View->LetGo.AddListener([this] { PutDown(); });
        this->Subscriptions += this->View->PointedAt.AddListener([this](bool pointedAt) {
            if (pointedAt) takeFocus();
            OnPointedAt(pointedAt);
        });
    }

    engine::Transform& Transform() override { return this->View->transform(); }
    bool IsFocused() const override { return this->View->IsFocused(); }
    bool IsHeld() const override { return this->View->IsHeld(); }
    bool IsUnavailable() const override { return !this->View->Interactable; }
    void SetFocused(bool focused) override {
        this->View->SetFocused(focused);
        OnPointedAt(focused);
    }

  protected:
    void OnDispose() override { things_.Remove(this); }
    virtual void OnPointedAt(bool) {}

    IAudioEventTracker& tracker_;
    SharedList<IInteractable>& things_;

  private:
    void takeFocus() { // from what keys have reached
        const auto focused = things_.Find([](const IInteractable& one) { return one.IsFocused() && !one.IsHeld(); });
        if (focused) focused->SetFocused(false);
    }

    IAppStateService& appState_;
};
