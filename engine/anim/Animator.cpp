#include "engine/anim/Animator.h"

#include "engine/anim/ParticleSystem.h"
#include "engine/anim/StepList.h"
#include "engine/anim/Tracks.h"
#include "engine/core/App.h"
#include "engine/core/Log.h"
#include "engine/core/Phases.h"
#include "engine/core/Types.h"
#include "engine/time/Timers.h"

#include <algorithm>
#include <map>
#include <set>

namespace engine {

namespace {

StepList<Animator>& running() {
    static auto* running = new StepList<Animator>;
    return *running;
}

using Behaviours = std::vector<std::unique_ptr<StateBehaviour>>;

Behaviours makeBehaviours(const Json& entries, const std::string& file) {
    Behaviours made;
    FieldReader reader(file);
    for (const Json& entry : entries) {
        const std::string name = entry.is_object() ? entry.value("type", "") : "";
        FieldReader::Place place(reader, name);
        const TypeInfo* type = findType(name);
        auto behaviour = createAs<StateBehaviour>(type);
        if (!behaviour) {
            reader.error("unknown state behaviour \"" + name + "\"");
            continue;
        }
        for (auto& [key, value] : entry.items()) {
            if (key == "type") continue;
            FieldReader::Place member(reader, "." + key);
            readNamedField(*type, *behaviour, key, value, reader);
        }
        made.push_back(std::move(behaviour));
    }
    return made;
}

}

struct Animator::Impl {
    struct Layer {
        const GraphLayer* graph;
        std::vector<Behaviours> behaviours; // by state
        int state = -1;                     // none while inactive
        float time = 0, weight = 1;
        float easing = 0;   // seconds of `ease` that are left
        int entries = 0;    // whoever calls out checks afterwards whether the state is still the same
        bool begun = false; // events at 0 still have to come
        std::vector<BoundTrack> tracks;

        const GraphState& current() const { return graph->states[size_t(state)]; }
    };
    // What one graph needs; exchanged as a whole.
    struct Machine {
        std::shared_ptr<const std::vector<GraphLayer>> graph;
        std::vector<Layer> layers;
    };

    std::shared_ptr<Machine> machine = std::make_shared<Machine>();
    std::map<std::string, float, std::less<>> params;
    std::set<std::string, std::less<>> usedTriggers; // in this step; cleared after it unless set again
    std::set<std::string, std::less<>> unknown;      // names complained about
    std::vector<std::function<void()>> authored;     // puts back what clips have changed
    std::set<std::pair<GameObject*, Track::Kind>> remembered;

