#pragma once

#include "engine/core/Fields.h"
#include "engine/core/Scene.h"
#include "engine/di/Container.h"

#include <memory>
#include <typeinfo>
#include <vector>

using namespace engine;

class FrameworkBehaviour;
class PresenterBase;

// A node of the game's tree of states, as services and operations see it.
class IInstaller {
  public:
    virtual ~IInstaller() = default;
    virtual engine::Container& Container() const = 0;
    virtual IInstaller* Parent() const = 0;
    virtual IInstaller* CurrentState() const = 0; // the child state that is entered now
    virtual std::vector<IInstaller*> Children() const = 0;
    virtual Ref<Scene> HomeScene() const = 0;       // the scene that was active when the state was entered
    virtual void SetParent(IInstaller* parent) = 0; // another one that lives, or none; its services stay as they are
    virtual void Dispose() = 0;
    virtual void CancelOperations() = 0; // whatever rules run or leave for later, here and in the states below
    virtual void AddPresenter(PresenterBase& presenter) = 0; // from a state that is left: sets itself up anew

    template <class TState> TState& ChangeState() { // leaves the current state first
        return static_cast<TState&>(changeState(create<TState>));
    }
    template <class TState> TState& CreateChild() { return static_cast<TState&>(createChild(create<TState>)); }

    template <class T> T& Resolve() const { return Container().template resolve<T>(); }
    template <class T> std::unique_ptr<T> Instantiate() const { return Container().template make<T>(); }
    void Inject(Component& component) const { Container().inject(component); }
    // Below a parent, or at a place of the world:  InstantiatePrefab(cup, position, rotation, &shelf);
    template <class... Where> GameObject& InstantiatePrefab(const Prefab& prefab, Where... where) const {
        return *Container().instantiate(prefab, where...);
    }

  protected:
    using Create = std::shared_ptr<IInstaller> (*)(engine::Container&);
    virtual IInstaller& changeState(Create create) = 0;
    virtual IInstaller& createChild(Create create) = 0;

  private:
    template <class TState> static std::shared_ptr<IInstaller> create(engine::Container& container) {
        return container.make<TState>();
    }
};

// The same node for whoever makes views while the game runs.
class IViewBinder {
  public:
    virtual ~IViewBinder() = default;
    virtual bool CanBind(const FrameworkBehaviour& view) const = 0; // its own pairs only, by exact type
    virtual void Bind(FrameworkBehaviour& view) = 0;                // gives the view its presenter
    virtual void BindHierarchy(GameObject& object) = 0; // every view below that has a pair here, as in a scene
    virtual GameObject& InstantiateBound(const Prefab& prefab, Transform* parent = nullptr) = 0;

    // The view asked for needs a pair; others in its tree may do without.
    template <class TView> TView& InstantiateView(const Prefab& prefab, Transform* parent = nullptr) {
        return presented<TView>(InstantiateBound(prefab, parent));
    }
    template <class TView> TView& CreateView(Transform* parent = nullptr) {
        GameObject& object = GameObject::create(std::string(simpleName<TView>()), parent);
        object.add<TView>();
        BindHierarchy(object);
        return presented<TView>(object);
    }
    template <class TView> void DestroySingle() { // nothing when there is none
        const auto found = findObjects<TView>();
        if (found.size() > 1) throw InvalidOperation("there is more than one " + std::string(simpleName<TView>()));
        if (!found.empty()) found.front()->DestroyGameObject();
    }

  private:
    template <class TView> static TView& presented(GameObject& object) {
        auto* view = object.get<TView>();
        if (view && view->HasPresenter()) return *view;
        destroy(object);
        throw InvalidOperation(object.name + (view ? " gets no presenter for its " : " is no ") +
                               std::string(simpleName<TView>()));
    }
};
