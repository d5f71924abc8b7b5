#pragma once

#include "engine/core/Scene.h"
#include "engine/core/Transform.h"

#include <span>

namespace engine {

// Who is woken, started, updated and freed, and when. Objects are built asleep: nothing of theirs runs before `wake`,
// so that a whole file can be put together first.
class Lifecycle {
  public:
    static GameObject& createAsleep(std::string name, Scene& scene, Transform* parent, bool ui = false);
    static Component& attach(GameObject& object, std::unique_ptr<Component> component);
    static void setActiveAsleep(GameObject& object, bool active) { object.active_ = active; }
    static void setEnabledAsleep(Component& component, bool enabled) { component.enabled_ = enabled; }
    static void wake(std::span<GameObject* const> roots); // every awake(), parents first, then every onEnable()
    static void wake(Component& component);
    static void refresh(GameObject& root); // after a change of what is active in this tree
    static void refresh(Component& component);
    static void treeChanged();
    static uint64_t treeVersion(); // another number whenever objects, parts or their order have changed

    static void start();
    static void fixedUpdate();
    static void update();
    static void lateUpdate();

    static void destroyTree(GameObject& root);
    static void destroyLater(GameObject& object, float delay);
    static void destroyComponent(Component& component);
    static void freeDestroyed();

    static void moveToScene(GameObject& root, Scene& scene);
    static Scene& addScene(std::string name); // listed; becomes the project scene when it is the first
    static std::unique_ptr<Scene> unlistedScene() { return std::make_unique<Scene>(); }
    static Scene& persistent();
    static void destroyAllScenes(bool persistentToo);

  private:
    static void listUpdated();
    static void markTreeDead(GameObject& root);
    static void finish(Component& component);
    static void freeDead(const std::vector<Component*>& parts);
};

}
