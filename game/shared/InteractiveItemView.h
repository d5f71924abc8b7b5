#pragma once

#include "engine/anim/Animator.h"
#include "engine/anim/Tweens.h"
#include "engine/text/Label.h"
#include "engine/time/Timers.h"
#include "engine/ui/Selectable.h"
#include "framework/AudioEvent.h"
#include "framework/Signal.h"

#include <optional>

class IAppStateService;
struct RumorPiece;
struct SpeedRange;

// A note on a board. It flies in, lies a little crooked, rises under the pointer, can be dragged or pushed, and slides
// back onto the board when it is let go. Who lays it there calls CreateSounds and BindRecord first.
// Positions are logical pixels, like the pointer's.
class InteractiveItemView : public Component, public PointerHandler, public SelectHandler {
  public:
    Signal<uint64_t> Seen;       // the piece's id, each time the player turns to it
    EventSignal Raised, Lowered; // Raised also when a drag begins

    const RumorPiece* Record = nullptr;
    bool Interactable = false; // for the pointer; true once it has flown in
    std::optional<AudioEvent> DropSound;

    void CreateSounds(IAudioEventTracker& tracker, IAppStateService& appState);
    void BindRecord(const RumorPiece& piece, std::string text, bool seen, bool hideMarker);
    void SetText(std::string text) { label_->setText(std::move(text)); }

    bool IsRaised() const { return raised_; }
    bool IsDragging() const { return dragging_; }
    void BringToFront();
    void ResetHover();
    void ClearDragging() { dragging_ = false; }
    void TweenScale(float factor);
    void RandomTilt(bool upright, bool immediate);
    void MarkSeen();
    void PlayTrigger(); // its part in a rumor that can be put together

    void MoveTo(Vec3 target); // flies in from below the screen
    void MoveByInput(float speedSetting);
    void SlideTo(Vec3 place);
    Vec3 KeepInsideBounds(const Bounds& area); // once it is let go; where it will come to rest
    Vec3 RestingPlace() const;                 // where it lies, or will when it has come there
    void ReturnHomeAfterDelay();

    bool IsSelected() const { return selectable_->isSelected(); }
    void Select() { selectable_->select(); }
    Selectable& Control() const { return *selectable_; }
    void SetCarried(bool carried); // the keys that lead from one to the next move it now
    bool IsCarried() const;

    void onPointerEnter(const PointerEvent&) override;
    void onPointerExit(const PointerEvent&) override;
    void onBeginDrag(const PointerEvent&) override;
    void onDrag(const PointerEvent&) override;
    void onEndDrag(const PointerEvent&) override;
    void onSelect(const PointerEvent*) override { MarkSeen(); }

  private:
    void lower();
    void follow(Vec2 hand);
    Vec3 nearestInside(const Bounds& area, Vec3 place) const;

    Ref<Label> label_;
    Ref<GameObject> marker_; // that the player has not looked at it yet
    Ref<Selectable> selectable_;
    Ref<Animator> animator_; // may be empty

    IAppStateService* appState_ = nullptr;
    std::optional<AudioEvent> raiseSound_, slideSound_;
    Tween tiltTween_, scaleTween_, moveTween_;
    Subscription returning_;
    Vec3 dragOffset_, lastPosition_, home_;
    bool raised_ = false, dragging_ = false;

  public:
    static constexpr auto kFields = fields<&InteractiveItemView::label_, &InteractiveItemView::marker_,
                                           &InteractiveItemView::selectable_, &InteractiveItemView::animator_>();
};
