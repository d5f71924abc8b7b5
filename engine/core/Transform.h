#pragma once

#include "engine/core/GameObject.h"
#include "engine/core/Math.h"

namespace engine {

// Place in the tree and in space: x right, y up, z away from the viewer.
class Transform : public Component {
  public:
    Vec3 position() const;
    Vec3 localPosition() const;
    Vec3 euler() const;
    Vec3 localEuler() const;
    Vec3 localScale() const { return localScale_; }
    Vec3 worldScale() const;
    Quat rotation() const;
    Quat localRotation() const { return localRotation_; }
    void setPosition(Vec3 world);
    void setLocalPosition(Vec3 local);
    void setEuler(Vec3 degrees);
    void setLocalEuler(Vec3 degrees);
    void setLocalScale(Vec3 scale);
    void setRotation(Quat world);
    void setLocalRotation(Quat local);
    void lookAt(Vec3 target, Vec3 up = {0, 1, 0});
    void rotate(Vec3 degrees, bool world = false);
    Vec3 toWorld(Vec3 localPoint) const;
    Vec3 toLocal(Vec3 worldPoint) const;

    Transform* parent() const { return parent_; }
    void setParent(Transform* parent, bool keepWorld); // becomes the last child
    int childCount() const { return int(children_.size()); }
    Transform& child(int index) const { return *children_.at(size_t(index)); }
    Transform* find(std::string_view childName) const;
    int siblingIndex() const;
    void setSiblingIndex(int index);
    void setAsFirstSibling() { setSiblingIndex(0); }
    void setAsLastSibling() { setSiblingIndex(1 << 30); }
    bool isUnder(const Transform& ancestor) const; // or the same
    virtual RectTransform* asRect() { return nullptr; }

  protected:
    // A UI object's local position follows from its anchors: it is brought up to date before every reading and
    // taken over after every writing.
    virtual void refreshLocalPosition() const {}
    virtual void localPositionChanged() {}
    mutable Vec3 localPosition_;

  private:
    friend class GameObject;
    friend class Lifecycle;
    friend class Scene;
    std::vector<Transform*>& siblings() const;
    Vec3 directionToWorld(Vec3 local) const;
    Transform* parent_ = nullptr;
    std::vector<Transform*> children_;
    Quat localRotation_;
    Vec3 localScale_{1, 1, 1};
};

}
