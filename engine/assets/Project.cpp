#include "engine/assets/Project.h"

#include "engine/assets/Asset.h"
#include "engine/assets/Locales.h"

namespace engine {

namespace {
Project& project() {
    static Project project;
    return project;
}

int indexOf(const std::vector<std::string>& names, std::string_view name) {
    auto found = std::ranges::find(names, name);
    return found == names.end() ? 0 : int(found - names.begin());
}
}

const Project& Project::current() { return project(); }

void Project::reload() {
    constexpr auto path = "project.json";
    const Ref<JsonFile> file = Assets::exists(path) ? Assets::get<JsonFile>(path) : nullptr;
    project() = file ? readJson<Project>(file->json, path) : Project();
    Locales::reload();
}

int Project::layer(std::string_view name) const { return indexOf(layers, name); }
int Project::sortingLayer(std::string_view name) const { return indexOf(sortingLayers, name); }

void FieldCodec<LayerMask>::read(const Json& json, LayerMask& value, FieldReader& reader) {
    std::vector<std::string> names;
    readField(json, names, reader);
    value.bits = 0;
    for (const std::string& name : names) {
        const auto& layers = Project::current().layers;
        if (std::ranges::find(layers, name) == layers.end())
            reader.error("no layer \"" + name + "\"");
        else
            value.bits |= 1u << Project::current().layer(name);
    }
}

}
