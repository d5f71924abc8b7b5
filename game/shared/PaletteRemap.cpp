#include "game/shared/PaletteRemap.h"

#include "engine/render/Renderer.h"
#include "engine/ui/Graphic.h"

#include <algorithm>
#include <cmath>

void PaletteRemap::awake() {
    if (auto* renderer = get<Renderer>())
        material_ = &renderer->material();
    else if (auto* graphic = get<Graphic>())
        material_ = &graphic->material();
    if (material_) material_->effect = kEffect;
    Apply();
}

void PaletteRemap::SetSlotIndices(std::span<const int> shades) {
    std::ranges::copy(shades.first(std::min(shades.size(), shades_.size())), slotIndices_.begin());
    Apply();
}

void PaletteRemap::Apply() {
    if (!material_) return;
    std::array<float, 16> values{};
    std::ranges::transform(slotIndices_, values.begin(),
                           [this](int shade) { return shades_[size_t(std::clamp(shade, 0, 4))]; });
    material_->set("shades", values);
    material_->set("floats", slotFloats_);
    material_->set("colors", slotColors_);
}

void PaletteRemap::ApplyRotation() {
    if (material_) material_->set("rotation", transform().euler().z);
}

void PaletteRemap::Paint(const Material& material, DrawList& list) {
    const auto shades = material.getFloats("shades");
    const auto colors = material.getColors("colors");
    if (shades.empty() || colors.empty()) return;
    for (DrawVertex& vertex : list.vertices) {
        const auto slot = size_t(std::lround(std::clamp(vertex.color.r, 0.0f, 1.0f) * 15));
        const Color color = colors[slot];
        const float shade = shades[slot];
        vertex.color = {color.r * shade, color.g * shade, color.b * shade, color.a * vertex.color.a};
    }
}
