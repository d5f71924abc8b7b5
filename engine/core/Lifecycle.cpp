/*
 * Owns the scenes and drives every object and component from creation to release. Waking and
 * refreshing decide who runs, and the phases of a frame then start and update those components
 * through cached lists, rebuilt when the tree or its parts change. Destroying marks things dead at
 * once but keeps their memory until freeDestroyed, so pointers collected during a phase stay
 * usable. That last phase runs the final callbacks, repeats while they end more, and then frees
 * the dead and the unloaded scenes.
 */
#include "engine/core/Lifecycle.h"

#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/core/Phases.h"
#include "engine/time/Routines.h"
#include "engine/time/Timers.h"

#include <algorithm>
#include <set>

namespace engine {

namespace {

struct DelayedDestroy {
    // A Ref, not a pointer: the object may be gone before its time comes, and freeDestroyed tests
    // for that.
    Ref<GameObject> object;
    float due;
};

struct World {
    std::vector<std::unique_ptr<Scene>> scenes; // the project scene first
    std::unique_ptr<Scene> persistent;
    Scene* active = nullptr;
    // Scenes marked dead by unload, which stay in `scenes` until freeDestroyed removes them.
    std::vector<Scene*> unloading;
    std::vector<Ref<Component>> toStart;
    std::vector<DelayedDestroy> delayed;
    // Roots of trees already marked dead. The objects below them are not listed separately.
    std::vector<GameObject*> destroyed;
    std::vector<Component*> destroyedComponents;

