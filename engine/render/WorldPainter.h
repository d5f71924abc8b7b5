#pragma once

#include "engine/render/Camera.h"
#include "engine/render/Painter.h"
#include "engine/render/Renderer.h"

namespace engine {

// A camera's numbers, worked out once for many points.
class Lens {
  public:
    explicit Lens(const Camera& camera);
    Vec3 toScreen(Vec3 world) const; // logical pixels; z is the distance along the view
    Vec3 toWorld(Vec3 screen) const;
    Quat rotation() const { return rotation_; }
    bool flat() const { return flat_; }
    bool sees(float distance) const { return flat_ || distance > 0.05f; }

  private:
    Vec3 position_;
    Quat rotation_, inverse_;
    Vec2 centre_;
    float pixels_; // for one unit; at a distance of 1 when it is not flat
    bool flat_;
};

// What a camera's renderers draw with, in world units.
class WorldPainter {
  public:
    WorldPainter(Painter& painter, const Camera& camera) : painter_(painter), lens_(camera) {}

    // Corners: bottom left, top left, top right, bottom right of the sprite.
    void quad(const std::array<Vec3, 4>& corners, Ref<Sprite> sprite, Color color, const Material* material, bool glow);
    void mesh(const Mesh& mesh, const Transform& place, const Material* material, bool glow);
    const Lens& lens() const { return lens_; }

  private:
    Painter& painter_;
    Lens lens_;
};

}
