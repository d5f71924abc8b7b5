/*
 * Plays the game's sounds, creating each event on first use and keeping it for later calls. Music,
 * ambience and menu music share currentMusic_, so starting one stops whichever was playing. The
 * loop stands apart, with a flag for having been stopped and a delayed start that StopLoop can
 * call off. The sounds themselves come from the SoundBank.
 */
#include "game/audio/AudioService.h"

#include "engine/core/Log.h"
#include "engine/time/Timers.h"
#include "game/config/SoundBank.h"

#include <algorithm>

namespace {

void play(std::optional<AudioEvent>& event, IAudioEventTracker& tracker, SoundId sound, GameObject* owner = nullptr) {
    // Tracker, sound and owner matter only on the first call; later calls replay the event already
    // made.
    if (!event) event.emplace(tracker, sound, owner);
    event->Play();
}

std::string describe(db::SoundEffectId effect) {
    constexpr auto names = enumNames(db::SoundEffectId{});
    const auto number = size_t(effect);
    // A negative id becomes a huge size_t, fails the test and is printed as its number, such as
    // -1.
    return number < names.size() ? std::string(names[number]) : std::to_string(int(effect));
}

void fadeOut(std::optional<AudioEvent>& event) {
    if (event) event->Stop(true);
}

}

// The host object is the owner given to music and ambience events; the other sounds are created
// without one.
AudioService::AudioService(IAudioEventTracker&) : host_(GameObject::create("Background sound")) {}

// The next run has a service of its own, which knows nothing of these.
AudioService::~AudioService() { StopAll(); }

void AudioService::PlayTitleAmbience(IAudioEventTracker& tracker) {
    play(titleAmbience_, tracker, SoundBank::instance().TitleAmbienceEvent);
}
void AudioService::PlayLocationStart(IAudioEventTracker& tracker) {
    play(locationStart_, tracker, SoundBank::instance().LocationStartEvent);
}
void AudioService::PlayPagedBookSound(IAudioEventTracker& tracker) {
    play(pagedBookSound_, tracker, SoundBank::instance().PagedBookSoundA);
}
void AudioService::PlayMixingTransition(IAudioEventTracker& tracker) {
    play(mixingTransition_, tracker, SoundBank::instance().MixingTransitionEvent);
}
void AudioService::StopTitleAmbience() { fadeOut(titleAmbience_); }

// The flag makes the answer false as soon as StopLoop is called, whatever the event itself still
// reports.
bool AudioService::IsLoopPlaying() const { return loop_ && !isLoopStopped_ && loop_->IsPlaying(); }

void AudioService::PlayLoop(IAudioEventTracker& tracker) {
    isLoopStopped_ = false;
    play(loop_, tracker, SoundBank::instance().LoopEvent);
}

void AudioService::PlayLoopAfterDelay(IAudioEventTracker& tracker, float seconds) {
    // The tracker is held by reference and must still exist when the delay ends. A new delay takes
    // the place of the one in delay_.
    delay_ = after(seconds, [this, &tracker, seconds] {
        Audio::setParam(SoundBank::instance().DelayedEventParameterName, 0);
        if (seconds > 0) PlayLoop(tracker);
    });
}

void AudioService::StopLoop() {
    // Ended before the check below, so that a pending start is called off even if no loop was ever
    // created.
    delay_.end();
    if (!loop_) return;
    isLoopStopped_ = true;
    loop_->Stop(true);
}

void AudioService::PlayEffect(IAudioEventTracker& tracker, db::SoundEffectId effect) {
    auto known = effects_.find(effect);
    if (known == effects_.end()) {
        const auto& entries = SoundBank::instance().EffectList;
        const auto entry = std::ranges::find(entries, effect, &SoundEffectEntry::Id);
        if (entry == entries.end()) return Log::error("the sound bank has no effect " + describe(effect));
        // Looked up in the sound bank only once for each effect; an unknown effect is not stored
        // and is reported at each call.
        known = effects_.try_emplace(effect, tracker, entry->Event).first;
    }
    known->second.Play();
}

template <class TId, class TEntries>
void AudioService::playTrack(IAudioEventTracker& tracker, TId wanted, Events<TId>& known, const TEntries& entries) {
    auto track = known.find(wanted);
    // Asking for the track that is already current leaves it running instead of starting it over.
    if (track != known.end() && currentMusic_ == &track->second) return;
    // Comes before the check for an empty list, so the old track stops even when there is nothing
    // to replace it.
    StopMusic();
    if (entries.empty()) return Log::error("the sound bank has no music or no ambience");

    auto entry = std::ranges::find(entries, wanted, &TEntries::value_type::Id);
    // An id missing from the list gets the first entry, which is then stored under its own id.
    if (entry == entries.end()) entry = entries.begin();
    if constexpr (std::is_same_v<TId, db::AmbienceId>)
        Audio::setParam(SoundBank::instance().AmbienceParameterName, entry->Id == db::AmbienceId(2) ? 1 : 0);
    // try_emplace returns the existing event if there is one. currentMusic_ points into the
    // container, whose elements must therefore keep their addresses.
    currentMusic_ = &known.try_emplace(entry->Id, tracker, entry->Event, host_.get()).first->second;
    currentMusic_->Play();
}

void AudioService::PlayMusic(IAudioEventTracker& tracker, MusicId music) {
    playTrack(tracker, music, music_, SoundBank::instance().MusicList);
}

void AudioService::PlayAmbience(IAudioEventTracker& tracker, db::AmbienceId ambience) {
    playTrack(tracker, ambience, ambience_, SoundBank::instance().AmbienceList);
}

void AudioService::PlayMenuMusic(IAudioEventTracker& tracker) {
    // Unlike playTrack, this has no check for the current track, so menu music is stopped and
    // played again at each call.
    StopMusic();
    play(menuMusic_, tracker, SoundBank::instance().MenuMusic, host_.get());
    currentMusic_ = &*menuMusic_;
}

void AudioService::StopMusic() {
    if (currentMusic_) currentMusic_->Stop(true);
    currentMusic_ = nullptr;
}

void AudioService::StopAll() {
    fadeOut(titleAmbience_);
    fadeOut(loop_);
    if (currentMusic_) currentMusic_->Stop(true);
}
