#pragma once

#include "engine/anim/Graph.h"

namespace engine {

// A clip's track with the object it moves.
struct BoundTrack {
    const Track* track;
    Ref<GameObject> object;
    Ref<Component> component; // of Kind::Field
    const FieldInfo* field = nullptr;
    const Track::Key* shown = nullptr; // of values that jump

    void apply(float time);
    std::function<void()> restorer() const; // puts back what is there now; empty when that cannot be read
};

std::vector<BoundTrack> bindTracks(const Clip& clip, GameObject& root);
std::array<float, 4> sample(const Track& track, float time); // smooth, and never beyond the values of its keys

}
