#pragma once

#include "engine/assets/Load.h"
#include "engine/core/GameObject.h"

namespace engine {

class Scene : public Object {
  public:
    ~Scene() override;
    std::string name; // its path below content/
    std::vector<GameObject*> roots() const;
    void keepAlive(std::shared_ptr<void> kept); // released after the scene's last onDestroy

  private:
    friend class GameObject;
    friend class Lifecycle;
    friend class Transform;
    std::vector<std::unique_ptr<GameObject>> objects_; // all of them, children too
    std::vector<Transform*> roots_;
    std::vector<std::shared_ptr<void>> kept_;
};

namespace Scenes {
Scene& active();
void setActive(Scene& scene);
Scene& project(); // the first scene, never unloaded
std::vector<Scene*> all();
Load<Scene> load(std::string path);       // beside the others; its objects are awake when it is done
void unload(Scene& scene);                // at frame end
Load<Scene> loadSingle(std::string path); // then unloads all others but the project scene
}

}
