#pragma once

#include "engine/core/Scene.h"
#include "framework/FrameworkBehaviour.h"
#include "framework/IInstaller.h"
#include "framework/ITransitionBuilder.h"
#include "framework/LogOperation.h"
#include "framework/Presenter.h"
#include "framework/SharedValue.h"
#include "framework/WaitOperation.h"
#include "framework/internal/SceneViews.h"

#include <typeindex>
#include <unordered_map>

class TransitionRules;

namespace sig {
// One of each for every node: a rule on them hears its own node only.
struct InstallerInitializedSignal : EventSignal {};
struct InstallerDisposedSignal : EventSignal {};
}

template <class TPresenter, class TView> struct Pair {};

// A state of the game: what it binds, which presenter serves which view, and its rules.
//   void OutcomeInstaller::InstallBindings() {
//       BindPresenters<Pair<FlagScreenPresenter, FlagScreenView>,
//                      Pair<FocusGroupPresenter, FocusGroupView>>();
//       On<sig::InstallerInitializedSignal>().Then<LogOperation>("screen 5").Then<BindSceneViewsOperation>();
//   }
class InstallerBase : public IInstaller, public IViewBinder, public std::enable_shared_from_this<InstallerBase> {
  public:
    InstallerBase();
    ~InstallerBase() override;
    void Initialize(std::shared_ptr<engine::Container> container);

    engine::Container& Container() const final { return *container_; }
    IInstaller* Parent() const final { return parent_; }
    IInstaller* CurrentState() const final { return current_.get(); }
    std::vector<IInstaller*> Children() const final;
    Ref<Scene> HomeScene() const final { return homeScene_; }
    bool IsDisposed() const { return isDisposed_; }

    void SetParent(IInstaller* parent) final;
    void Dispose() final;
    void CancelOperations() final;
    void AddPresenter(PresenterBase& presenter) final;
    bool RemovePresenter(PresenterBase& presenter);
    std::vector<PresenterBase*> Presenters() const;
    void CheckPresenters() const; // makes one of each: throws when a service is missing

    bool CanBind(const FrameworkBehaviour& view) const final;
    void Bind(FrameworkBehaviour& view) final;
    void BindHierarchy(GameObject& object) final;
    GameObject& InstantiateBound(const Prefab& prefab, Transform* parent = nullptr) final;

  protected:
    virtual void InstallBindings() = 0;

    template <class TSignal> ITransitionBuilder& On() { return rules().template On<TSignal>(); }
    void RefreshRules(); // after declaring rules later; never on the root, whose rules come first

    // One object of each, for this state and its children; a binding of this state's own is replaced.
    template <class... T> void BindSingle() { (Container().template rebind<T>().cached(), ...); }
    // Transient until .single() or .cached().
    template <class TContract, class T = TContract> engine::Container::Binding& Bind() {
        return Container().template bind<TContract, T>();
    }
    template <class TContract, class T = TContract> engine::Container::Binding& Rebind() {
        return Container().template rebind<TContract, T>();
    }
    template <class TContract> void BindInstance(TContract& instance) { Container().bindInstance(instance); }
    template <class TContract> void RebindInstance(TContract& instance) { Container().rebindInstance(instance); }
    // A component on an object of its own that lives as long as this state, whatever scenes come and go.
    template <class TContract, class TComponent = TContract> TComponent& BindPersistentComponent() {
        GameObject& object = GameObject::create("Service " + std::string(simpleName<TComponent>()));
        object.setPersistent();
        persistentObjects_.emplace_back(object);
        TComponent& component = object.add<TComponent>();
        Inject(component);
        BindInstance<TContract>(component);
        return component;
    }

    // A later pair for the same view replaces the earlier one.
    template <class... TPair> void BindPresenters() { (bindPair(TPair{}), ...); }
    template <class TPresenter, class TView> void BindPresenter() { bindPair(Pair<TPresenter, TView>{}); }

  private:
    using MakePresenter = std::unique_ptr<PresenterBase> (*)(engine::Container&);

    template <class TPresenter, class TView> void bindPair(Pair<TPresenter, TView>) {
        bindPresenter(typeid(TView),
                      [](engine::Container& container) { return container.make<TPresenter, PresenterBase>(); });
    }
    struct LivePresenter {
        PresenterBase* presenter; // its view owns it
        Subscription disposed;    // live as long as the presenter
    };
    void bindPresenter(const std::type_info& view, MakePresenter make);
    void keep(PresenterBase& presenter);
    void bind(FrameworkBehaviour& view, bool keepPresenter);
    ITransitionBuilder& rules();
    IInstaller& changeState(Create create) final;
    IInstaller& createChild(Create create) final;
    std::shared_ptr<InstallerBase> attach(Create create);
    void releasePresenters();

    std::shared_ptr<engine::Container> container_;
    std::unique_ptr<TransitionRules> rules_;
    std::unordered_map<std::type_index, MakePresenter> makePresenter_; // by the view's exact type
    std::vector<LivePresenter> presenters_;
    std::vector<Ref<GameObject>> persistentObjects_;
    std::vector<std::shared_ptr<InstallerBase>> children_;
    std::shared_ptr<InstallerBase> current_;
    InstallerBase* parent_ = nullptr;
    Ref<Scene> homeScene_;
    bool isDisposed_ = false;
};