    // In hierarchy order; made anew when the tree has changed.
    std::vector<GameObject*> roots;
    std::vector<Component*> fixedUpdated, updated, lateUpdated;
    bool rootsStale = true, updatedStale = true;
    uint64_t version = 1;
};

World& world() {
    static World* world = new World; // outlives every static object that refers to it
    return *world;
}

// Collects parents before children, including inactive and dead ones, which visitTree would skip.
// The callers loop over this copy, so callbacks may add parts or children meanwhile.
std::vector<Component*> componentsBelow(const GameObject& root) {
    std::vector<Component*> found;
    auto visit = [&](auto& self, const GameObject& object) -> void {
        for (auto& component : object.components()) found.push_back(component.get());
        for (int i = 0; i < object.childCount(); ++i) self(self, object.child(i));
    };
    visit(visit, root);
    return found;
}

}

// ---- Building and waking --------------------------------------------------------------------------------------

GameObject& Lifecycle::createAsleep(std::string name, Scene& scene, Transform* parent, bool ui) {
    // Plain `new`, because the constructor is private and make_unique could not reach it.
    auto& object = *scene.objects_.emplace_back(new GameObject);
    object.name = std::move(name);
    object.scene_ = &scene;
    auto transform = createAs<Transform>(ui ? findType("RectTransform") : nullptr);
    // Every object needs a transform, so a plain one steps in when createAs gave none.
    if (!transform) transform = std::make_unique<Transform>();
    object.transform_ = transform.get();
    transform->parent_ = parent;
    attach(object, std::move(transform));
    // Done after attach, when the transform knows both its parent and its object.
    object.transform_->siblings().push_back(object.transform_);
    treeChanged();
    return object;
}

// Does not wake the component; the caller does that once everything it needs is in place. The root
// list stays valid, so only the update lists become stale.
Component& Lifecycle::attach(GameObject& object, std::unique_ptr<Component> component) {
    component->object_ = &object;
    world().updatedStale = true;
    ++world().version;
    return *object.components_.emplace_back(std::move(component));
}

// Works in two passes: every part gets `awake` before the first gets `onEnable`, so `onEnable` can
// rely on its neighbours being awake. Inactive parts are woken too.
void Lifecycle::wake(std::span<GameObject* const> roots) {
    std::vector<Component*> waking;
    for (GameObject* root : roots) {
        auto below = componentsBelow(*root);
        waking.insert(waking.end(), below.begin(), below.end());
    }
    for (Component* component : waking) {
        if (component->awake_ || !component->alive()) continue;
        // Set before the call, so a wake from inside `awake` doesn't run it a second time.
        component->awake_ = true;
        detail::guarded("awake", component, [&] { component->awake(); });
    }
    for (Component* component : waking) refresh(*component);
}

void Lifecycle::wake(Component& component) {
    component.awake_ = true;
    detail::guarded("awake", &component, [&] { component.awake(); });
    refresh(component);
}

// Calls onEnable or onDisable only when the wanted state differs from `running_`. An enabled
// component on an inactive object wants false and has false, so nothing happens.
void Lifecycle::refresh(Component& component) {
    if (!component.awake_ || !component.alive()) return;
    const bool run = component.activeAndEnabled();
    if (run == component.running_) return;
    // Stored before the callback, so that a setEnabled inside it compares with the new state.
    component.running_ = run;
    // Switching off and on again before the start phase lists a component twice; start() skips the
    // second entry.
    if (run && !component.started_) world().toStart.emplace_back(component);
    if (run)
        detail::guarded("onEnable", &component, [&] { component.onEnable(); });
    else
        detail::guarded("onDisable", &component, [&] { component.onDisable(); });
}

// Switching an object off also stops the routines of everything below it, while disabling a single
// component leaves its routines alone.
void Lifecycle::refresh(GameObject& root) {
    for (Component* component : componentsBelow(root)) {
        refresh(*component);
        // Tested after refresh, since its callbacks may have destroyed the component or switched
        // the object on again.
        if (!component->awake_ || !component->alive() || component->object().activeInHierarchy()) continue;
        if (component->routines_) component->routines_->stopAll();
        detail::guarded("onDeactivate", component, [&] { component->onDeactivate(); });
    }
}

void Lifecycle::treeChanged() {
    world().rootsStale = world().updatedStale = true;
    ++world().version;
}
uint64_t Lifecycle::treeVersion() { return world().version; }

// ---- The phases of a frame --------------------------------------------------------------------------------------

void phases::startComponents() { Lifecycle::start(); }
void phases::updateComponents() { Lifecycle::update(); }
void phases::lateUpdateComponents() { Lifecycle::lateUpdate(); }

// Catches up with the frame's time in whole steps. With a step of 0.02, fixed time 1.00 and time
// 1.05, it runs for 1.02 and 1.04 and leaves the rest for a later frame. The tolerance admits a
// step that rounding puts slightly past the time.
void phases::runFixedSteps() {
    constexpr float tolerance = 1e-4f;
    while (Time::fixedTime() + Time::fixedStep <= Time::time() + tolerance) {
        Lifecycle::fixedUpdate();
        runFixedCallbacks();
    }
}

void phases::destroyAndUnload() { Lifecycle::freeDestroyed(); }

void Lifecycle::start() {
    auto& waiting = world().toStart; // grows while objects start
    // An index rather than an iterator, because an entry added by a `start` may move the vector's
    // storage.
    for (size_t i = 0; i < waiting.size(); ++i) {
        Component* component = waiting[i].get();
        // A component switched off meanwhile is dropped from the list; refresh adds it again when
        // it next runs.
        if (!component || !component->running_ || component->started_) continue;
        component->started_ = true;
        detail::guarded("start", component, [&] { component->start(); });
    }
    waiting.clear();
}

// Most components override none of the three; comparing where a call would end up keeps them out of the lists.
// The compiler's bound-member-function extension gives that address.
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wpmf-conversions"
void Lifecycle::listUpdated() {
    World& all = world();
    if (!all.updatedStale) return;
    // Cleared before the lists are filled, and set again by attach and treeChanged.
    all.updatedStale = false;
    all.fixedUpdated.clear();
    all.updated.clear();
    all.lateUpdated.clear();

#ifdef __clang__
    // Here the test is always true, so every component is listed and those without an override run
    // the empty base method.
    auto overrides = [](Component&, auto) { return true; };
#else
    using Call = void (*)(Component*);
    static Component plain;
    // Compares the function a virtual call would reach on this component with the one on a plain
    // Component. Different addresses mean an override.
    auto overrides = [](Component& component, auto method) { return Call(component.*method) != Call(plain.*method); };
#endif
    for (GameObject* root : detail::allRoots())
        for (Component* component : componentsBelow(*root)) {
            if (overrides(*component, &Component::fixedUpdate)) all.fixedUpdated.push_back(component);
            if (overrides(*component, &Component::update)) all.updated.push_back(component);
            if (overrides(*component, &Component::lateUpdate)) all.lateUpdated.push_back(component);
        }
}
#pragma GCC diagnostic pop

namespace {
// Checks `alive` right before each call, because an earlier component in the list may have
// destroyed this one. Parts added meanwhile only make the lists stale and join at the next
// listUpdated.
template <class Call> void callEach(const std::vector<Component*>& components, const char* what, Call call) {
    for (Component* component : components)
        if (component->alive()) detail::guarded(what, component, [&] { call(*component); });
}
}

void Lifecycle::fixedUpdate() {
    listUpdated();
    callEach(world().fixedUpdated, "fixedUpdate", [](Component& component) {
        // A component enabled after the start phase is running but not started, so it waits until
        // start() has reached it.
        if (component.running_ && component.started_) component.fixedUpdate();
    });
}
void Lifecycle::update() {
    listUpdated();
    callEach(world().updated, "update", [](Component& component) {
        if (component.running_ && component.started_) component.update();
    });
}
void Lifecycle::lateUpdate() {
    listUpdated();
    callEach(world().lateUpdated, "lateUpdate", [](Component& component) {
        if (component.running_ && component.started_) component.lateUpdate();
    });
}

// ---- The end of things ------------------------------------------------------------------------------------------

void Lifecycle::markTreeDead(GameObject& root) {
    // Objects are reached through their components, which works because each has at least its
    // transform, and destroyComponent refuses to end that alone.
    for (Component* component : componentsBelow(root)) {
        if (!component->alive()) continue;
        if (component->routines_) component->routines_->stopAll();
        markDead(*component);
        markDead(component->object());
    }
}

// Callbacks don't run here but in freeDestroyed. A second call, or one for a child of a dead tree,
// does nothing.
void Lifecycle::destroyTree(GameObject& root) {
    if (!root.alive()) return;
    world().destroyed.push_back(&root);
    markTreeDead(root);
}

// Due at an absolute time: a delay of 2 at time 10 ends the object in the first freeDestroyed at
// 12 or later.
void Lifecycle::destroyLater(GameObject& object, float delay) {
    world().delayed.push_back({object, Time::time() + delay});
}

void Lifecycle::destroyComponent(Component& component) {
    if (!component.alive()) return;
    if (&component == &component.transform()) throw InvalidOperation("a transform lives as long as its object");
    if (component.routines_) component.routines_->stopAll();
    markDead(component);
    world().destroyedComponents.push_back(&component);
}

// onDisable comes before onDestroy, and a part that never woke gets neither. Clearing the flags
// makes a second call harmless, which matters when a part was destroyed alone and its object goes
// too.
void Lifecycle::finish(Component& component) {
    if (component.running_) detail::guarded("onDisable", &component, [&] { component.onDisable(); });
    if (component.awake_) detail::guarded("onDestroy", &component, [&] { component.onDestroy(); });
    component.running_ = component.awake_ = false;
}

void Lifecycle::freeDestroyed() {
    World& all = world();
    std::vector<Ref<GameObject>> due;
    // Due objects are gathered first and destroyed afterwards, so `delayed` isn't touched while
    // erase_if walks it.
    std::erase_if(all.delayed, [&](const DelayedDestroy& entry) {
        if (entry.due > Time::time()) return false;
        due.push_back(entry.object);
        return true;
    });
    for (auto& object : due)
        if (object) destroyTree(*object);

    // Takes the list away, so a scene unloaded by a callback below waits for the next call.
    auto unloading = std::exchange(all.unloading, {});
    // From here on new objects belong to a scene that stays.
    if (std::ranges::find(unloading, all.active) != unloading.end()) all.active = all.scenes.front().get();

    // What ends may end other things and make new ones, in onDestroy and in destructors.
    std::vector<GameObject*> ended;
    // Looks again for roots added to unloading scenes and for living parts added to trees that
    // have already ended. destroyTree ignores those already dead, so the search comes to rest once
    // nothing new appears.
    auto isMoreToEnd = [&] {
        for (Scene* scene : unloading)
            for (GameObject* root : scene->roots()) destroyTree(*root);
        for (GameObject* root : ended)
            if (std::ranges::any_of(componentsBelow(*root), &Component::alive)) all.destroyed.push_back(root);
        return !all.destroyed.empty() || !all.destroyedComponents.empty();
    };
    // The inner loop runs callbacks until they end nothing more, and only then is memory freed.
    // Destructors may end further things, hence the outer loop.
    while (isMoreToEnd()) {
        std::vector<Component*> parts;
        do {
            for (Component* component : std::exchange(all.destroyedComponents, {})) {
                finish(*component);
                parts.push_back(component);
            }
            for (GameObject* root : std::exchange(all.destroyed, {})) {
                markTreeDead(*root); // what was added to it since
                for (Component* component : componentsBelow(*root)) finish(*component);
                ended.push_back(root);
            }
        } while (isMoreToEnd());
        // Must be emptied before freeDead, which leaves these pointers dangling.
        ended.clear();
        freeDead(parts);
    }

    for (Scene* scene : unloading) {
        auto entry = std::ranges::find(all.scenes, scene, &std::unique_ptr<Scene>::get);
        // Holds the scene until the end of this round, so its destructor runs after the list and
        // `active` have stopped naming it.
        auto gone = std::move(*entry);
        all.scenes.erase(entry);
        treeChanged();
        if (all.active == scene) all.active = nullptr; // everything is being torn down
    }
}

// Takes everything dead out of the lists first and runs destructors last, so that these find a
// tree without dead entries. `parts` are components destroyed singly, whose objects may live on.
void Lifecycle::freeDead(const std::vector<Component*>& parts) {
    std::vector<std::unique_ptr<Component>> goneParts;
    // Comes before the objects are taken out. A part removed here can't be collected again with
    // its object further down.
    for (Component* part : parts) {
        auto& siblings = part->object().components_;
        auto entry = std::ranges::find(siblings, part, &std::unique_ptr<Component>::get);
        goneParts.push_back(std::move(*entry));
        siblings.erase(entry);
    }

    std::vector<std::unique_ptr<GameObject>> gone;
    auto takeDead = [&](Scene& scene) {
        // The stable partition keeps the survivors in their order.
        auto dead = std::stable_partition(scene.objects_.begin(), scene.objects_.end(),
                                          [](auto& object) { return object->alive(); });
        std::move(dead, scene.objects_.end(), std::back_inserter(gone));
        scene.objects_.erase(dead, scene.objects_.end());
    };
    for (auto& scene : world().scenes) takeDead(*scene);
    if (world().persistent) takeDead(*world().persistent);

    std::set<std::vector<Transform*>*> bereaved; // many siblings may go together
    for (auto& object : gone) {
        const Transform* parent = object->transform().parent();
        // A dead parent's child list goes with the parent, so only lists that remain need
        // cleaning. The set makes it one pass per list, even if a hundred siblings go.
        if (!parent || parent->alive()) bereaved.insert(&object->transform().siblings());
    }
    for (auto* siblings : bereaved)
        std::erase_if(*siblings, [](const Transform* sibling) { return !sibling->alive(); });
    // Marks the caches stale before any destructor runs, so a search made from one builds fresh
    // lists.
    treeChanged();

    // Destructors may still walk the tree they belonged to, so the objects and their transforms go last.
    for (auto& object : gone)
        for (size_t i = 1; i < object->components_.size(); ++i) goneParts.push_back(std::move(object->components_[i]));
    // Keeps index 0, the transform. The other parts are destroyed on the next line while every
    // object still exists, and `gone` follows on return.
    for (auto& object : gone) object->components_.resize(1);
    goneParts.clear();
}

// ---- Scenes -------------------------------------------------------------------------------------------------------

Scene& Lifecycle::addScene(std::string name) {
    // The first scene added becomes both the active one and the project scene.
    Scene& scene = *world().scenes.emplace_back(std::make_unique<Scene>());
    scene.name = std::move(name);
    if (!world().active) world().active = &scene;
    treeChanged();
    return scene;
}

// Made on first use and kept apart from `scenes`, so unloading the others doesn't touch it.
Scene& Lifecycle::persistent() {
    if (!world().persistent) {
        world().persistent = std::make_unique<Scene>();
        world().persistent->name = "persistent";
    }
    return *world().persistent;
}

// Moves ownership of the whole tree. Only a root changes root lists; objects below it stay linked
// through their parents.
void Lifecycle::moveToScene(GameObject& root, Scene& scene) {
    Scene& old = root.scene();
    if (&old == &scene) return;
    if (!root.transform().parent()) {
        std::erase(old.roots_, &root.transform());
        scene.roots_.push_back(&root.transform());
    }
    // Must come before the partition, which decides by `scene_` who leaves. If B moves out of A,
    // B, C, the old scene keeps A, C and the new one gets B at its end.
    for (Component* component : componentsBelow(root)) component->object().scene_ = &scene;
    auto moved = std::stable_partition(old.objects_.begin(), old.objects_.end(),
                                       [&](auto& object) { return object->scene_ == &old; });
    std::move(moved, old.objects_.end(), std::back_inserter(scene.objects_));
    old.objects_.erase(moved, old.objects_.end());
    treeChanged();
}

void Lifecycle::destroyAllScenes(bool persistentToo) {
    World& all = world();
    // Each scene may be listed only once, as freeDestroyed looks it up to erase it. Emptying the
    // list drops those unload has already entered.
    all.unloading.clear();
    for (auto& scene : all.scenes) all.unloading.push_back(scene.get());
    if (persistentToo && all.persistent)
        for (GameObject* root : all.persistent->roots()) destroyTree(*root);
    freeDestroyed();
}

Scene::~Scene() = default;

// Returns a copy, so callers can destroy roots while looping over it.
std::vector<GameObject*> Scene::roots() const {
    std::vector<GameObject*> found;
    for (Transform* root : roots_) found.push_back(&root->object());
    return found;
}

void Scene::keepAlive(std::shared_ptr<void> kept) { kept_.push_back(std::move(kept)); }

namespace Scenes {

Scene& active() {
    if (!world().active) throw InvalidOperation("no scene is loaded");
    return *world().active;
}
void setActive(Scene& scene) { world().active = &scene; }

Scene& project() {
    if (world().scenes.empty()) throw InvalidOperation("no scene is loaded");
    return *world().scenes.front();
}

std::vector<Scene*> all() {
    std::vector<Scene*> found;
    for (auto& scene : world().scenes) found.push_back(scene.get());
    return found;
}

// The scene's objects stay alive until freeDestroyed. The test for `alive` keeps a scene from
// being listed twice.
void unload(Scene& scene) {
    if (!scene.alive()) return;
    if (&scene == &project()) return Log::error("the project scene cannot be unloaded");
    markDead(scene);
    world().unloading.push_back(&scene);
}

}

// Persistent roots come last. The list is shared and refilled by the first call after a tree
// change, so a loop over it must not change the tree and then ask for the roots again.
const std::vector<GameObject*>& detail::allRoots() {
    World& all = world();
    if (!std::exchange(all.rootsStale, false)) return all.roots;
    all.roots.clear();
    auto add = [&](const Scene& scene) {
        for (GameObject* root : scene.roots()) all.roots.push_back(root);
    };
    for (auto& scene : all.scenes) add(*scene);
    if (all.persistent) add(*all.persistent);
    return all.roots;
}

}
