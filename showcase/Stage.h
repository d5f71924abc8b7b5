#pragma once

#include "engine/render/Renderer.h"

// The ground that every scene stands on: lit boards that fade into dusk, and the sky above them.
class Stage : public engine::MeshRenderer {
  public:
    static constexpr auto kFields = engine::fields<engine::MeshRenderer>();

  protected:
    void awake() override;
};
