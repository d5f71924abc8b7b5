/*
 * Runs the cycle of effects that both cyclers share. Each change goes through Show(), which ends
 * the running routine, hides the last effect and starts a new routine for the one at index. The
 * subclasses decide only how an effect is produced and hidden: made and destroyed, or switched on
 * and off in a pool.
 */
#include "showcase/EffectCycler.h"

#include "engine/anim/ParticleSystem.h"
#include "engine/input/Keys.h"
#include "engine/time/Timers.h"
#include "showcase/Checks.h"
#include "showcase/Effects.h"

#include <algorithm>

using namespace engine;

void EffectCyclerBase::awake() {
    nameText = findInScene<Label>(*this, kEffectName);
    counterText = findInScene<Label>(*this, kEffectCounter);
    orbitCamera = findInScene<OrbitCamera>(*this);
    // The checks stop at the first lack, so only that one is logged.
    if (restsWithout(*this, !prefabs.empty() && std::ranges::all_of(prefabs, [](auto& prefab) { return bool(prefab); }),
                     "no effects to show, or not all of them are there") ||
        restsWithout(*this, nameText && counterText, "no labels for the effect's name and number") ||
        restsWithout(*this, bool(orbitCamera), "no orbit camera"))
        return;
    // With three prefabs an index of 7 becomes 2. The list is known to hold something by now, or
    // the upper bound would be -1, below the lower one.
    index = std::clamp(index, 0, int(prefabs.size()) - 1);
    signUp(*orbitCamera);
}

void EffectCyclerBase::start() {
    Show();
    after(cameraRotateDelay, [this] { StartCameraRotation(); }).tieTo(*this);
}

void EffectCyclerBase::StartCameraRotation() {
    if (!cameraRotate || !orbitCamera) return;
    orbitCamera->SetAutoRotateSpeed(cameraRotateSpeed);
    if (!orbitCamera->autoRotating) orbitCamera->StartAutoRotate();
}

void EffectCyclerBase::update() {
    if (Keys::down(kRightKey) || Keys::down(kD)) Next();
    if (Keys::down(kA) || Keys::down(kLeftKey)) Previous();
}

void EffectCyclerBase::Next() {
    index = stepped(index, +1, prefabs.size());
    Show();
}

void EffectCyclerBase::Previous() {
    index = stepped(index, -1, prefabs.size());
    Show();
}

void EffectCyclerBase::Show() {
    routines().stopAll();
    // Hiding comes before producing: in a pool of one both meet the same object, and the other
    // order would leave it switched off.
    if (current) hide(*current);
    routines().start(cycle());
}

Routine EffectCyclerBase::cycle() {
    GameObject& shown = produce();
    current = shown;
    quieten(shown, disableLights, muteAudio);
    nameText->setText(prefabs[size_t(index)]->name());
    counterText->setText(positionText(index + 1, int(prefabs.size())));

    const Ref<ParticleSystem> particles = shown.get<ParticleSystem>();
    if (!particles) Log::error("the effect " + shown.name + " has no particles of its own", this);
    // Without particles there is no duration to wait for, so the effect stays until someone steps
    // on, even with autoAdvance.
    while (particles) {
        const float time = particles->duration + extraWait;
        if (time <= 0) { // it would begin again in every frame
            Log::error("the effect " + current->name + " takes no time", this);
            co_return;
        }
        co_await seconds(time);
        if (autoAdvance) {
            // A looping effect of 2 s with an extraWait of 0.5 is left after 3 s, one that doesn't
            // loop after 2.5.
            if (particles->loop) co_await seconds(extraWait);
            Next();
            co_return;
        }
        if (particles->loop) continue;
        current->setActive(false); // once more
        current->setActive(true);
    }
}

GameObject& EffectCycler::produce() { return Assets::instantiate(*prefabs[size_t(index)], transform().position()); }

void PooledEffectCycler::awake() {
    EffectCyclerBase::awake();
    // The base has disabled itself if a prefab was missing, and the loop below would dereference
    // it.
    if (!enabled()) return;
    // The pool keeps the order of the prefabs, because produce() uses the same index for both.
    for (const Ref<Prefab>& prefab : prefabs) {
        GameObject& made = Assets::instantiate(*prefab, transform().position());
        made.transform().setParent(&transform(), true);
        made.setActive(false);
        pool.push_back(made);
    }
}

GameObject& PooledEffectCycler::produce() {
    GameObject& shown = *pool[size_t(index)];
    shown.setActive(true);
    return shown;
}
