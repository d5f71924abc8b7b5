#pragma once

#include "engine/core/Fields.h"

namespace engine {

// Smooth through its keys, flat before the first and after the last.
struct Curve {
    struct Key {
        float time = 0, value = 0;
        std::optional<float> inSlope, outSlope; // unset: smooth
    };
    std::vector<Key> keys;
    float at(float t) const; // 0 without keys
    static Curve linear(float from = 0, float to = 1);
};
template <> struct FieldCodec<Curve> { // [[time, value], …] or [[time, value, slope in, slope out], …]
    static void read(const Json& json, Curve& value, FieldReader& reader);
};

struct Gradient {
    struct Key {
        float time = 0;
        Color color;
    };
    std::vector<Key> keys;
    Color at(float t) const; // white without keys
};
template <> struct FieldCodec<Gradient> { // one colour, or [[time, colour], …]
    static void read(const Json& json, Gradient& value, FieldReader& reader);
};

}
