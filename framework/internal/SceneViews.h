#pragma once

#include "framework/FrameworkBehaviour.h"
#include "framework/IInstaller.h"
#include "framework/OneShotOperation.h"
#include "framework/SharedValue.h"

#include <string>

// An object that carries it is left alone when a scene is bound or injected.
class SkipSceneInjection : public Component {};

// A view that carries it is bound by BindGlobalViewsOperation, in whatever scene it is.
class GlobalViewMarker : public Component {};

// Binds those views that have a pair in this node; the others are left for another node. One that fails is logged and
// keeps nobody else from being bound.
void bindEach(const std::vector<FrameworkBehaviour*>& views, const IViewBinder& binder,
              const std::function<void(FrameworkBehaviour&)>& bind);

// Gives the views of the active scene their presenters, inactive ones too.
class BindSceneViewsOperation : public Operation<> {
  public:
    explicit BindSceneViewsOperation(IViewBinder& binder) : binder_(binder) {}

  protected:
    void OnExecute() override;

  private:
    IViewBinder& binder_;
};

class BindGlobalViewsOperation : public Operation<> {
  public:
    explicit BindGlobalViewsOperation(IViewBinder& binder) : binder_(binder) {}

  protected:
    void OnExecute() override;

  private:
    IViewBinder& binder_;
};

// Gives every active component of the active scene its services.
class InjectSceneStep : public Operation<> {
  public:
    explicit InjectSceneStep(IInstaller& installer) : installer_(installer) {}

  protected:
    void OnExecute() override;

  private:
    IInstaller& installer_;
};

// The place of views that are made at run time. Its scene owns it: share a reference to it.
class ViewRoot : public Component {
  public:
    void AddChild(GameObject& object);
    void DestroyChild(GameObject& object);
};

class LoadViewRootOperation : public Operation<> {
  public:
    explicit LoadViewRootOperation(SharedValue<Ref<ViewRoot>>& root) : root_(root) {}

  protected:
    void OnExecute() override;

  private:
    SharedValue<Ref<ViewRoot>>& root_;
};

// Both make the view of a prefab file.
class SpawnViewOperation : public Operation<std::string> {
  public:
    explicit SpawnViewOperation(IViewBinder& binder) : binder_(binder) {}

  protected:
    void OnExecute(std::string path) override;

  private:
    IViewBinder& binder_;
};

class SpawnViewUnderRootOperation : public Operation<std::string> {
  public:
    SpawnViewUnderRootOperation(IViewBinder& binder, SharedValue<Ref<ViewRoot>>& root) : binder_(binder), root_(root) {}

  protected:
    void OnExecute(std::string path) override;

  private:
    IViewBinder& binder_;
    SharedValue<Ref<ViewRoot>>& root_;
};

// The first of its kind on the component's object or below it.
template <class T> T& GetRequiredComponentInChildren(const Component& component) {
    if (T* found = component.object().template getInChildren<T>()) return *found;
    throw InvalidOperation(component.object().path() + " holds no " + std::string(simpleName<T>()));
}

void DestroyAllChildren(Transform& transform);
// Views nobody presents: dead buttons. For tests over all scenes, once a scene's state has been entered.
std::vector<FrameworkBehaviour*> FindUnboundViews(const Scene& scene);
