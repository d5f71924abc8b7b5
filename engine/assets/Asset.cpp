/*
 * Loads files below the content root into assets and keeps them in one cache by path and requested
 * type, so later requests get the same object. A request goes through loadReferencedAsset to
 * loadNow, which searches the cache, then uses a registered loader or else the type's field table,
 * and calls afterLoad last. setRoot and drop take entries out of the cache and mark their assets
 * dead. Prefabs are also turned into objects here, at once or through a queued load.
 */
#include "engine/assets/Asset.h"

#include "engine/assets/Locales.h"
#include "engine/assets/Project.h"
#include "engine/core/App.h"
#include "engine/core/Log.h"
#include "engine/core/SceneFile.h"
#include "engine/core/Transform.h"
#include "engine/system/Files.h"

#include <set>
#include <unordered_map>

namespace engine {

struct AssetAccess {
    static void setPath(Asset& asset, const std::string& path) { asset.path_ = path; }
    static void afterLoad(Asset& asset) { asset.afterLoad(); }
    static void setJson(Prefab& prefab, Json json) { prefab.json_ = std::move(json); }
};

namespace {

struct Entry {
    std::type_index type;
    std::shared_ptr<Asset> asset;
};
struct Cache {
    std::string root = "content";
    std::unordered_map<std::string, std::vector<Entry>> entries; // by path; a path may be read as several types
    std::unordered_map<std::type_index, Assets::Loader> loaders;
    // drop leaves this alone, so a path is reported a second time only after setRoot.
    std::set<std::string, std::less<>> missing; // reported already
};

// Broken JSON is logged here, a missing file already in readText; both give an empty optional. A
// file that just says null is a valid result.
std::optional<Json> readJsonFile(const std::string& path) {
    const auto text = Assets::readText(path);
    if (!text) return {};
    try {
        return Json::parse(*text);
    } catch (const Json::exception& error) {
        Log::error(path + ": " + error.what());
        return {};
    }
}

std::unique_ptr<Asset> loadText(const std::string& path) {
    auto text = Assets::readText(path);
    if (!text) return nullptr;
    auto file = std::make_unique<TextFile>();
    file->text = std::move(*text);
    return file;
}

std::unique_ptr<Asset> loadJson(const std::string& path) {
    auto json = readJsonFile(path);
    if (!json) return nullptr;
    auto file = std::make_unique<JsonFile>();
    file->json = std::move(*json);
    return file;
}

std::unique_ptr<Asset> loadPrefab(const std::string& path) {
    auto json = readJsonFile(path);
    if (!json) return nullptr;
    // A JsonFile may hold any JSON value, but a prefab needs an object at the top.
    if (!json->is_object()) {
        Log::error(path + ": expected an object");
        return nullptr;
    }
    auto prefab = std::make_unique<Prefab>();
    AssetAccess::setJson(*prefab, std::move(*json));
    return prefab;
}

Cache& cache() {
    static Cache* cache = [] { // outlives every static reference to an asset
        auto* made = new Cache;
        made->loaders = {{typeid(TextFile), loadText}, {typeid(JsonFile), loadJson}, {typeid(Prefab), loadPrefab}};
        return made;
    }();
    return *cache;
}

// The entry carries the type that was asked for, and loadNow compares it exactly: one path read as
// TextFile and as JsonFile gives two assets. The returned pointer survives growth of the vector,
// since only the shared_ptr moves.
Asset* keep(const std::type_info& type, const std::string& path, std::shared_ptr<Asset> asset) {
    AssetAccess::setPath(*asset, path);
    return cache().entries[path].emplace_back(Entry{type, std::move(asset)}).asset.get();
}

void readFields(const TypeInfo& type, Asset& asset, const Json& json, const std::string& path) {
    FieldReader reader(path);
    // No field is set in this case, but loadByFields has cached the asset already, so it stays
    // there with its initial values.
    if (!json.is_object()) return reader.error("expected an object");
    for (auto& [key, value] : json.items()) {
        FieldReader::Place place(reader, key);
        readNamedField(type, asset, key, value, reader);
    }
    reader.resolve([](std::string_view) { return nullptr; }); // an asset knows no objects
}

Asset* loadByFields(const std::type_info& type, const std::string& path) {
    const TypeInfo* info = findType(type);
    std::shared_ptr<Asset> asset = createAs<Asset>(info);
    if (!asset) {
        Log::error(path + ": nothing reads this type of asset; is it registered?");
        return nullptr;
    }
    // Read before keep, so a missing or unparsable file leaves no entry and the next request tries
    // again.
    const auto json = readJsonFile(path);
    if (!json) return nullptr;
    keep(type, path, asset); // before its fields: assets may refer to each other in a circle
    readFields(*info, *asset, *json, path);
    return asset.get();
}

Asset* loadNow(const std::type_info& type, const std::string& path) {
    if (auto known = cache().entries.find(path); known != cache().entries.end())
        for (Entry& entry : known->second)
            if (entry.type == type) return entry.asset.get();

    Asset* asset = nullptr;
    if (auto loader = cache().loaders.find(type); loader != cache().loaders.end()) {
        if (auto made = loader->second(path)) asset = keep(type, path, std::move(made));
    } else {
        asset = loadByFields(type, path);
    }
    // The entry is in the cache by now, so afterLoad may ask for its own path and gets this same
    // object. With assets that load each other in a circle, the inner one gets here while the
    // outer one is still reading its fields.
    if (asset) detail::guarded("afterLoad", asset, [&] { AssetAccess::afterLoad(*asset); });
    return asset;
}

}

Object* detail::loadReferencedAsset(const std::type_info& type, const std::string& path) {
    Asset* asset = nullptr;
    guarded(path.c_str(), nullptr, [&] { asset = loadNow(type, path); });
    return asset;
}

std::shared_ptr<detail::LoadState> detail::loadAsset(const std::type_info& type, std::string path) {
    // Nothing is read yet; that happens when the load completes. Holding the type by reference is
    // fine because type_info objects last as long as the program.
    return startLoad([&type, path = std::move(path)] { return loadReferencedAsset(type, path); });
}

namespace Assets {

void setRoot(std::string contentFolder) {
    // Done even when the folder stays the same, so that files still missing are reported afresh.
    cache().missing.clear();
    if (contentFolder == cache().root) return;
    cache().root = std::move(contentFolder);
    for (auto& [path, entries] : std::exchange(cache().entries, {}))
        for (Entry& entry : entries) markDead(*entry.asset);
}

const std::string& root() { return cache().root; }

std::string file(std::string_view path) {
    std::string full = Files::combine({root(), path});
    if (!full.ends_with(".svg")) return full;
    // Swaps the last four characters: "star.svg" becomes "star.png". The drawing's own path is
    // returned when no such picture exists.
    const std::string baked = full.substr(0, full.size() - 4) + ".png"; // drawings become pictures in the build
    return Files::exists(baked) ? baked : full;
}

bool exists(std::string_view path) { return !path.empty() && Files::exists(file(path)); }

void drop(std::string_view path) {
    auto found = cache().entries.extract(std::string(path));
    if (!found) return;
    for (Entry& entry : found.mapped()) {
        markDead(*entry.asset);
        App::keepUntilFrameEnd(std::move(entry.asset)); // it may be what called
    }
}

std::optional<std::string> readText(std::string_view path) {
    if (!exists(path)) {
        // insertion succeeds only for a path not seen before, so repeated requests for a missing
        // file log one error.
        if (cache().missing.emplace(path).second) Log::error("missing file: " + std::string(path));
        return {};
    }
    try {
        if (auto content = Files::read(file(path))) return Files::decodeText(*content);
    } catch (const std::exception& error) {
        Log::error(std::string(path) + ": " + error.what());
    }
    return {};
}

// Replaces an earlier loader of the type. Assets already cached stay as they are.
void registerLoader(const std::type_info& type, Loader loader) { cache().loaders[type] = std::move(loader); }

GameObject& instantiate(const Prefab& prefab, Transform* parent) {
    return SceneFile::instantiate(prefab.json(), prefab.path(), {.parent = parent});
}

GameObject& instantiate(const Prefab& prefab, Vec3 position, Quat rotation, Transform* parent) {
    return SceneFile::instantiate(prefab.json(), prefab.path(), {parent, position, rotation});
}

Load<GameObject> instantiate(const AssetRef<Prefab>& prefab, Transform* parent) {
    // The parent may be destroyed before the load completes, and its Ref then reads null just as
    // if none had been given. The flag placed tells the two apart, so the copy does not end up
    // without a parent by mistake.
    auto state = detail::startLoad([prefab, parent = Ref<Transform>(parent), placed = parent != nullptr]() -> Object* {
        if (placed && !parent) return nullptr; // nobody is waiting for it any more
        const Ref<Prefab> loaded = prefab.get();
        return loaded ? &instantiate(*loaded, parent.get()) : nullptr;
    });
    // LoadState::release does nothing without this function. The cast holds because the lambda
    // above returns either null or a GameObject.
    state->onRelease = [](Object* copy) { destroy(static_cast<GameObject&>(*copy)); };
    return Load<GameObject>(std::move(state));
}

}

const std::string& Prefab::name() const { return original().name; }

// Built from the JSON on first use and then kept as long as the prefab, so name and peek pay for
// it once.
GameObject& Prefab::original() const {
    if (!original_) original_ = SceneFile::original(json_, path());
    return *original_;
}

}
