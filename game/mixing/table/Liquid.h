#pragma once

#include "engine/render/Renderer.h"

#include <array>

using namespace engine;

// The drink in a glass: layers of colour below a surface that stays level when the glass leans, sways when it is moved,
// and takes in what falls upon it.
class Liquid : public MeshRenderer {
  public:
    void SetLayers(std::vector<Color> layers) { layers_ = std::move(layers); } // one for each portion, from the bottom
    void SetLevel(float level) { level_ = level; }                             // 0..1
    float SurfaceHeight() const;                                               // in the world
    Color SurfaceColour() const { return colourAt(level_); }
    float Sway() const; // how much the surface leans, 0..1
    void Disturb(float worldX, float strength);

  protected:
    void update() override;

  private:
    static constexpr int kColumns = 25, kRows = 14;
    static float across(int column) { return 2.0f * float(column) / (kColumns - 1) - 1; } // -1..1

    void moveSurface(float seconds);
    std::array<float, kColumns> surface() const; // heights above the bottom
    void buildMesh();
    Color colourAt(float level) const;

    float halfWidth_ = 0.88f, bottom_ = -1.26f, top_ = 1.1f, rim_ = 1.4f; // the inside of the glass
    std::vector<Color> layers_;
    float level_ = 0;
    std::array<float, kColumns> waves_{}, waveSpeeds_{};
    float lastX_ = 0, lastSpeed_ = 0;

  public:
    static constexpr auto kFields =
        fields<MeshRenderer, &Liquid::halfWidth_, &Liquid::bottom_, &Liquid::top_, &Liquid::rim_>();
};
