#include "engine/core/Transform.h"

#include "engine/core/Lifecycle.h"

#include <algorithm>

namespace engine {

namespace {
// A scale of 0 flattens for good; what it hides has no place to convert back to.
float divided(float value, float by) { return by == 0 ? 0 : value / by; }
// Most objects are not turned at all, and this is asked thousands of times a frame.
Vec3 turned(Quat by, Vec3 value) { return by == Quat{} ? value : by * value; }
Vec3 divided(Vec3 value, Vec3 by) { return {divided(value.x, by.x), divided(value.y, by.y), divided(value.z, by.z)}; }
}

Vec3 Transform::localPosition() const {
    refreshLocalPosition();
    return localPosition_;
}
Vec3 Transform::position() const { return parent_ ? parent_->toWorld(localPosition()) : localPosition(); }
Quat Transform::rotation() const { return parent_ ? parent_->rotation() * localRotation_ : localRotation_; }
Vec3 Transform::euler() const { return rotation().euler(); }
Vec3 Transform::localEuler() const { return localRotation_.euler(); }

Vec3 Transform::directionToWorld(Vec3 local) const {
    for (const Transform* at = this; at; at = at->parent_) local = at->localRotation_ * scaled(at->localScale_, local);
    return local;
}

Vec3 Transform::worldScale() const {
    const Quat back = rotation().inverse();
    return {(back * directionToWorld({1, 0, 0})).x, (back * directionToWorld({0, 1, 0})).y,
            (back * directionToWorld({0, 0, 1})).z};
}

Vec3 Transform::toWorld(Vec3 point) const {
    for (const Transform* at = this; at; at = at->parent_)
        point = at->localPosition() + turned(at->localRotation_, scaled(at->localScale_, point));
    return point;
}

Vec3 Transform::toLocal(Vec3 point) const {
    if (parent_) point = parent_->toLocal(point);
    return divided(localRotation_.inverse() * (point - localPosition()), localScale_);
}

void Transform::setLocalPosition(Vec3 local) {
    localPosition_ = local;
    localPositionChanged();
}
void Transform::setPosition(Vec3 world) { setLocalPosition(parent_ ? parent_->toLocal(world) : world); }
void Transform::setLocalRotation(Quat local) { localRotation_ = local; }
void Transform::setRotation(Quat world) { localRotation_ = parent_ ? parent_->rotation().inverse() * world : world; }
void Transform::setLocalEuler(Vec3 degrees) { setLocalRotation(Quat::fromEuler(degrees)); }
void Transform::setEuler(Vec3 degrees) { setRotation(Quat::fromEuler(degrees)); }
void Transform::setLocalScale(Vec3 scale) { localScale_ = scale; }
void Transform::lookAt(Vec3 target, Vec3 up) { setRotation(Quat::looking(target - position(), up)); }

void Transform::rotate(Vec3 degrees, bool world) {
    const Quat turn = Quat::fromEuler(degrees);
    // Small turns, one a frame, would otherwise add up to an object that grows.
    if (world)
        setRotation((turn * rotation()).normalized());
    else
        setLocalRotation((localRotation_ * turn).normalized());
}

void Transform::setParent(Transform* parent, bool keepWorld) {
    if (parent && parent->isUnder(*this)) throw InvalidOperation("an object cannot be placed below itself");
    const Vec3 position = this->position(), scale = worldScale();
    const Quat rotation = this->rotation();

    std::erase(siblings(), this);
    parent_ = parent;
    if (parent && &parent->object().scene() != &object().scene())
        Lifecycle::moveToScene(object(), parent->object().scene());
    siblings().push_back(this);
    Lifecycle::treeChanged();

    if (keepWorld) {
        setPosition(position);
        setRotation(rotation);
        setLocalScale(parent ? divided(scale, parent->worldScale()) : scale);
    }
    Lifecycle::refresh(object());
}

Transform* Transform::find(std::string_view childName) const {
    for (Transform* child : children_)
        if (child->object().name == childName) return child;
    return nullptr;
}

int Transform::siblingIndex() const {
    const auto& all = siblings();
    return int(std::ranges::find(all, this) - all.begin());
}

void Transform::setSiblingIndex(int index) {
    auto& all = siblings();
    std::erase(all, this);
    all.insert(all.begin() + std::clamp(index, 0, int(all.size())), this);
    Lifecycle::treeChanged();
}

bool Transform::isUnder(const Transform& ancestor) const {
    for (const Transform* at = this; at; at = at->parent_)
        if (at == &ancestor) return true;
    return false;
}

std::vector<Transform*>& Transform::siblings() const { return parent_ ? parent_->children_ : object().scene().roots_; }

}
