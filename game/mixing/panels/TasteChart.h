#pragma once

#include "engine/ui/Graphic.h"

#include <array>

using namespace engine;

// Five tastes around a middle, each in its colour and as long as there is of it. A ChartMesh before it on the same
// object shows them behind it as one shape.
class TasteChart : public MeshGraphic {
  public:
    void SetValues(const std::array<float, 5>& values) { values_ = values; } // 0..3; it grows there

    static constexpr auto kFields = fields<MeshGraphic>();

  protected:
    void update() override;

  private:
    std::array<float, 5> values_{}, shown_{-1, -1, -1, -1, -1};
};
