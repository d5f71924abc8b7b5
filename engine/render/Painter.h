#pragma once

#include "engine/render/Material.h"

#include <array>
#include <cstdint>

namespace engine {

// A picture that code fills, such as a page of glyphs.
class Texture {
  public:
    Texture(int width, int height); // transparent
    ~Texture();
    // Rows from the top, four bytes for each pixel: red, green, blue, alpha (not multiplied into the colour).
    void update(int x, int y, int width, int height, std::span<const uint8_t> rgba);

  private:
    friend struct RenderAccess;
    int width_, height_;
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

// Draws upon the screen in logical pixels from the bottom left, later things on top.
class Painter {
  public:
    virtual ~Painter() = default;

    // Real pixels for each logical one. Glyphs made at this size stay sharp.
    virtual float scale() const = 0;

    virtual void pushClip(Rect area) = 0; // within the clip that holds already
    virtual void popClip() = 0;

    // Triangles as they are; the colours multiply those of the texture, of the list's sprite when none is given.
    virtual void draw(const DrawList& list, const Texture* texture = nullptr) = 0;
    // What a material makes of them: its texture (when the list has none), colour and effect, then the tint. Without a
    // material only the tint counts.
    void draw(DrawList list, const Material* material, Color tint = {});

    void fill(Rect area, Color color);
};

// Adds two triangles for corners as RectTransform::worldCorners gives them; `part` of the texture is measured 0..1 from
// its top left.
void addQuad(DrawList& list, const std::array<Vec3, 4>& corners, Color color, Rect part = {0, 0, 1, 1});

namespace detail {
void drawUi(Painter& painter); // engine/ui: everything that lies on top of the world
}

}
