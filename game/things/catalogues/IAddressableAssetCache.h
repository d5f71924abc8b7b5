#pragma once

#include "engine/core/GameObject.h"

#include <string>
#include <vector>

using namespace engine;

// Characters as objects of the scene, made before they are needed. They are known by the character's key.
class IAddressableAssetCache {
  public:
    virtual ~IAddressableAssetCache() = default;
    virtual int Count() const = 0;
    virtual bool Contains(const std::string& characterKey) const = 0;
    virtual Ref<GameObject> Get(const std::string& characterKey) = 0; // waits; null when not preloaded
    virtual void Preload(const std::vector<std::string>& characterKeys, bool wait) = 0;
    virtual bool Release(const std::string& characterKey) = 0; // false when there is nothing to release
    virtual void ReleaseAll() = 0;
};
