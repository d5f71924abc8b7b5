#pragma once

#include "engine/core/Fields.h"
#include "engine/core/Transform.h"

#include <optional>
#include <vector>

namespace engine {

// A convex body around its object's origin that rays hit. Bodies pass through it.
class Collider3D : public Component {
  public:
    bool trigger = false;                            // tells the handlers on its object which bodies come in
    virtual Vec3 closestPoint(Vec3 world) const = 0; // the point itself when it is inside
    Vec3 centre() const { return transform().position(); }
    static constexpr auto kFields = fields<&Collider3D::trigger>();
};

class SphereCollider : public Collider3D {
  public:
    float radius = 0.5f;
    Vec3 closestPoint(Vec3 world) const override;
    static constexpr auto kFields = fields<Collider3D, &SphereCollider::radius>();
};

class BoxCollider : public Collider3D {
  public:
    Vec3 size{1, 1, 1};
    Vec3 closestPoint(Vec3 world) const override;
    static constexpr auto kFields = fields<Collider3D, &BoxCollider::size>();
};

struct TriggerHandler {
    virtual ~TriggerHandler() = default;
    virtual void onTriggerEnter(Collider3D& other) = 0;
};

// Moves its object by velocity and gravity, in fixed steps.
class Rigidbody : public Component {
  public:
    Vec3 velocity;
    bool useGravity = true, freezeRotation = false;
    float mass = 1;
    void addForce(Vec3 force) { force_ += force; } // acts for one step
    static constexpr auto kFields =
        fields<&Rigidbody::velocity, &Rigidbody::useGravity, &Rigidbody::freezeRotation, &Rigidbody::mass>();

  protected:
    void fixedUpdate() override;

  private:
    void enterTriggers();
    Vec3 force_;
    std::vector<Ref<Collider3D>> inside_; // triggers it has told already
};

namespace Physics3D {

struct Hit {
    Vec3 point, normal;
    float distance = 0;
    Ref<Collider3D> collider;
};

constexpr Vec3 gravity{0, -9.81f, 0};
constexpr int kSeen = -5; // every layer but the third, which rays ignore

// The nearest collider on the way; none that the start lies within.
std::optional<Hit> raycast(Ray ray, float maxDistance, int mask = kSeen);
std::optional<Hit> sphereCast(Vec3 from, float radius, Vec3 direction, float distance, int mask = kSeen);

}

}
