#include "engine/anim/Curve.h"

#include <algorithm>

namespace engine {

namespace {

using Keys = std::vector<Curve::Key>;

float secant(const Curve::Key& a, const Curve::Key& b) {
    return b.time > a.time ? (b.value - a.value) / (b.time - a.time) : 0;
}

float smoothSlope(const Keys& keys, size_t i) {
    return secant(keys[i > 0 ? i - 1 : i], keys[std::min(i + 1, keys.size() - 1)]);
}

// The key after t; t lies before the last key and not before the first.
template <class K> size_t nextKey(const std::vector<K>& keys, float t) {
    return size_t(std::ranges::upper_bound(keys, t, {}, &K::time) - keys.begin());
}

template <class K> void sortByTime(std::vector<K>& keys) { std::ranges::stable_sort(keys, {}, &K::time); }

}

float Curve::at(float t) const {
    if (keys.empty()) return 0;
    if (!(t > keys.front().time)) return keys.front().value;
    if (t >= keys.back().time) return keys.back().value;
    const size_t next = nextKey(keys, t);
    const Key &a = keys[next - 1], &b = keys[next];
    const float width = b.time - a.time;
    const float out = a.outSlope.value_or(smoothSlope(keys, next - 1)) * width;
    const float in = b.inSlope.value_or(smoothSlope(keys, next)) * width;
    return hermite(a.value, out, b.value, in, (t - a.time) / width);
}

Curve Curve::linear(float from, float to) { return {{{.time = 0, .value = from}, {.time = 1, .value = to}}}; }

void FieldCodec<Curve>::read(const Json& json, Curve& value, FieldReader& reader) {
    std::vector<std::vector<float>> keys;
    readField(json, keys, reader);
    value.keys.clear();
    for (const auto& key : keys) {
        if (key.size() != 2 && key.size() != 4)
            return reader.error("a key is [time, value] or [time, value, slope in, slope out]");
        auto& added = value.keys.emplace_back(Curve::Key{.time = key[0], .value = key[1]});
        if (key.size() == 2) continue;
        added.inSlope = key[2];
        added.outSlope = key[3];
    }
    sortByTime(value.keys);
}

Color Gradient::at(float t) const {
    if (keys.empty()) return {};
    if (!(t > keys.front().time)) return keys.front().color;
    if (t >= keys.back().time) return keys.back().color;
    const size_t next = nextKey(keys, t);
    const Key &a = keys[next - 1], &b = keys[next];
    return lerp(a.color, b.color, (t - a.time) / (b.time - a.time));
}

void FieldCodec<Gradient>::read(const Json& json, Gradient& value, FieldReader& reader) {
    value.keys.clear();
    const bool single = json.is_string() || (json.is_array() && !json.empty() && json[0].is_number());
    if (single) return readField(json, value.keys.emplace_back().color, reader);
    if (!json.is_array()) return reader.error("expected a colour or a list of [time, colour]");
    for (const Json& entry : json) {
        if (!entry.is_array() || entry.size() != 2) return reader.error("a key is [time, colour]");
        auto& key = value.keys.emplace_back();
        readField(entry[0], key.time, reader);
        readField(entry[1], key.color, reader);
    }
    sortByTime(value.keys);
}

}
