#include "engine/render/Camera.h"

#include "engine/render/RenderAccess.h"
#include "engine/render/WorldPainter.h"
#include "engine/system/Screen.h"

namespace engine {

std::vector<Camera*>& RenderAccess::cameras() {
    static std::vector<Camera*> cameras;
    return cameras;
}

void Camera::onEnable() { RenderAccess::cameras().push_back(this); }
void Camera::onDisable() { std::erase(RenderAccess::cameras(), this); }

Camera* Camera::main() {
    for (Camera* camera : RenderAccess::cameras())
        if (camera->alive() && camera->object().tag == "MainCamera") return camera;
    return nullptr;
}

Rect Camera::pixelRect() const {
    const Vec2 screen = Screen::size();
    return {viewport.x * screen.x, viewport.y * screen.y, viewport.width * screen.x, viewport.height * screen.y};
}

Vec3 Camera::worldToScreen(Vec3 world) const { return Lens(*this).toScreen(world); }
Vec3 Camera::screenToWorld(Vec3 screen) const { return Lens(*this).toWorld(screen); }

Ray Camera::ray(Vec2 screen) const {
    const Lens lens(*this);
    const Vec3 near = lens.toWorld({screen, 0}), far = lens.toWorld({screen, 1});
    return {near, (far - near).normalized()};
}

Vec3 Camera::screenToPlane(Vec2 screen, float z) const {
    const auto [origin, direction] = ray(screen);
    if (std::abs(direction.z) < 1e-6f) return {origin.xy(), z}; // looks along the plane
    return {(origin + direction * ((z - origin.z) / direction.z)).xy(), z};
}

Lens::Lens(const Camera& camera)
    : position_(camera.transform().position() + camera.shake), rotation_(camera.transform().rotation()),
      inverse_(rotation_.inverse()), flat_(camera.orthographic) {
    const Rect area = camera.pixelRect();
    centre_ = area.center();
    const float half = flat_ ? camera.orthographicSize : std::tan(camera.fieldOfView / 2 / kDegrees);
    pixels_ = area.height / 2 / std::max(half, 1e-6f);
}

Vec3 Lens::toScreen(Vec3 world) const {
    const Vec3 seen = inverse_ * (world - position_);
    const float distance = std::copysign(std::max(std::abs(seen.z), 1e-6f), seen.z);
    return {centre_ + seen.xy() * (flat_ ? pixels_ : pixels_ / distance), seen.z};
}

Vec3 Lens::toWorld(Vec3 screen) const {
    const Vec2 seen = (screen.xy() - centre_) * ((flat_ ? 1 : screen.z) / pixels_);
    return position_ + rotation_ * Vec3{seen, screen.z};
}

}
