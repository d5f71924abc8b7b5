#pragma once

#include "engine/anim/Animator.h"
#include "engine/render/Sprite.h"

#include <array>

namespace engine {

class ParticleSystem;

// What a clip changes on one object over time.
struct Track {
    enum class Kind { Position, Euler, Scale, Active, Sprite, Color, Alpha, GroupAlpha, Field };
    struct Key {
        float time = 0;
        Json value;
        std::array<float, 4> numbers{};
        Ref<Sprite> sprite;
    };
    std::string path; // of the object, below the animator's
    Kind kind = Kind::Field;
    std::string component, field; // of Kind::Field
    bool numeric = false;         // else the value jumps from key to key
    bool loop = false;            // ends as it begins: goes on smoothly
    std::vector<Key> keys;
};

struct ClipEvent {
    float at = 0;
    std::string method;
    Json argument;
};

struct Clip {
    float length = 0;
    bool loop = false;
    std::vector<Track> tracks;
    std::vector<ClipEvent> events; // by time
};

struct Condition {
    std::string param;
    std::optional<float> equals, above, below;
    bool holds(float value) const;
};

struct Transition {
    std::string state;
    std::vector<Condition> conditions; // all of them
    bool atEnd = false;
};

struct GraphState {
    std::string name;
    std::shared_ptr<Clip> clip;
    float speed = 1;
    float ease = 0; // seconds in which its clip takes over from what the state before has left
    std::vector<Transition> to;
    Json behaviours; // each animator has its own
};

struct GraphLayer {
    std::vector<GraphState> states;
    size_t first = 0;
    float weight = 1;
    std::vector<Transition> any; // from whatever state, before the state's own
};
struct AnimatorGraph::Layers {
    std::vector<GraphLayer> all;
};

struct AnimAccess {
    static std::unique_ptr<Asset> loadGraph(const std::string& path);
    static std::shared_ptr<const std::vector<GraphLayer>> layers(const AnimatorGraph& graph) {
        return {graph.layers_, &graph.layers_->all};
    }
    static void step(Animator& animator);
    static void step(ParticleSystem& particles);
};
void stepParticles();

}
