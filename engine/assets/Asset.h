#pragma once

#include "engine/assets/Load.h"
#include "engine/core/Fields.h"
#include "engine/core/Log.h"

#include <optional>
#include <string>

namespace engine {

class GameObject;
class Transform;

// Something loaded once from a file below content/ and shared by reference.
class Asset : public Object {
  public:
    const std::string& path() const { return path_; }

  protected:
    virtual void afterLoad() {}

  private:
    friend struct AssetAccess;
    std::string path_;
};

namespace Assets {
void setRoot(std::string contentFolder);
const std::string& root();
std::string file(std::string_view path); // where it lies on disk
bool exists(std::string_view path);
void drop(std::string_view path);                           // references read null, the next use loads it again
std::optional<std::string> readText(std::string_view path); // nothing and a logged error when it cannot be read

// Asset classes are registered types; their files are read with their field table unless they have a loader.
template <class T> Load<T> load(std::string_view path);
template <class T> Ref<T> get(std::string_view path); // waits; null and one logged error when it is missing or broken
using Loader = std::function<std::unique_ptr<Asset>(const std::string& path)>; // null: failed, already logged
void registerLoader(const std::type_info& type, Loader loader);
}

namespace detail {
std::shared_ptr<LoadState> loadAsset(const std::type_info& type, std::string path);
}

template <class T> Load<T> Assets::load(std::string_view path) {
    return Load<T>(detail::loadAsset(typeid(T), std::string(path)));
}
template <class T> Ref<T> Assets::get(std::string_view path) {
    return dynamic_cast<T*>(detail::loadReferencedAsset(typeid(T), std::string(path)));
}

// A path that loads when asked.
template <class T> class AssetRef {
  public:
    AssetRef() = default;
    explicit AssetRef(std::string path) : path_(std::move(path)) {}
    Ref<T> get() const { return set() ? Assets::get<T>(path_) : Ref<T>(); }
    bool set() const { return !path_.empty(); }

  private:
    friend struct FieldCodec<AssetRef<T>>;
    std::string path_;
};
template <class T> struct FieldCodec<AssetRef<T>> {
    static void read(const Json& json, AssetRef<T>& value, FieldReader& reader) {
        readField(json, value.path_, reader);
    }
};

// A tree of objects to copy from.
class Prefab : public Asset {
  public:
    const std::string& name() const; // that its copies get
    const Json& json() const { return json_; }
    template <class T> const T* peek() const; // a component of the authored tree, without a copy in any scene

  private:
    friend struct AssetAccess;
    Json json_;
    mutable std::shared_ptr<GameObject> original_;
    GameObject& original() const;
};
template <class T> const T* Prefab::peek() const { return original().getInChildren<T>(true); }

namespace Assets {
// Under a parent with the file's local values, or at a world position.
GameObject& instantiate(const Prefab& prefab, Transform* parent = nullptr);
GameObject& instantiate(const Prefab& prefab, Vec3 position, Quat rotation = {}, Transform* parent = nullptr);
Load<GameObject> instantiate(const AssetRef<Prefab>& prefab,
                             Transform* parent = nullptr); // release() destroys the copy
}

class TextFile : public Asset {
  public:
    std::string text;
};
class JsonFile : public Asset {
  public:
    Json json;
};

// A configuration file with one shared instance, loaded on first use:  struct GameConfig : ConfigAsset<GameConfig>
// { static constexpr auto kPath = "config/game.json"; … };
template <class T> class ConfigAsset : public Asset {
  public:
    static T& instance(); // a missing or broken file throws: nothing works without it
    static bool held() { return bool(held_); }
    static void preload() { instance(); }
    static void release();

  private:
    static inline Ref<T> held_;
};

template <class T> T& ConfigAsset<T>::instance() {
    if (!held_) held_ = Assets::get<T>(T::kPath);
    if (!held_) throw InvalidOperation(std::string("missing configuration ") + T::kPath);
    return *held_;
}
template <class T> void ConfigAsset<T>::release() {
    Log::info(std::string(T::kPath) + " is released");
    held_ = nullptr;
}

}
