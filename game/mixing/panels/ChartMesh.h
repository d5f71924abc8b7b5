#pragma once

#include "engine/ui/Graphic.h"

#include <array>
#include <span>

using namespace engine;

// Five values around a middle as one plain shape.
class FanChartMesh : public MeshGraphic {
  public:
    void SetValues(std::span<const float> values); // 0..3; fewer than five leave the others as they were
    void SetMaterialFloat(float value) { material().set("amount", value); } // for an effect to read
    static Vec3 direction(int value); // from the middle; of any number, going round

  protected:
    void start() override { build(); }
    void update() override {
        if (liveUpdate_) build();
    }
    virtual void build();
    void add(std::initializer_list<Vec3> triangle, std::initializer_list<float> alphas);
    float radius(int value) const; // of any number, too

  private:
    std::array<float, 5> values_{};
    // From the middle to 0, and from there to 1, 2 and 3. The shape is three units high on each side of its middle.
    std::array<float, 4> ringWidths_{0.36f, 0.88f, 0.88f, 0.88f};
    bool liveUpdate_ = false;

  public:
    static constexpr auto kFields = fields<MeshGraphic, &FanChartMesh::ringWidths_, &FanChartMesh::liveUpdate_>();
    static constexpr auto kMethods = std::tuple{method("SetMaterialFloat", &FanChartMesh::SetMaterialFloat)};
};

// The same with a soft edge, and the longer corners the sharper they are.
class ChartMesh : public FanChartMesh {
  protected:
    void build() override;

  private:
    float outlineInset_ = 0.1f, cornerExtension_ = 0.1f;

  public:
    static constexpr auto kFields = fields<FanChartMesh, &ChartMesh::outlineInset_, &ChartMesh::cornerExtension_>();
};
