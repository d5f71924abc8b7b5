#pragma once

#include "engine/anim/Animator.h"
#include "engine/ui/Pointer.h"
#include "framework/AudioEvent.h"
#include "framework/Signal.h"

#include <optional>

// A thing in the room, or a part of a guest, that can be clicked. Others set off a guest's by its id.
class Hotspot : public Component, public PointerHandler {
  public:
    EventSignal Clicked;
    std::string Id;

    void SetTracker(IAudioEventTracker& tracker) { tracker_ = &tracker; }
    virtual void Activate() {}
    void onPointerClick(const PointerEvent&) override { Clicked.Fire(); }

  protected:
    IAudioEventTracker* tracker_ = nullptr;

  public:
    static constexpr auto kFields = fields<&Hotspot::Id>();
};

// Its animator answers a touch, and the clip makes the sound.
class TouchHotspot : public Hotspot {
  public:
    void Activate() override { animator_->setTrigger("touched"); }
    void onPointerClick(const PointerEvent& event) override;

  private:
    Ref<Animator> animator_;

  public:
    static constexpr auto kFields = fields<Hotspot, &TouchHotspot::animator_>();
};

// Switches what its animator moves on or off. The clip plays the sound when the thing has moved.
class ToggleHotspot : public Hotspot {
  public:
    void Activate() override;
    void PlaySound();

  protected:
    explicit ToggleHotspot(bool turnsOn) : turnsOn_(turnsOn) {}

  private:
    const bool turnsOn_;
    Ref<Animator> animator_;
    std::optional<AudioEvent> sound_;

  public:
    static constexpr auto kFields = fields<Hotspot, &ToggleHotspot::animator_>();
    static constexpr auto kMethods = std::tuple{method("PlaySound", &ToggleHotspot::PlaySound)};
};

struct ToggleOnHotspot : ToggleHotspot {
    ToggleOnHotspot() : ToggleHotspot(true) {}
    static constexpr auto kFields = fields<ToggleHotspot>();
};
struct ToggleOffHotspot : ToggleHotspot {
    ToggleOffHotspot() : ToggleHotspot(false) {}
    static constexpr auto kFields = fields<ToggleHotspot>();
};
