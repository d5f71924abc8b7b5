/*
 * Connects the views of scenes with their presenters and services, and makes further views from
 * prefabs. The scene operations collect objects and pass them to the binder or installer.
 * LoadViewRootOperation stores the shared root and must run before SpawnViewUnderRootOperation,
 * which throws without it.
 */
#include "framework/internal/SceneViews.h"

#include "engine/assets/Asset.h"
#include "engine/core/Transform.h"

namespace {

constexpr std::string_view kViewRootPath = "prefabs/view-root.json";

std::vector<FrameworkBehaviour*> viewsOf(const Scene& scene) {
    std::vector<FrameworkBehaviour*> views;
    for (GameObject* root : scene.roots()) {
        // `true` includes inactive objects.
        auto below = root->allInChildren<FrameworkBehaviour>(true);
        views.insert(views.end(), below.begin(), below.end());
    }
    return views;
}

bool isLeftAlone(const Component& component) { return component.get<SkipSceneInjection>() != nullptr; }

}

void bindEach(const std::vector<FrameworkBehaviour*>& views, const IViewBinder& binder,
              const std::function<void(FrameworkBehaviour&)>& bind) {
    for (FrameworkBehaviour* view : views)
        // A presenter that has just been made may have removed it.
        if (view->alive() && binder.CanBind(*view) && !isLeftAlone(*view))
            detail::guarded("presenter", view, [&] { bind(*view); });
}

void BindSceneViewsOperation::OnExecute() {
    // The list is complete before the first Bind, so views that a presenter adds meanwhile are not
    // in it.
    bindEach(viewsOf(Scenes::active()), binder_, [this](auto& view) { binder_.Bind(view); });
}

void BindGlobalViewsOperation::OnExecute() {
    // Goes without CanBind and the guard of bindEach: an exception from Bind ends the loop and
    // reaches the caller.
    for (FrameworkBehaviour* view : findObjects<FrameworkBehaviour>())
        if (view->get<GlobalViewMarker>()) binder_.Bind(*view);
}

void InjectSceneStep::OnExecute() {
    for (GameObject* root : Scenes::active().roots())
        for (Component* component : root->allInChildren<Component>())
            if (!isLeftAlone(*component)) installer_.Inject(*component);
}

void ViewRoot::AddChild(GameObject& object) { object.transform().setParent(&transform(), false); }

void ViewRoot::DestroyChild(GameObject& object) {
    // A destroyed object stays among the children until the frame ends; taken out first, it leaves
    // the root at once.
    object.transform().setParent(nullptr, true);
    destroy(object);
}

void LoadViewRootOperation::OnExecute() {
    const Ref<Prefab> prefab = Assets::get<Prefab>(kViewRootPath);
    if (!prefab) throw InvalidOperation("there is no prefab for the view root");
    root_.Set(std::make_shared<Ref<ViewRoot>>(Assets::instantiate(*prefab).get<ViewRoot>()));
}

void SpawnViewOperation::OnExecute(std::string path) {
    // A missing file is only logged, and the rule goes on.
    if (!Assets::exists(path)) return Log::info("there is no view " + path);
    if (const Ref<Prefab> prefab = Assets::get<Prefab>(path)) binder_.InstantiateBound(*prefab);
}

void SpawnViewUnderRootOperation::OnExecute(std::string path) {
    if (!root_.HasValue()) throw NullReference("the view root is not loaded");
    (*root_.Value())->AddChild(binder_.InstantiateBound(*Assets::get<Prefab>(path)));
}

void DestroyAllChildren(Transform& transform) {
    // From the back, so the remaining indexes hold even if a child leaves immediately.
    for (int i = transform.childCount() - 1; i >= 0; --i) destroy(transform.child(i).object());
}

std::vector<FrameworkBehaviour*> FindUnboundViews(const Scene& scene) {
    auto views = viewsOf(scene);
    // Views marked to be skipped are not reported, as nobody is meant to bind them with the scene.
    std::erase_if(views, [](FrameworkBehaviour* view) { return view->HasPresenter() || isLeftAlone(*view); });
    return views;
}
