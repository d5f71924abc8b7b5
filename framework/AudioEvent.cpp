#include "framework/AudioEvent.h"

#include "engine/core/Transform.h"

#include <algorithm>
#include <utility>

void AudioEventTracker::StopAll() {
    for (Sound& sound : std::exchange(sounds_, {})) {
        sound.stop(true);
        sound.release();
    }
}

void AudioEventTracker::Register(const Sound& sound) {
    std::erase_if(sounds_, [](const Sound& known) { return !known.valid(); }); // ended by themselves
    sounds_.push_back(sound);
}

void AudioEventTracker::Unregister(const Sound& sound) {
    if (auto found = std::find(sounds_.begin(), sounds_.end(), sound); found != sounds_.end()) sounds_.erase(found);
}

void AudioEventTracker::PlayOneShot(SoundId id) { Audio::playOnce(id); }

void AudioEventTracker::PlayOneShotWithParameters(SoundId id, const AudioParameters& parameters) {
    Sound sound = Audio::create(id);
    for (auto& [name, value] : parameters) sound.setParam(name, value);
    sound.start();
    sound.release();
}

AudioEvent::AudioEvent(IAudioEventTracker& tracker, SoundId id, GameObject* owner)
    : tracker_(tracker), id_(id), owner_(owner), is3D_(Audio::is3D(id)) {}

bool AudioEvent::prepare() {
    if (is3D_ && !owner_) return false;
    if (sound_.valid()) return true;
    sound_ = Audio::create(id_);
    tracker_.Register(sound_);
    for (auto& [name, value] : parameters_) sound_.setParam(name, value);
    if (is3D_) sound_.attach(owner_->transform());
    return true;
}

void AudioEvent::start() {
    sound_.start();
    sound_.release(); // takes effect when it has ended
}

void AudioEvent::Play() {
    if (!prepare()) return;
    if (is3D_) sound_.setPosition(owner_->transform().position());
    start();
}

void AudioEvent::PlayAt(Vec3 position) {
    if (!prepare()) return;
    if (is3D_) sound_.setPosition(position);
    start();
}

void AudioEvent::PlayWithParameter(std::string_view name, float value) {
    SetParameter(name, value);
    if (prepare()) start();
}

void AudioEvent::PlayWithParameters(const AudioParameters& parameters) {
    SetParameters(parameters);
    if (prepare()) start();
}

void AudioEvent::SetParameter(std::string_view name, float value) { SetParameters({{std::string(name), value}}); }

void AudioEvent::SetParameters(const AudioParameters& parameters) {
    for (auto& [name, value] : parameters) parameters_[name] = value;
    if (!prepare()) return;
    for (auto& [name, value] : parameters) sound_.setParam(name, value);
}

void AudioEvent::Stop(bool fadeOut) {
    sound_.stop(fadeOut);
    sound_.release();
    tracker_.Unregister(sound_);
    parameters_.clear();
}

bool AudioEvent::IsPlaying() const { return sound_.valid() && sound_.state() != Sound::Stopped; }
