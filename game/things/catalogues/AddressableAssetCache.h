/*
 * Declares the cache that holds characters' scene objects by key, choosing each prefab from the
 * profile and the player's settings.
 */
#pragma once

#include "engine/assets/Asset.h"
#include "game/things/catalogues/IAddressableAssetCache.h"

#include <map>

using namespace engine;

class ISaveService;
struct CharacterProfile;

class AddressableAssetCache : public IAddressableAssetCache {
  public:
    explicit AddressableAssetCache(ISaveService& saves) : saves_(saves) {}

    /* Loads that are unfinished or have failed count too, here as in Contains. */
    int Count() const override { return static_cast<int>(instances_.size()); }
    bool Contains(const std::string& characterKey) const override { return instances_.contains(characterKey); }
    Ref<GameObject> Get(const std::string& characterKey) override;
    void Preload(const std::vector<std::string>& characterKeys, bool wait) override;
    bool Release(const std::string& characterKey) override;
    void ReleaseAll() override;

  private:
    /* Returns a reference into the profile, so the profile must stay alive while it is used. */
    const AssetRef<Prefab>& prefabOf(const CharacterProfile& profile) const;

    ISaveService& saves_;
    std::map<std::string, Load<GameObject>> instances_;
};
