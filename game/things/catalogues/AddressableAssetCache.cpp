/*
 * Keeps one instantiated object for each character key. Preload starts the loads, Get waits for
 * one to finish, and the release methods let go of the object before its map entry disappears.
 */
#include "game/things/catalogues/AddressableAssetCache.h"

#include "game/persistence/ISaveService.h"
#include "game/things/catalogues/CharacterCatalogue.h"

Ref<GameObject> AddressableAssetCache::Get(const std::string& characterKey) {
    const auto instance = instances_.find(characterKey);
    return instance == instances_.end() ? nullptr : instance->second.wait();
}

void AddressableAssetCache::Preload(const std::vector<std::string>& characterKeys, bool wait) {
    const CharacterCatalogue& catalogue = CharacterCatalogue::instance();
    for (const std::string& key : characterKeys) {
        const auto known = instances_.find(key);
        // A load still under way is not lost, so asking for it again does not start a second one.
        const bool isLost = known != instances_.end() && known->second.done() && !known->second.ok(); // with its scene
        if (known != instances_.end() && !isLost) continue;

        const Ref<CharacterProfile> profile = catalogue.GetEntry(key);
        if (!profile) {
            Log::error("nobody knows what " + key + " looks like");
            // An unknown key does not stop the keys after it.
            continue;
        }
        // For a lost object this replaces the failed load under the same key.
        Load<GameObject>& instance = instances_[key] = Assets::instantiate(prefabOf(*profile));
        if (wait) instance.wait();
    }
}

const AssetRef<Prefab>& AddressableAssetCache::prefabOf(const CharacterProfile& profile) const {
    const auto& variants = profile.PrefabVariants;
    const int variant = profile.UseVariantSetting ? saves_.Settings().GetInt(profile.VariantSetting) : 0;
    if (variant == 0 || variants.empty()) return profile.PrefabReference;
    // Setting 1 is index 0. With three variants, 5 is clamped to index 2 and -1 to index 0.
    return variants[size_t(std::clamp(variant - 1, 0, static_cast<int>(variants.size()) - 1))];
}

bool AddressableAssetCache::Release(const std::string& characterKey) {
    const auto instance = instances_.find(characterKey);
    if (instance == instances_.end()) return false;
    instance->second.release();
    instances_.erase(instance);
    return true;
}

void AddressableAssetCache::ReleaseAll() {
    for (auto& [key, instance] : instances_) instance.release();
    instances_.clear();
}
