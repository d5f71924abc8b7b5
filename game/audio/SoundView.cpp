#include "game/audio/SoundView.h"

#include "engine/core/Log.h"

bool SoundView::canPlay() const {
    if (!tracker_) Log::error(object().path() + " has no presenter in this scene and stays silent");
    return tracker_ != nullptr;
}

void SoundView::Play() {
    if (!canPlay()) return;
    if (!event_) event_.emplace(*tracker_, sound_);
    event_->Play();
}

void SoundListPlayer::PlayAll() {
    if (!canPlay()) return;
    if (events_.empty())
        for (SoundId sound : sounds_) events_.emplace_back(*tracker_, sound);
    for (AudioEvent& event : events_) event.Play();
}
