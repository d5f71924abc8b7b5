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
    std::array<float, 4> before{};     // what the object had when the clip began

    void apply(float time, float share = 1); // share: how far the clip has taken over from what was before
    std::function<void()> restorer() const;  // puts back what is there now; empty when that cannot be read
};

std::vector<BoundTrack> bindTracks(const Clip& clip, GameObject& root);
std::array<float, 4> sample(const Track& track, float time); // smooth, and never beyond the values of its keys

}
