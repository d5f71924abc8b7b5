#pragma once

#include "engine/assets/Project.h"
#include "engine/core/Transform.h"

namespace engine {

// A shape on its object's own plane that the pointer can hit. Edges count as inside.
class Collider2D : public Component {
  public:
    int priority = 0; // higher ones are hit first
    virtual Bounds bounds() const = 0;
    Vec2 closestPoint(Vec2 world) const; // the point itself when it is inside
    bool contains(Vec2 world) const;
    Vec3 closestOnPlane(Vec3 world) const; // for a point on the object's own plane, which may be tilted
    Vec2 offset;

    static constexpr auto kFields = fields<&Collider2D::priority, &Collider2D::offset>();

  protected:
    virtual Vec2 closestLocalPoint(Vec2 local) const = 0;
};

class BoxCollider2D : public Collider2D {
  public:
    Vec2 size{1, 1};
    Bounds bounds() const override;
    static constexpr auto kFields = fields<Collider2D, &BoxCollider2D::size>();

  protected:
    Vec2 closestLocalPoint(Vec2 local) const override;
};
class CircleCollider2D : public Collider2D {
  public:
    float radius = 0.5f;
    Bounds bounds() const override;
    static constexpr auto kFields = fields<Collider2D, &CircleCollider2D::radius>();

  protected:
    Vec2 closestLocalPoint(Vec2 local) const override;
};
class PolygonCollider2D : public Collider2D { // convex
  public:
    std::vector<Vec2> points;
    Bounds bounds() const override;
    static constexpr auto kFields = fields<Collider2D, &PolygonCollider2D::points>();

  protected:
    Vec2 closestLocalPoint(Vec2 local) const override;
};

namespace Physics2D {
Collider2D* at(Vec2 world, LayerMask mask = {});
Collider2D* atScreen(Vec2 screen, LayerMask mask = {}); // along the main camera's ray, to each collider's own plane
}

}
