/*
 * Lets a figure make a random move after a random pause, and plays sounds by index. The emitter
 * can switch off the idle moves of its own object, and silences its sounds when disabled.
 */
#include "game/inn/RandomIdle.h"

#include "engine/core/Random.h"
#include "engine/time/Timers.h"

// The wait is drawn anew in every frame: nobody moves in a rhythm.
void RandomIdle::update() {
    // With limits of 2 and 6 seconds, no move comes before 2, and one is certain by the first
    // frame past 6.
    if (Random::range(minInterval_, maxInterval_) > elapsed_) {
        elapsed_ += Time::delta();
        return;
    }
    elapsed_ = 0;
    move();
}

void RandomIdle::move() {
    std::vector<std::string_view> triggers;
    for (const AnimatorParam& param : animator_->params())
        if (param.kind == ParamKind::Trigger) triggers.push_back(param.name);
    // A trigger that is still set waits to be taken up; no other is added to it.
    const bool isBusy = std::ranges::any_of(triggers, [this](auto trigger) { return animator_->getBool(trigger); });
    if (!isBusy && !triggers.empty())
        animator_->setTrigger(triggers[size_t(Random::range(0, int(triggers.size()) - 1))]);
}

void FmodEventEmitter::CreateSounds(IAudioEventTracker& tracker) {
    // Cleared first, so an index stays that of `sounds_` after a second call.
    events_.clear();
    for (SoundId sound : sounds_) events_.emplace_back(tracker, sound);
}

void FmodEventEmitter::PlaySound(int index) {
    if (index >= 0 && index < int(events_.size())) events_[size_t(index)].Play();
}

void FmodEventEmitter::StopSound(int index) {
    if (index >= 0 && index < int(events_.size())) events_[size_t(index)].Stop(true);
}

void FmodEventEmitter::RequestIdleStop() {
    if (auto* idle = get<RandomIdle>()) idle->setEnabled(false);
}

void FmodEventEmitter::onDisable() {
    for (AudioEvent& event : events_) event.Stop(true);
}
