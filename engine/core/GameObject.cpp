/*
 * Gives objects and components their public operations and hands the bookkeeping to Lifecycle.
 * Creation takes two steps: createAsleep links the object into its scene and tree, then wake runs
 * `awake` and, where due, `onEnable`. Switching an object or component stores a flag first, and
 * Lifecycle::refresh then compares it with what is running. Destroying only marks things dead, and
 * the memory goes later, in freeDestroyed.
 */
#include "engine/core/GameObject.h"

#include "engine/core/Lifecycle.h"
#include "engine/time/Routines.h"

namespace engine {

GameObject::GameObject() = default;

// A vector doesn't promise in which order it destroys its elements, so they are popped from the
// back. createAsleep attaches the transform first, at index 0.
GameObject::~GameObject() {
    while (!components_.empty()) components_.pop_back(); // the transform goes last
}

GameObject& GameObject::create(std::string name, Transform* parent) {
    GameObject& object =
        Lifecycle::createAsleep(std::move(name), parent ? parent->object().scene() : Scenes::active(), parent);
    Lifecycle::wake(object.transform());
    return object;
}

GameObject& GameObject::createUi(std::string name, Transform* parent) {
    GameObject& object =
        Lifecycle::createAsleep(std::move(name), parent ? parent->object().scene() : Scenes::active(), parent, true);
    Lifecycle::wake(object.transform());
    return object;
}

bool GameObject::activeInHierarchy() const {
    for (const Transform* at = transform_; at; at = at->parent())
        if (!at->object().active_) return false;
    return true;
}

void GameObject::setActive(bool active) {
    if (active_ == active) return;
    active_ = active;
    Lifecycle::refresh(*this);
}

int GameObject::childCount() const { return transform_->childCount(); }
GameObject& GameObject::child(int index) const { return transform_->child(index).object(); }
RectTransform* GameObject::rect() const { return transform_->asRect(); }

// Detached first, because moveToScene changes the scenes' root lists only for an object without a
// parent.
void GameObject::setPersistent() {
    if (transform_->parent()) transform_->setParent(nullptr, true);
    Lifecycle::moveToScene(*this, Lifecycle::persistent());
}

std::string GameObject::path() const {
    const Transform* parent = transform_->parent();
    return parent ? parent->object().path() + "/" + name : name;
}

// Attached before waking, so that `awake` can already use object() and transform().
Component& GameObject::add(std::unique_ptr<Component> component) {
    if (!alive()) throw InvalidOperation("component added to the destroyed object " + name);
    Component& added = Lifecycle::attach(*this, std::move(component));
    Lifecycle::wake(added);
    return added;
}

Component::Component() = default;
Component::~Component() = default;

// Nothing is compared here: refresh ignores an unchanged state, and before `awake` it leaves the
// flag for wake to apply.
void Component::setEnabled(bool enabled) {
    enabled_ = enabled;
    Lifecycle::refresh(*this);
}

Routines& Component::routines() {
    if (!routines_) routines_ = std::make_unique<Routines>(*this);
    return *routines_;
}

void destroy(GameObject& object, float delay) {
    if (delay > 0)
        Lifecycle::destroyLater(object, delay);
    else
        Lifecycle::destroyTree(object);
}
void destroy(Component& component) { Lifecycle::destroyComponent(component); }

// visitTree cannot be stopped early, so after the first match the walk goes on without calling
// `wanted`.
GameObject* detail::findObject(const std::function<bool(const GameObject&)>& wanted) {
    GameObject* found = nullptr;
    for (GameObject* root : allRoots())
        visitTree(*root, false, [&](const GameObject& object) {
            if (!found && wanted(object)) found = const_cast<GameObject*>(&object);
        });
    return found;
}

GameObject* findByName(std::string_view name) {
    return detail::findObject([name](const GameObject& object) { return object.name == name; });
}

}
