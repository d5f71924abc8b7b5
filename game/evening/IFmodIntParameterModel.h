#pragma once

#include "engine/time/Stream.h"

using namespace engine;

// How many evenings are over. The music can follow it.
class IFmodIntParameterModel {
  public:
    virtual ~IFmodIntParameterModel() = default;
    virtual Property<int32_t>& Value() = 0; // set directly, the music hears of it with the next call below
    virtual void Increment() = 0;
    virtual void Set(int32_t value) = 0;
};
