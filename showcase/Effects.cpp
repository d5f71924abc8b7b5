/*
 * Helpers for stepping through lists and for placing effects that quieten down or go by
 * themselves.
 */
#include "showcase/Effects.h"

#include "engine/audio/AudioSource.h"
#include "engine/core/GameObject.h"
#include "engine/render/Atmosphere.h"

using namespace engine;

// Adding count keeps a step back from going below zero: index 0, by -1, count 5 gives 4 % 5 = 4.
int stepped(int index, int by, size_t count) { return count ? (index + by + int(count)) % int(count) : index; }

std::string positionText(int number, int count) { return std::to_string(number) + " / " + std::to_string(count); }

void quieten(const GameObject& effect, bool light, bool sound) {
    if (auto* found = effect.get<Light>(); found && light) found->setEnabled(false);
    if (auto* found = effect.get<AudioSource>(); found && sound) found->setEnabled(false);
}

GameObject& showFor(float seconds, const Ref<Prefab>& effect, Vec3 position, Quat rotation) {
    GameObject& shown = Assets::instantiate(*effect, position, rotation);
    // The reference returned is good only until this delay is over.
    destroy(shown, seconds);
    return shown;
}
