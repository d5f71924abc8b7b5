#include "framework/InstallerBase.h"

#include "engine/assets/Asset.h"
#include "engine/core/App.h"
#include "framework/internal/TransitionRules.h"
#include "framework/internal/TypeName.h"

#include <algorithm>

InstallerBase::InstallerBase() = default;
InstallerBase::~InstallerBase() = default;

void InstallerBase::Initialize(std::shared_ptr<engine::Container> container) {
    container_ = std::move(container);
    rules_ = std::make_unique<TransitionRules>(*container_, typeName(typeid(*this)));
    // Views of the scene use services of this node until the very last of them is gone.
    homeScene_ = Scenes::active();
    homeScene_->keepAlive(shared_from_this());

    BindInstance<IInstaller>(*this);
    BindInstance<IViewBinder>(*this);
    BindSingle<sig::InstallerInitializedSignal, sig::InstallerDisposedSignal>();
    InstallBindings();
    rules_->Refresh();
    Resolve<sig::InstallerInitializedSignal>().Fire();
}

void InstallerBase::Dispose() {
    if (std::exchange(isDisposed_, true) || !container_) return;
    auto self = shared_from_this();
    App::keepUntilFrameEnd(self); // one of its rules may be what disposes it
    // A listener that fails must not leave behind a state that goes on reacting.
    detail::guarded("end of a state", nullptr, [this] { Resolve<sig::InstallerDisposedSignal>().Fire(); });
    rules_->Silence();
    releasePresenters();
    while (!children_.empty()) {
        auto child = children_.front();
        children_.erase(children_.begin()); // first: it may be disposing already, and then does nothing
        child->Dispose();
    }
    for (auto& object : persistentObjects_)
        if (object) destroy(*object);
    SetParent(nullptr);
    current_ = nullptr;
}

void InstallerBase::SetParent(IInstaller* parent) {
    const auto self = shared_from_this(); // may belong to nobody else
    if (parent_) std::erase(parent_->children_, self);
    parent_ = dynamic_cast<InstallerBase*>(parent);
    if (parent_) parent_->children_.push_back(self);
}

void InstallerBase::CancelOperations() {
    rules_->CancelAll();
    for (IInstaller* child : Children()) child->CancelOperations();
}

std::vector<IInstaller*> InstallerBase::Children() const {
    std::vector<IInstaller*> children;
    for (auto& child : children_) children.push_back(child.get());
    return children;
}

IInstaller& InstallerBase::changeState(Create create) {
    if (current_) current_->Dispose();
    auto next = attach(create);
    current_ = next; // before it starts, as its first rule may already ask for another state
    next->Initialize(container_->child());
    return *next;
}

IInstaller& InstallerBase::createChild(Create create) {
    auto child = attach(create);
    child->Initialize(container_->child());
    return *child;
}

std::shared_ptr<InstallerBase> InstallerBase::attach(Create create) {
    auto child = std::dynamic_pointer_cast<InstallerBase>(create(*container_));
    child->SetParent(this);
    return child;
}

// ---- Presenters -------------------------------------------------------------------------------------------------

void InstallerBase::bindPresenter(const std::type_info& view, MakePresenter make) { makePresenter_[view] = make; }

bool InstallerBase::CanBind(const FrameworkBehaviour& view) const { return makePresenter_.contains(typeid(view)); }

void InstallerBase::Bind(FrameworkBehaviour& view) { bind(view, false); }

void InstallerBase::BindHierarchy(GameObject& object) {
    bindEach(object.allInChildren<FrameworkBehaviour>(true), *this, [this](auto& view) { bind(view, true); });
}

GameObject& InstallerBase::InstantiateBound(const Prefab& prefab, Transform* parent) {
    GameObject& copy = *Container().instantiate(prefab, parent);
    BindHierarchy(copy);
    return copy;
}

void InstallerBase::bind(FrameworkBehaviour& view, bool keepPresenter) {
    auto found = makePresenter_.find(typeid(view));
    if (found == makePresenter_.end())
        throw InvalidOperation(typeName(typeid(*this)) + " has no presenter for " + typeName(typeid(view)));
    std::shared_ptr<PresenterBase> presenter = found->second(Container());
    presenter->SetView(view);
    view.Keep(presenter);
    if (keepPresenter) keep(*presenter);
    presenter->Initialize();
}

void InstallerBase::keep(PresenterBase& presenter) {
    presenters_.push_back(
        {&presenter, presenter.Disposed.AddListener([this](PresenterBase* p) { RemovePresenter(*p); })});
}

void InstallerBase::AddPresenter(PresenterBase& presenter) {
    keep(presenter);
    presenter.Release();
    presenter.Initialize();
}

bool InstallerBase::RemovePresenter(PresenterBase& presenter) {
    return std::erase_if(presenters_, [&](auto& live) { return live.presenter == &presenter; }) > 0;
}

std::vector<PresenterBase*> InstallerBase::Presenters() const {
    std::vector<PresenterBase*> presenters;
    for (auto& live : presenters_)
        if (live.disposed.live()) presenters.push_back(live.presenter);
    return presenters;
}

void InstallerBase::CheckPresenters() const {
    for (auto& [view, make] : makePresenter_) make(Container());
}

void InstallerBase::releasePresenters() {
    const auto released = Presenters();
    presenters_.clear();
    if (!parent_) return;
    for (PresenterBase* presenter : released)
        detail::guarded("presenter of a state that is left", nullptr, [&] { parent_->AddPresenter(*presenter); });
}

ITransitionBuilder& InstallerBase::rules() { return *rules_; }
void InstallerBase::RefreshRules() { rules_->Refresh(); }
