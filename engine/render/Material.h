#pragma once

#include "engine/render/Sprite.h"

#include <map>
#include <span>

namespace engine {

// Triangles on their way to the screen, in logical pixels; effects may recolour, cut or add some.
struct DrawVertex {
    Vec2 position;
    Color color;
    Vec2 uv; // from the top left
};
struct DrawList {
    std::vector<DrawVertex> vertices;
    std::vector<int> triangles;
    Ref<Sprite> texture;
    bool glow = false; // added to what lies below instead of covering it
};

class Material : public Asset {
  public:
    Color color;
    Ref<Sprite> texture;
    std::string effect; // what stands in place of a shader, by name

    void set(std::string_view name, float value);
    void set(std::string_view name, int value) { set(name, float(value)); }
    void set(std::string_view name, std::span<const Color> values);
    void set(std::string_view name, std::span<const float> values);
    float getFloat(std::string_view name) const;
    std::span<const float> getFloats(std::string_view name) const;
    std::span<const Color> getColors(std::string_view name) const;
    std::unique_ptr<Material> copy() const;

    static constexpr auto kFields = fields<&Material::color, &Material::texture, &Material::effect>();

  private:
    std::map<std::string, std::vector<float>, std::less<>> floats_;
    std::map<std::string, std::vector<Color>, std::less<>> colors_;
};

using MaterialEffect = std::function<void(const Material&, DrawList&)>;
void registerEffect(std::string name, MaterialEffect effect);

}
