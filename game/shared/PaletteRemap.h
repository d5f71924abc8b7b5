#pragma once

#include "engine/core/Fields.h"
#include "engine/render/Material.h"

#include <array>
#include <span>

using namespace engine;

// Paints by numbers. The red of a vertex names one of 16 slots (0 to 1); what is drawn is the slot's own colour, as
// bright as the shade it points at. So one number changes everything that shares a slot.
class PaletteRemap : public Component {
  public:
    static constexpr const char* kEffect = "slots";

    void SetSlotIndices(std::span<const int> shades); // of the first five slots
    void Apply();
    void ApplyRotation(); // every frame, for effects that depend on how the object is turned
    static void Paint(const Material& material, DrawList& list); // the effect

  protected:
    void awake() override;
    void update() override { ApplyRotation(); }

  private:
    std::array<float, 5> shades_{0.2f, 0.4f, 0.6f, 0.8f, 1};
    std::array<int, 16> slotIndices_{};
    std::array<float, 16> slotFloats_{}; // sent on as they are
    std::array<Color, 16> slotColors_;
    Material* material_ = nullptr; // of the renderer or the picture beside it

  public:
    static constexpr auto kFields = fields<&PaletteRemap::shades_, &PaletteRemap::slotIndices_,
                                           &PaletteRemap::slotFloats_, &PaletteRemap::slotColors_>();
};