    void build(Animator& animator);
    void enterDefaults(Animator& animator);
    void enter(Animator& animator, size_t layer, int state, float time);
    template <class Call> bool tell(Animator& animator, size_t layer, const char* what, Call call);
    void pose(Animator& animator, Layer& layer);
    void step(Animator& animator, size_t layer);
    void fireEvents(Animator& animator, size_t layer, float from, float to);
    bool passes(const Transition& transition, const Layer& layer) const;
    const AnimatorParam* find(const Animator& animator, std::string_view name);
    void set(const Animator& animator, std::string_view name, float value);
    float get(std::string_view name) const {
        const auto found = params.find(name);
        return found == params.end() ? 0 : found->second;
    }
};

// ---- States -----------------------------------------------------------------------------------------------------

void Animator::Impl::build(Animator& animator) {
    for (Layer& layer : machine->layers)
        for (Behaviours& behaviours : layer.behaviours)
            for (auto& behaviour : behaviours) markDead(*behaviour);
    App::keepUntilFrameEnd(std::exchange(machine, std::make_shared<Machine>())); // one of them may be calling
    params.clear();
    const AnimatorGraph* graph = animator.graph_.get();
    if (!graph) return;
    machine->graph = AnimAccess::layers(*graph);
    for (const GraphLayer& source : *machine->graph) {
        Layer& layer = machine->layers.emplace_back(Layer{.graph = &source, .weight = source.weight});
        for (const GraphState& state : source.states)
            layer.behaviours.push_back(makeBehaviours(state.behaviours, graph->path() + ": " + state.name));
    }
}

void Animator::Impl::enterDefaults(Animator& animator) {
    if (!animator.activeAndEnabled()) return;
    const auto present = machine;
    for (size_t i = 0; i < present->layers.size() && present == machine; ++i)
        if (present->layers[i].state < 0) enter(animator, i, int(present->layers[i].graph->first), animator.headStart);
}

// False when the state is not what it was any more.
template <class Call> bool Animator::Impl::tell(Animator& animator, size_t index, const char* what, Call call) {
    const auto present = machine;
    Layer& layer = present->layers[index];
    const int before = layer.entries;
    for (auto& behaviour : layer.behaviours[size_t(layer.state)]) {
        detail::guarded(what, &animator, [&] { call(*behaviour); });
        if (machine != present || layer.entries != before || !animator.alive()) return false;
    }
    return true;
}

void Animator::Impl::enter(Animator& animator, size_t index, int state, float time) {
    const auto present = machine;
    Layer& layer = present->layers[index];
    if (layer.state >= 0 &&
        !tell(animator, index, "onExit", [&](StateBehaviour& behaviour) { behaviour.onExit(animator, int(index)); }))
        return;
    const bool before = layer.state >= 0;
    ++layer.entries;
    layer.state = state;
    layer.time = time;
    layer.begun = false;
    layer.easing = before ? layer.current().ease : 0;
    layer.tracks = bindTracks(*layer.current().clip, animator.object());
    for (const BoundTrack& track : layer.tracks)
        if (remembered.emplace(track.object.get(), track.track->kind).second)
            if (auto restore = track.restorer()) authored.push_back(std::move(restore));
    pose(animator, layer);
    tell(animator, index, "onEnter", [&](StateBehaviour& behaviour) { behaviour.onEnter(animator, int(index)); });
}

void Animator::Impl::pose(Animator& animator, Layer& layer) {
    if (layer.weight <= 0) return;
    const Clip& clip = *layer.current().clip;
    const float time =
        clip.loop && clip.length > 0 ? std::fmod(layer.time, clip.length) : std::min(layer.time, clip.length);
    const auto present = machine;
    const float left = layer.easing > 0 ? layer.easing / layer.current().ease : 0;
    const float share = 1 - left * left * (3 - 2 * left);
    const int before = layer.entries; // switching objects on and off calls them
    for (size_t i = 0; i < layer.tracks.size() && layer.entries == before; ++i) layer.tracks[i].apply(time, share);
}

bool Animator::Impl::passes(const Transition& transition, const Layer& layer) const {
    if (transition.atEnd && layer.time < layer.current().clip->length) return false;
    return std::ranges::all_of(transition.conditions,
                               [&](const Condition& condition) { return condition.holds(get(condition.param)); });
}

void Animator::Impl::step(Animator& animator, size_t index) {
    const auto present = machine;
    Layer& layer = present->layers[index];
    if (layer.state < 0) return;
    const GraphState& current = layer.current();

    const auto passing = [&](const Transition& transition) { return passes(transition, layer); };
    auto next = std::ranges::find_if(layer.graph->any, [&](const Transition& transition) {
        return transition.state != current.name && passing(transition);
    });
    bool found = next != layer.graph->any.end();
    if (!found) {
        next = std::ranges::find_if(current.to, passing);
        found = next != current.to.end();
    }
    if (found) {
        for (const Condition& condition : next->conditions) usedTriggers.insert(condition.param);
        const auto target = std::ranges::find(layer.graph->states, next->state, &GraphState::name);
        if (target != layer.graph->states.end()) enter(animator, index, int(target - layer.graph->states.begin()), 0);
    } else if (!tell(animator, index, "onUpdate",
                     [&](StateBehaviour& behaviour) { behaviour.onUpdate(animator, int(index)); })) {
        return;
    }

    if (machine != present || layer.state < 0 || !animator.alive()) return;
    const float from = layer.time;
    const float passed = Time::delta() * std::max(0.0f, animator.speed * layer.current().speed);
    layer.time += passed;
    layer.easing = std::max(0.0f, layer.easing - passed);
    if (layer.time == from) return;
    pose(animator, layer);
    fireEvents(animator, index, std::exchange(layer.begun, true) ? from : std::nextafter(from, -1.0f), layer.time);
}

// Events after `from`, up to and with `to`; both count on through the rounds of a loop.
void Animator::Impl::fireEvents(Animator& animator, size_t index, float from, float to) {
    const auto present = machine;
    const Layer& layer = present->layers[index];
    const std::shared_ptr<Clip> clip = layer.current().clip;
    if (clip->events.empty() || !animator.fireEvents) return;
    const int before = layer.entries;
    const bool loops = clip->loop && clip->length > 0;
    const int first = loops ? int(std::max(from, 0.0f) / clip->length) : 0, last = loops ? int(to / clip->length) : 0;
    for (int round = first; round <= last; ++round)
        for (const ClipEvent& event : clip->events) {
            const float at = event.at + float(round) * clip->length;
            if (at <= from || at > to) continue;
            std::vector<std::pair<Ref<Component>, const MethodInfo*>> called;
            for (auto& component : animator.object().components())
                if (const TypeInfo* type = findType(*component))
                    if (const MethodInfo* method = type->method(event.method)) called.emplace_back(*component, method);
            if (called.empty() && unknown.insert(event.method).second)
                Log::error("nothing hears the animation event \"" + event.method + "\"", &animator);
            for (auto& [component, method] : called)
                if (component)
                    detail::guarded("animation event", component.get(),
                                    [&] { method->call(*component, event.argument); });
            if (machine != present || layer.entries != before || !animator.alive()) return;
        }
}

void AnimAccess::step(Animator& animator) {
    Animator::Impl& impl = *animator.impl_;
    const auto present = impl.machine;
    impl.usedTriggers.clear();
    for (size_t i = 0; i < present->layers.size() && impl.machine == present && animator.activeAndEnabled(); ++i)
        impl.step(animator, i);
    if (impl.machine != present) return;
    for (const AnimatorParam& param : animator.params())
        if (param.kind == ParamKind::Trigger && impl.usedTriggers.contains(param.name)) impl.params.erase(param.name);
}

// ---- Parameters -------------------------------------------------------------------------------------------------

const AnimatorParam* Animator::Impl::find(const Animator& animator, std::string_view name) {
    const auto& known = animator.params();
    const auto found = std::ranges::find(known, name, &AnimatorParam::name);
    if (found != known.end()) return &*found;
    if (unknown.emplace(name).second)
        Log::warning("the animator has no parameter \"" + std::string(name) + "\"", &animator);
    return nullptr;
}

void Animator::Impl::set(const Animator& animator, std::string_view name, float value) {
    const AnimatorParam* param = find(animator, name);
    if (!param) return;
    params[param->name] = value;
    usedTriggers.erase(param->name);
}

void Animator::setTrigger(std::string_view name) { impl_->set(*this, name, 1); }
void Animator::resetTrigger(std::string_view name) { impl_->set(*this, name, 0); }
void Animator::setBool(std::string_view name, bool value) { impl_->set(*this, name, value); }
void Animator::setInt(std::string_view name, int value) { impl_->set(*this, name, float(value)); }
void Animator::setFloat(std::string_view name, float value) { impl_->set(*this, name, value); }
bool Animator::getBool(std::string_view name) const { return getFloat(name) != 0; }
int Animator::getInt(std::string_view name) const { return int(getFloat(name)); }
float Animator::getFloat(std::string_view name) const { return impl_->find(*this, name) ? impl_->get(name) : 0; }

const std::vector<AnimatorParam>& Animator::params() const {
    static const std::vector<AnimatorParam> none;
    return graph_ ? graph_->params() : none;
}

// ---- For the game -----------------------------------------------------------------------------------------------

Animator::Animator() : impl_(std::make_unique<Impl>()) {}
Animator::~Animator() = default;

void Animator::awake() {
    if (graph_) impl_->build(*this);
}

void Animator::onEnable() {
    running().add(*this);
    impl_->enterDefaults(*this);
}

void Animator::onDisable() { running().remove(*this); } // switched off alone it freezes

void Animator::onDeactivate() {
    const auto present = impl_->machine;
    for (size_t i = 0; i < present->layers.size() && impl_->machine == present; ++i) {
        Impl::Layer& layer = present->layers[i];
        if (layer.state < 0) continue;
        impl_->tell(*this, i, "onExit", [&](StateBehaviour& behaviour) { behaviour.onExit(*this, int(i)); });
        layer.state = -1;
        ++layer.entries;
    }
    for (const AnimatorParam& param : params())
        if (param.kind == ParamKind::Trigger) impl_->params.erase(param.name);
}

void Animator::setGraph(Ref<AnimatorGraph> graph) {
    graph_ = graph;
    impl_->build(*this);
    impl_->enterDefaults(*this);
}

void Animator::rebind() {
    for (auto& restore : std::exchange(impl_->authored, {})) restore();
    impl_->remembered.clear();
    setGraph(graph_);
}

bool Animator::play(std::string_view state, int layer, float atSeconds) {
    const auto present = impl_->machine;
    for (size_t i = 0; i < present->layers.size(); ++i) {
        if (layer >= 0 && size_t(layer) != i) continue;
        const auto& states = present->layers[i].graph->states;
        const auto found = std::ranges::find(states, state, &GraphState::name);
        if (found == states.end()) continue;
        if (!object().activeInHierarchy()) return false;
        const int index = int(found - states.begin());
        if (present->layers[i].state != index || atSeconds >= 0)
            impl_->enter(*this, i, index, std::max(0.0f, atSeconds));
        return true;
    }
    Log::warning("the animator has no state \"" + std::string(state) + "\"", this);
    return false;
}

Animator::State Animator::current(int layer) const {
    const auto& layers = impl_->machine->layers;
    if (layer < 0 || size_t(layer) >= layers.size() || layers[size_t(layer)].state < 0) return {};
    const Impl::Layer& at = layers[size_t(layer)];
    return {at.current().name, at.current().clip->length, at.time};
}

bool Animator::isIn(std::string_view state, int layer) const { return !state.empty() && current(layer).name == state; }

std::vector<StateBehaviour*> Animator::allBehaviours() const {
    std::vector<StateBehaviour*> all;
    for (const Impl::Layer& layer : impl_->machine->layers)
        for (const Behaviours& behaviours : layer.behaviours)
            for (auto& behaviour : behaviours) all.push_back(behaviour.get());
    return all;
}

void Animator::setLayerWeight(int layer, float weight) {
    auto& layers = impl_->machine->layers;
    if (layer >= 0 && size_t(layer) < layers.size()) layers[size_t(layer)].weight = weight;
}
float Animator::layerWeight(int layer) const {
    const auto& layers = impl_->machine->layers;
    return layer >= 0 && size_t(layer) < layers.size() ? layers[size_t(layer)].weight : 0;
}

void phases::stepAnimators() {
    running().forEach("animator", [](Animator& animator) { AnimAccess::step(animator); });
    stepParticles();
}

void phases::registerAnimTypes() {
    registerTypes<Animator, ParticleSystem>();
    Assets::registerLoader(typeid(AnimatorGraph), AnimAccess::loadGraph);
}

}
