#include "engine/render/Material.h"

#include "engine/core/Log.h"
#include "engine/render/Painter.h"

#include <set>

namespace engine {

namespace {
std::map<std::string, MaterialEffect, std::less<>>& effects() {
    static std::map<std::string, MaterialEffect, std::less<>> effects;
    return effects;
}

const MaterialEffect* findEffect(const std::string& name) {
    if (name.empty()) return nullptr;
    if (auto found = effects().find(name); found != effects().end()) return &found->second;
    static std::set<std::string> reported;
    if (reported.insert(name).second) Log::warning("no effect is called " + name);
    return nullptr;
}

template <class T>
std::span<const T> valuesOf(const std::map<std::string, std::vector<T>, std::less<>>& all, std::string_view name) {
    auto found = all.find(name);
    return found == all.end() ? std::span<const T>() : found->second;
}
}

void registerEffect(std::string name, MaterialEffect effect) { effects()[std::move(name)] = std::move(effect); }

void Material::set(std::string_view name, float value) { floats_[std::string(name)] = {value}; }
void Material::set(std::string_view name, std::span<const Color> values) {
    colors_[std::string(name)].assign(values.begin(), values.end());
}
void Material::set(std::string_view name, std::span<const float> values) {
    floats_[std::string(name)].assign(values.begin(), values.end());
}
float Material::getFloat(std::string_view name) const {
    const auto values = getFloats(name);
    return values.empty() ? 0 : values.front();
}
std::span<const float> Material::getFloats(std::string_view name) const { return valuesOf(floats_, name); }
std::span<const Color> Material::getColors(std::string_view name) const { return valuesOf(colors_, name); }

std::unique_ptr<Material> Material::copy() const {
    auto copy = std::make_unique<Material>();
    copy->color = color;
    copy->texture = texture;
    copy->effect = effect;
    copy->floats_ = floats_;
    copy->colors_ = colors_;
    return copy;
}

void Painter::draw(DrawList list, const Material* material, Color tint) {
    if (material) {
        if (!list.texture) list.texture = material->texture;
        for (DrawVertex& vertex : list.vertices) vertex.color = vertex.color * material->color;
        if (const MaterialEffect* effect = findEffect(material->effect)) (*effect)(*material, list);
    }
    if (tint != Color{})
        for (DrawVertex& vertex : list.vertices) vertex.color = vertex.color * tint;
    draw(list);
}

}
