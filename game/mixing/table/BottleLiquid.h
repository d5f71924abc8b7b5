#pragma once

#include "engine/render/Renderer.h"

using namespace engine;

// What is in a bottle: as much however it is held, below a surface that stays level and swings a little behind the
// hand.
class BottleLiquid : public MeshRenderer {
  public:
    Color Colour;

  protected:
    void awake() override;
    void update() override;

  private:
    using Shape = std::vector<Vec3>;
    std::vector<Shape> below(Vec3 up, float height) const; // the parts of the inside that lie below such a surface
    void swing(float seconds);
    void buildMesh(Vec3 up);

    std::vector<Vec2> outline_; // half the inside's width and the height it has there, from the bottom up
    float surface_ = 0;         // its height while the bottle stands

    float amount_ = 0; // area below the surface
    float swing_ = 0, swingSpeed_ = 0, lastX_ = 0, lastSpeed_ = 0;
    std::optional<float> shownAngle_;

  public:
    static constexpr auto kFields = fields<MeshRenderer, &BottleLiquid::outline_, &BottleLiquid::surface_>();
};
