#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Scene.h"

using namespace engine;

// Opens a scene in place of all others when something asks for it: a button, an animation.
class SceneReferenceLoader : public Component {
  public:
    engine::Load<Scene> Load() { return Scenes::loadSingle(scene_); }

  private:
    std::string scene_; // its path below content/

  public:
    static constexpr auto kFields = fields<&SceneReferenceLoader::scene_>();
    static constexpr auto kMethods = std::tuple{method("Load", &SceneReferenceLoader::Load)};
};

// Where the program's data lies: around the content, which a Mac keeps one folder deeper.
inline std::string GetDataFolderPath() {
#ifdef __APPLE__
    return Assets::root() + "/../../";
#else
    return Assets::root() + "/../";
#endif
}
