#include "engine/anim/Graph.h"

#include "engine/core/Log.h"

#include <algorithm>

namespace engine {

namespace {

constexpr std::array<std::string_view, 4> kParamKinds{"trigger", "bool", "int", "float"};

struct KindName {
    std::string_view name;
    Track::Kind kind;
    size_t numbers; // 0: none
};
constexpr KindName kTrackKinds[] = {
    {"localPosition", Track::Kind::Position, 3},
    {"localEuler", Track::Kind::Euler, 3},
    {"localScale", Track::Kind::Scale, 3},
    {"active", Track::Kind::Active, 0},
    {"sprite", Track::Kind::Sprite, 0},
    {"color", Track::Kind::Color, 4},
    {"alpha", Track::Kind::Alpha, 1},
    {"CanvasGroup.alpha", Track::Kind::GroupAlpha, 1},
};

template <class Read> void eachOf(const Json& list, FieldReader& reader, Read read) {
    if (!list.is_array()) return reader.error("expected a list");
    for (size_t i = 0; i < list.size(); ++i) {
        FieldReader::Place place(reader, "[" + std::to_string(i) + "]");
        read(list[i]);
    }
}

// Calls `read` for every member; it answers false to those it does not know.
template <class Read> void eachMember(const Json& object, FieldReader& reader, Read read) {
    if (!object.is_object()) return reader.error("expected an object");
    for (auto& [key, value] : object.items()) {
        FieldReader::Place place(reader, "." + key);
        if (!read(key, value)) reader.error("unknown field");
    }
}

template <class T> bool take(const Json& value, T& into, FieldReader& reader) {
    readField(value, into, reader);
    return true;
}

// ---- Clips ----------------------------------------------------------------------------------------------------------

void readValue(const Track& track, Track::Key& key, FieldReader& reader) {
    switch (track.kind) {
    case Track::Kind::Position:
    case Track::Kind::Euler:
    case Track::Kind::Scale: {
        Vec3 value{0, 0, track.kind == Track::Kind::Scale ? 1.0f : 0.0f};
        readField(key.value, value, reader);
        key.numbers = {value.x, value.y, value.z};
        break;
    }
    case Track::Kind::Color: {
        Color value;
        readField(key.value, value, reader);
        key.numbers = {value.r, value.g, value.b, value.a};
        break;
    }
    case Track::Kind::Active: {
        bool active = true;
        if (key.value.is_number())
            active = key.value != 0;
        else
            readField(key.value, active, reader);
        key.numbers[0] = active;
        break;
    }
    case Track::Kind::Sprite:
        readField(key.value, key.sprite, reader);
        break;
    case Track::Kind::Alpha:
    case Track::Kind::GroupAlpha:
        readField(key.value, key.numbers[0], reader);
        break;
    case Track::Kind::Field:
        if (key.value.is_number()) key.numbers[0] = key.value.get<float>();
        break;
    }
}

void readTarget(const std::string& key, Track& track, FieldReader& reader) {
    const auto known = std::ranges::find(kTrackKinds, key, &KindName::name);
    if (known != std::end(kTrackKinds)) {
        track.kind = known->kind;
        track.numeric = known->numbers > 0;
        return;
    }
    const size_t dot = key.find('.');
    if (dot == std::string::npos) return reader.error("nothing is called \"" + key + "\"");
    track.component = key.substr(0, dot);
    track.field = key.substr(dot + 1);
    const TypeInfo* type = findType(track.component);
    if (!type || !type->field(track.field)) reader.error("no component has \"" + key + "\"");
}

Track readTrack(const Json& json, FieldReader& reader) {
    Track track;
    Json keys = Json::array();
    eachMember(json, reader, [&](const std::string& key, const Json& value) {
        if (key == "path") return take(value, track.path, reader);
        if (key == "keys")
            keys = value;
        else if (key == "key" && value.is_string())
            readTarget(value.get<std::string>(), track, reader);
        else
            return false;
        return true;
    });
    eachOf(keys, reader, [&](const Json& entry) {
        if (!entry.is_array() || entry.size() != 2 || !entry[0].is_number())
            return reader.error("a key is [time, value]");
        Track::Key key{.time = entry[0].get<float>(), .value = entry[1]};
        readValue(track, key, reader);
        track.keys.push_back(std::move(key));
    });
    std::ranges::stable_sort(track.keys, {}, &Track::Key::time);
    if (track.kind == Track::Kind::Field)
        track.numeric = std::ranges::all_of(track.keys, [](auto& key) { return key.value.is_number(); });
    return track;
}

ClipEvent readEvent(const Json& json, FieldReader& reader) {
    ClipEvent event;
    eachMember(json, reader, [&](const std::string& key, const Json& value) {
        if (key == "at") return take(value, event.at, reader);
        if (key == "method") return take(value, event.method, reader);
        if (key != "arg") return false;
        event.argument = value;
        return true;
    });
    return event;
}

std::shared_ptr<Clip> readClip(const std::string& path) {
    auto clip = std::make_shared<Clip>();
    const auto file = Assets::get<JsonFile>(path);
    if (!file) return clip;
    FieldReader reader(path);
    eachMember(file->json, reader, [&](const std::string& key, const Json& value) {
        if (key == "length") return take(value, clip->length, reader);
        if (key == "loop") return take(value, clip->loop, reader);
        if (key == "tracks")
            eachOf(value, reader, [&](const Json& track) { clip->tracks.push_back(readTrack(track, reader)); });
        else if (key == "events")
            eachOf(value, reader, [&](const Json& event) { clip->events.push_back(readEvent(event, reader)); });
        else
            return false;
        return true;
    });
    std::ranges::stable_sort(clip->events, {}, &ClipEvent::at);
    if (clip->length <= 0 && !clip->tracks.empty())
        for (const Track& track : clip->tracks)
            if (!track.keys.empty()) clip->length = std::max(clip->length, track.keys.back().time);
    for (Track& track : clip->tracks)
        track.loop = clip->loop && track.keys.size() > 2 && track.keys.front().numbers == track.keys.back().numbers;
    return clip;
}

// ---- States -----------------------------------------------------------------------------------------------------

Condition readCondition(const std::string& param, const Json& json, FieldReader& reader) {
    Condition condition{.param = param};
    if (json.is_boolean())
        condition.equals = json.get<bool>();
    else if (json.is_number())
        condition.equals = json.get<float>();
    else
        eachMember(json, reader, [&](const std::string& key, const Json& value) {
            if (key == "above") return take(value, condition.above, reader);
            return key == "below" && take(value, condition.below, reader);
        });
    return condition;
}

std::vector<Transition> readTransitions(const Json& json, const std::vector<AnimatorParam>& params,
                                        FieldReader& reader) {
    std::vector<Transition> transitions;
    eachOf(json, reader, [&](const Json& entry) {
        Transition& transition = transitions.emplace_back();
        eachMember(entry, reader, [&](const std::string& key, const Json& value) {
            if (key == "state") return take(value, transition.state, reader);
            if (key == "atEnd") return take(value, transition.atEnd, reader);
            if (key != "if") return false;
            eachMember(value, reader, [&](const std::string& param, const Json& wanted) {
                transition.conditions.push_back(readCondition(param, wanted, reader));
                return std::ranges::find(params, param, &AnimatorParam::name) != params.end();
            });
            return true;
        });
        if (transition.conditions.empty() && !transition.atEnd) reader.error("the transition has no condition");
    });
    return transitions;
}

GraphState readState(std::string name, const Json& json, const std::vector<AnimatorParam>& params,
                     FieldReader& reader) {
    GraphState state{.name = std::move(name), .behaviours = Json::array()};
    std::optional<float> length;
    std::optional<bool> loop;
    eachMember(json, reader, [&](const std::string& key, const Json& value) {
        if (key == "length") return take(value, length, reader);
        if (key == "loop") return take(value, loop, reader);
        if (key == "speed") return take(value, state.speed, reader);
        if (key == "ease") return take(value, state.ease, reader);
        if (key == "clip" && value.is_string())
            state.clip = readClip(value.get<std::string>());
        else if (key == "to")
            state.to = readTransitions(value, params, reader);
        else if (key == "behaviours")
            state.behaviours = value;
        else
            return false;
        return true;
    });
    if (!state.clip) state.clip = std::make_shared<Clip>();
    if (length) state.clip->length = *length;
    if (loop) state.clip->loop = *loop;
    return state;
}

void checkTargets(const GraphLayer& layer, FieldReader& reader) {
    auto check = [&](const std::vector<Transition>& transitions) {
        for (const Transition& transition : transitions)
            if (std::ranges::find(layer.states, transition.state, &GraphState::name) == layer.states.end())
                reader.error("no state \"" + transition.state + "\" to go to");
    };
    check(layer.any);
    for (const GraphState& state : layer.states) check(state.to);
}

}

// A graph may name another, which has none itself, as its "base", add parameters and layers to it, and say what is
// different about its "states".
static Json withBase(const Json& own, FieldReader& reader) {
    const auto base = own.find("base");
    if (base == own.end()) return own;
    const auto file = Assets::get<JsonFile>(base->is_string() ? base->get<std::string>() : "");
    if (!file) return own; // the engine has said why
    Json whole = file->json;
    if (const auto params = own.find("params"); params != own.end()) whole["params"].update(*params);
    if (const auto layers = own.find("layers"); layers != own.end())
        for (const Json& layer : *layers) whole["layers"].push_back(layer);
    if (const auto states = own.find("states"); states != own.end())
        for (auto& [name, difference] : states->items()) {
            auto& all = whole["layers"];
            const auto layer = std::ranges::find_if(all, [&](Json& one) { return one["states"].contains(name); });
            if (layer == all.end())
                reader.error("the base has no state \"" + name + "\"");
            else
                (*layer)["states"][name].update(difference);
        }
    return whole;
}

bool Condition::holds(float value) const {
    return (!equals || value == *equals) && (!above || value > *above) && (!below || value < *below);
}

AnimatorGraph::~AnimatorGraph() = default;

std::unique_ptr<Asset> AnimAccess::loadGraph(const std::string& path) {
    const auto file = Assets::get<JsonFile>(path);
    if (!file) return nullptr;
    auto graph = std::make_unique<AnimatorGraph>();
    graph->layers_ = std::make_shared<AnimatorGraph::Layers>();
    FieldReader reader(path);

    const Json json = withBase(file->json, reader);
    if (auto params = json.find("params"); params != json.end()) {
        FieldReader::Place place(reader, ".params");
        eachMember(*params, reader, [&](const std::string& name, const Json& value) {
            const auto kind = std::ranges::find(kParamKinds, value.is_string() ? value.get<std::string>() : "");
            if (kind == kParamKinds.end())
                reader.error("expected trigger, bool, int or float");
            else
                graph->params_.push_back({name, ParamKind(kind - kParamKinds.begin())});
            return true;
        });
    }

    auto readLayer = [&](const Json& json) {
        auto& layer = graph->layers_->all.emplace_back();
        std::string first;
        eachMember(json, reader, [&](const std::string& key, const Json& value) {
            if (key == "default") return take(value, first, reader);
            if (key == "weight") return take(value, layer.weight, reader);
            if (key == "any")
                layer.any = readTransitions(value, graph->params_, reader);
            else if (key != "states")
                return false;
            else
                eachMember(value, reader, [&](const std::string& name, const Json& state) {
                    layer.states.push_back(readState(name, state, graph->params_, reader));
                    return true;
                });
            return true;
        });
        const auto found = std::ranges::find(layer.states, first, &GraphState::name);
        if (found != layer.states.end())
            layer.first = size_t(found - layer.states.begin());
        else if (!first.empty())
            reader.error("no state \"" + first + "\" to begin with");
        checkTargets(layer, reader);
        if (!layer.states.empty()) return;
        reader.error("a layer needs states");
        graph->layers_->all.pop_back();
    };
    eachMember(json, reader, [&](const std::string& key, const Json& value) {
        if (key == "layers") eachOf(value, reader, readLayer);
        return key == "layers" || key == "params";
    });
    return graph;
}

}
