#pragma once

#include "engine/core/Fields.h"

namespace engine {

// Carried for scripts that read and write them. Drawing and sound know nothing of them.
class Light : public Component {
  public:
    float intensity = 1, range = 10;
    Color color;
    static constexpr auto kFields = fields<&Light::intensity, &Light::range, &Light::color>();
};

class AudioSource : public Component {
  public:
    float pitch = 1, volume = 1;
    static constexpr auto kFields = fields<&AudioSource::pitch, &AudioSource::volume>();
};

class PostVolume : public Component {
  public:
    float weight = 1;
    static constexpr auto kFields = fields<&PostVolume::weight>();
};

}
