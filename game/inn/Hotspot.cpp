#include "game/inn/Hotspot.h"

#include "game/config/SoundBank.h"

void TouchHotspot::onPointerClick(const PointerEvent& event) {
    Activate();
    Hotspot::onPointerClick(event);
}

void ToggleHotspot::Activate() {
    animator_->setTrigger("switched");
    animator_->setBool("isOn", turnsOn_);
}

void ToggleHotspot::PlaySound() {
    const SoundId sound = turnsOn_ ? SoundBank::instance().HotspotOnSound : SoundBank::instance().HotspotOffSound;
    if (!tracker_) return Audio::playOnce(sound); // it belongs to the room, not to a guest
    if (!sound_) sound_.emplace(*tracker_, sound);
    sound_->Play();
}
