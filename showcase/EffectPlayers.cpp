/*
 * Plays effects in chains. A public method checks the fields and starts a coroutine, which places
 * one effect, waits, destroys it and calls the public method again. The checks thus run anew in
 * each round, and one that fails ends the chain.
 */
#include "showcase/EffectPlayers.h"

#include "engine/core/Transform.h"
#include "engine/time/Timers.h"
#include "showcase/Checks.h"
#include "showcase/Effects.h"

using namespace engine;

void EffectSequencer::start() {
    after(startDelay, [this] { PlayNext(); }).tieTo(*this);
}

void EffectSequencer::PlayNext() {
    if (!object().scene().alive()) return; // the effect would stand in the next one
    if (restsWithout(*this, index >= 0 && size_t(index) < prefabs.size() && prefabs[size_t(index)],
                     "no effect to play") ||
        restsWithout(*this, lifetime > 0, "effects need a lifetime"))
        return;
    routines().start(spawn());
    // Wraps round: three prefabs give 0, 1, 2, 0. spawn() reads index itself, so the step comes
    // after its start.
    index = stepped(index, +1, prefabs.size());
}

Routine EffectSequencer::spawn() {
    const Ref<GameObject> shown =
        Assets::instantiate(*prefabs[size_t(index)], transform().position(), transform().rotation());
    quieten(*shown, disableLights, muteAudio);
    co_await seconds(lifetime);
    // The effect may be gone before the wait is over; the Ref is then empty.
    if (shown) destroy(*shown);
    PlayNext();
}

void EffectRepeater::Play() {
    if (!object().scene().alive()) return; // the effect would stand in the next one
    if (restsWithout(*this, bool(prefab), "no effect to repeat") ||
        restsWithout(*this, interval > 0, "repeating needs an interval"))
        return;
    routines().start(spawn());
}

Routine EffectRepeater::spawn() {
    const Ref<GameObject> shown = Assets::instantiate(*prefab, transform().position(), transform().rotation());
    // Replaces the scale that the prefab came with.
    shown->transform().setLocalScale({scale, scale, scale});
    quieten(*shown, disableLights, muteAudio);
    co_await seconds(interval);
    if (shown) destroy(*shown);
    Play();
}
