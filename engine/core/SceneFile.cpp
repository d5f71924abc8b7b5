#include "engine/core/SceneFile.h"

#include "engine/assets/Asset.h"
#include "engine/assets/Project.h"
#include "engine/core/Lifecycle.h"
#include "engine/core/Log.h"

#include <unordered_map>

namespace engine {

namespace {

// Builds the objects of one file asleep; `finish` resolves the references between them.
class Builder {
  public:
    Builder(const std::string& file, Scene& scene, int depth = 0) : reader_(file), scene_(scene), depth_(depth) {}
    GameObject& build(const Json& entry, Transform* parent);
    void finish();

  private:
    GameObject& create(const Json& entry, Transform* parent);
    GameObject& copyPrefab(const Json& entry, Transform* parent);
    void readKey(const std::string& key, const Json& value, GameObject& object);
    void readRect(const Json& rect, GameObject& object);
    void readComponent(const Json& entry, GameObject& object);
    void readOverride(const std::string& key, const Json& value, GameObject& object);
    void readOwnField(const TypeInfo& type, Object& object, const std::string& key, const Json& value);
    void readComponentField(const TypeInfo& type, Component& component, const std::string& key, const Json& value);

    FieldReader reader_;
    Scene& scene_;
    int depth_;
    std::unordered_map<std::string, GameObject*> ids_;
};

std::string fileStem(const std::string& path) {
    const size_t start = path.rfind('/') + 1;
    return path.substr(start, path.rfind('.') - start);
}

std::string textAt(const Json& entry, const char* key) {
    auto found = entry.find(key);
    return found != entry.end() && found->is_string() ? found->get<std::string>() : std::string();
}

GameObject& Builder::build(const Json& entry, Transform* parent) {
    if (!entry.is_object()) {
        reader_.error("expected an object");
        return Lifecycle::createAsleep("?", scene_, parent);
    }
    GameObject& object = entry.contains("prefab") ? copyPrefab(entry, parent) : create(entry, parent);
    if (const std::string id = textAt(entry, "id"); !id.empty() && !ids_.emplace(id, &object).second)
        reader_.error("two objects have the id \"" + id + "\"");

    FieldReader::Place place(reader_, object.name);
    // Only what the prefab brought is there to be overridden: references of the entry's own parts are still open.
    if (auto overrides = entry.find("override"); overrides != entry.end())
        for (auto& [field, value] : overrides->items()) readOverride(field, value, object);
    for (auto& [key, value] : entry.items()) readKey(key, value, object);
    return object;
}

GameObject& Builder::create(const Json& entry, Transform* parent) {
    std::string name = textAt(entry, "name");
    if (name.empty()) name = textAt(entry, "id");
    if (name.empty()) name = fileStem(reader_.file());
    return Lifecycle::createAsleep(name, scene_, parent, entry.contains("rect"));
}

GameObject& Builder::copyPrefab(const Json& entry, Transform* parent) {
    const std::string path = textAt(entry, "prefab"), id = textAt(entry, "id");
    const Ref<Prefab> prefab = depth_ < 16 ? Assets::get<Prefab>(path) : nullptr;
    if (!prefab) {
        reader_.error("cannot place the prefab \"" + path + "\"");
        return create(entry, parent);
    }
    Builder inner(path, scene_, depth_ + 1);
    GameObject& copy = inner.build(prefab->json(), parent);
    inner.finish();
    if (!id.empty())
        for (auto& [innerId, object] : inner.ids_) ids_.emplace(id + "/" + innerId, object);
    return copy;
}

void Builder::readKey(const std::string& key, const Json& value, GameObject& object) {
    Transform& transform = object.transform();
    if (key == "id" || key == "prefab" || key == "override") return;
    if (key == "components" || key == "children") {
        if (!value.is_array()) return reader_.error("\"" + key + "\" must be a list");
        FieldReader::Place place(reader_, key == "children" ? "/" : " ");
        for (const Json& entry : value)
            if (key == "children")
                build(entry, &transform);
            else
                readComponent(entry, object);
        return;
    }

    FieldReader::Place place(reader_, "." + key);
    if (key == "name") return readField(value, object.name, reader_);
    if (key == "tag") return readField(value, object.tag, reader_);
    if (key == "rect") return readRect(value, object);
    if (key == "active") {
        bool active = true;
        readField(value, active, reader_);
        return Lifecycle::setActiveAsleep(object, active);
    }
    if (key == "layer") {
        std::string layer;
        readField(value, layer, reader_);
        const auto& layers = Project::current().layers;
        if (std::ranges::find(layers, layer) == layers.end()) reader_.error("no layer \"" + layer + "\"");
        object.layer = Project::current().layer(layer);
        return;
    }
    Vec3 numbers = key == "scale" ? Vec3{1, 1, 1} : Vec3{};
    if (key == "pos" || key == "rot" || key == "scale") readField(value, numbers, reader_);
    if (key == "pos") return transform.setLocalPosition(numbers);
    if (key == "rot") return transform.setLocalEuler(numbers);
    if (key == "scale") return transform.setLocalScale(numbers);
    reader_.error("unknown field");
}

void Builder::readRect(const Json& rect, GameObject& object) {
    const TypeInfo* type = findType(object.transform());
    if (!object.rect() || !type) return reader_.error("the object is none of the UI");
    if (!rect.is_object()) return reader_.error("expected an object");
    for (auto& [key, value] : rect.items()) readOwnField(*type, object.transform(), key, value);
}

void Builder::readOwnField(const TypeInfo& type, Object& object, const std::string& key, const Json& value) {
    FieldReader::Place place(reader_, "." + key);
    readNamedField(type, object, key, value, reader_);
}

void Builder::readComponentField(const TypeInfo& type, Component& component, const std::string& key,
                                 const Json& value) {
    if (key != "enabled") return readOwnField(type, component, key, value);
    bool enabled = true;
    readField(value, enabled, reader_);
    Lifecycle::setEnabledAsleep(component, enabled);
}

void Builder::readComponent(const Json& entry, GameObject& object) {
    const std::string name = entry.is_object() ? textAt(entry, "type") : std::string();
    FieldReader::Place place(reader_, name);
    const TypeInfo* type = findType(name);
    auto made = createAs<Component>(type);
    if (!made) return reader_.error("unknown component type \"" + name + "\"");

    Component& component = Lifecycle::attach(object, std::move(made));
    for (auto& [key, value] : entry.items())
        if (key != "type") readComponentField(*type, component, key, value);
}

// "Label.text", or "Caption/Label.text" for an object further down.
void Builder::readOverride(const std::string& key, const Json& value, GameObject& object) {
    FieldReader::Place place(reader_, " override " + key);
    const size_t dot = key.rfind('.');
    if (dot == std::string::npos) return reader_.error("expected \"Component.field\"");
    Transform* target = &object.transform();
    std::string_view rest = std::string_view(key).substr(0, dot);
    for (size_t slash; target && (slash = rest.find('/')) != std::string_view::npos; rest.remove_prefix(slash + 1))
        target = target->find(rest.substr(0, slash));
    if (!target) return reader_.error("no such object");

    Component* component = detail::componentNamed(target->object(), rest);
    if (!component) return reader_.error("no such component");
    readComponentField(*findType(*component), *component, key.substr(dot + 1), value);
}

void Builder::finish() {
    reader_.resolve([&](std::string_view id) {
        auto found = ids_.find(std::string(id));
        return found == ids_.end() ? nullptr : found->second;
    });
}

}

GameObject& SceneFile::instantiate(const Json& prefab, const std::string& path, const Place& place) {
    Scene& scene = place.parent ? place.parent->object().scene() : Scenes::active();
    Builder builder(path, scene);
    GameObject& copy = builder.build(prefab, place.parent);
    builder.finish();
    if (place.position) {
        copy.transform().setPosition(*place.position);
        copy.transform().setRotation(place.rotation);
    }
    Lifecycle::wake(std::array{&copy});
    return copy;
}

std::shared_ptr<GameObject> SceneFile::original(const Json& prefab, const std::string& path) {
    std::shared_ptr<Scene> scene = Lifecycle::unlistedScene();
    Builder builder(path, *scene);
    GameObject& object = builder.build(prefab, nullptr);
    builder.finish();
    return {scene, &object};
}

Scene* SceneFile::load(const std::string& path) {
    const Ref<JsonFile> file = Assets::get<JsonFile>(path);
    if (!file) return nullptr;
    auto objects = file->json.is_object() ? file->json.find("objects") : file->json.end();
    if (objects == file->json.end() || !objects->is_array()) {
        Log::error(path + ": expected a list of \"objects\"");
        return nullptr;
    }
    Scene& scene = Lifecycle::addScene(path);
    Builder builder(path, scene);
    for (const Json& entry : *objects) builder.build(entry, nullptr);
    builder.finish();
    Lifecycle::wake(scene.roots());
    return &scene;
}

namespace Scenes {

Load<Scene> load(std::string path) {
    return Load<Scene>(detail::startLoad([path = std::move(path)]() -> Object* { return SceneFile::load(path); }));
}

Load<Scene> loadSingle(std::string path) {
    Load<Scene> loading = load(std::move(path));
    auto whenLoaded = loading.onDone([](Load<Scene>& loaded) {
        Ref<Scene> next = loaded.result();
        if (!next) return;
        setActive(*next);
        for (Scene* scene : all())
            if (next != scene && scene != &project()) unload(*scene);
    });
    std::move(whenLoaded).detach();
    return loading;
}

}

}
