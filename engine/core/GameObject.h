#pragma once

#include "engine/core/Object.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Component;
class RectTransform;
class Routines;
class Scene;
class Transform;

// A named node of a scene's tree that carries components. The scene owns it; `destroy` ends it.
class GameObject final : public Object {
  public:
    static GameObject& create(std::string name, Transform* parent = nullptr);   // in the active scene
    static GameObject& createUi(std::string name, Transform* parent = nullptr); // with a RectTransform
    ~GameObject() override;

    std::string name, tag;
    int layer = 0;

    bool activeSelf() const { return active_; }
    bool activeInHierarchy() const;
    void setActive(bool active);
    Transform& transform() const { return *transform_; }
    int childCount() const;
    GameObject& child(int index) const;
    RectTransform* rect() const; // null unless this is a UI object
    Scene& scene() const { return *scene_; }
    void setPersistent();     // survives a change of scenes
    std::string path() const; // "Inn/Slots/Slot2", for messages

    template <class T> T& add();
    Component& add(std::unique_ptr<Component> component);
    template <class T> T* get() const;                                // T: a class, one of its bases or an interface
    template <class T> T* getInChildren(bool inactive = false) const; // itself first
    template <class T> std::vector<T*> allInChildren(bool inactive = false) const;
    const std::vector<std::unique_ptr<Component>>& components() const { return components_; }

  private:
    friend class Lifecycle;
    friend class Scene;
    friend class Transform;
    GameObject();
    std::vector<std::unique_ptr<Component>> components_;
    Transform* transform_ = nullptr;
    Scene* scene_ = nullptr;
    bool active_ = true;
};

// A part of a game object with behaviour of its own. `awake` runs once when the object is complete, also on inactive
// objects; `start` once before the first update while active.
class Component : public Object {
  public:
    Component();
    ~Component() override;

    GameObject& object() const { return *object_; }
    Transform& transform() const { return object_->transform(); }
    bool enabled() const { return enabled_; }
    void setEnabled(bool enabled);
    bool activeAndEnabled() const { return enabled_ && object_->activeInHierarchy(); }
    template <class T> T* get() const { return object_->get<T>(); }
    Routines& routines();

  protected:
    virtual void awake() {}
    virtual void onEnable() {}
    virtual void start() {}
    virtual void fixedUpdate() {}
    virtual void update() {}
    virtual void lateUpdate() {}
    virtual void onDisable() {}
    virtual void onDeactivate() {} // its object has been switched off, whether or not the part itself was on
    virtual void onDestroy() {}

  private:
    friend class GameObject;
    friend class Lifecycle;
    GameObject* object_ = nullptr;
    bool enabled_ = true, awake_ = false, running_ = false, started_ = false;
    std::unique_ptr<Routines> routines_;
};

void destroy(GameObject& object, float delay = 0);
void destroy(Component& component);

GameObject* findByName(std::string_view name);    // active objects only
template <class T> std::vector<T*> findObjects(); // active objects only, all scenes

namespace detail {
// Visits the object, then its children depth-first.
template <class F> void visitTree(const GameObject& object, bool inactive, F&& visit) {
    if (!object.alive() || (!inactive && !object.activeInHierarchy())) return;
    visit(object);
    for (int i = 0; i < object.childCount(); ++i) visitTree(object.child(i), inactive, visit);
}
// The first active object, all scenes, that is wanted; null when none is.
GameObject* findObject(const std::function<bool(const GameObject&)>& wanted);
const std::vector<GameObject*>& allRoots(); // of every scene, scenes in the order they were loaded
}

template <class T> T& GameObject::add() { return static_cast<T&>(add(std::make_unique<T>())); }

template <class T> T* GameObject::get() const {
    for (auto& component : components_)
        if (auto* found = dynamic_cast<T*>(component.get()); found && component->alive()) return found;
    return nullptr;
}

template <class T> std::vector<T*> GameObject::allInChildren(bool inactive) const {
    std::vector<T*> found;
    detail::visitTree(*this, inactive, [&](const GameObject& object) {
        for (auto& component : object.components())
            if (auto* match = dynamic_cast<T*>(component.get()); match && component->alive()) found.push_back(match);
    });
    return found;
}

template <class T> T* GameObject::getInChildren(bool inactive) const {
    auto found = allInChildren<T>(inactive);
    return found.empty() ? nullptr : found.front();
}

template <class T> std::vector<T*> findObjects() {
    std::vector<T*> found;
    for (GameObject* root : detail::allRoots()) {
        auto below = root->allInChildren<T>();
        found.insert(found.end(), below.begin(), below.end());
    }
    return found;
}

}
