#pragma once

#include "engine/core/Fields.h"
#include "engine/core/Scene.h"

#include <memory>

namespace engine {

// How scene and prefab files become objects. A prefab file holds one object, a scene file a list of them.
namespace SceneFile {
struct Place {
    Transform* parent = nullptr;
    std::optional<Vec3> position; // in the world; without it the file's local values hold
    Quat rotation;
};
GameObject& instantiate(const Json& prefab, const std::string& path, const Place& place = {});

// The authored tree, outside every scene: never woken, only to be looked at.
std::shared_ptr<GameObject> original(const Json& prefab, const std::string& path);

Scene* load(const std::string& path); // awake; null when it failed, which has been logged
}

}
