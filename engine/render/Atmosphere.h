#pragma once

#include "engine/core/Fields.h"

namespace engine {

// Carried for scripts that read and write them. Drawing and sound know nothing of them.
class Light : public Component {
  public:
    float intensity = 1, range = 10;
    Color color;
    static constexpr auto kFields =
        fieldsOf(field("intensity", &Light::intensity), field("range", &Light::range), field("color", &Light::color));
};

class AudioSource : public Component {
  public:
    float pitch = 1, volume = 1;
    static constexpr auto kFields =
        fieldsOf(field("pitch", &AudioSource::pitch), field("volume", &AudioSource::volume));
};

class PostVolume : public Component {
  public:
    float weight = 1;
    static constexpr auto kFields = fieldsOf(field("weight", &PostVolume::weight));
};

}
