#pragma once

#include "engine/core/Fields.h"

namespace engine {

// Carried for scripts that read and write them. Drawing knows nothing of them.
class Light : public Component {
  public:
    float intensity = 1, range = 10;
    Color color;
    static constexpr auto kFields = fields<&Light::intensity, &Light::range, &Light::color>();
};

class PostVolume : public Component {
  public:
    float weight = 1;
    static constexpr auto kFields = fields<&PostVolume::weight>();
};

}
