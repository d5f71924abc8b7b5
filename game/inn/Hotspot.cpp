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
    const SoundBank& sounds = SoundBank::instance();
    if (!sound_) sound_.emplace(*tracker_, turnsOn_ ? sounds.HotspotOnSound : sounds.HotspotOffSound);
    sound_->Play();
}
