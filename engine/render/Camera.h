#pragma once

#include "engine/core/Fields.h"
#include "engine/core/Transform.h"

namespace engine {

// The screen is black outside every camera's viewport.
class Camera : public Component {
  public:
    static Camera* main(); // the first enabled one tagged "MainCamera"; may be null

    bool orthographic = true;
    float orthographicSize = 5.4f; // half the height, in world units
    float fieldOfView = 60;        // of the height, in degrees
    Rect viewport{0, 0, 1, 1};
    Color background{0, 0, 0, 1};
    Vec2 shake; // shifts what is seen; the camera itself stays where it stands

    Rect pixelRect() const;
    Vec3 worldToScreen(Vec3 world) const; // logical pixels; z is the distance along the view
    Vec3 screenToWorld(Vec3 screen) const;
    Vec3 screenToPlane(Vec2 screen, float z = 0) const; // where the ray through that pixel meets the plane
    Ray ray(Vec2 screen) const;

    static constexpr auto kFields = fields<&Camera::orthographic, &Camera::orthographicSize, &Camera::fieldOfView,
                                           &Camera::viewport, &Camera::background>();

  protected:
    void onEnable() override;
    void onDisable() override;
};

}
