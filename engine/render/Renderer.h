#pragma once

#include "engine/core/Transform.h"
#include "engine/render/Material.h"

namespace engine {

class WorldPainter;

// Draws something of the world. Order: sorting layer, order, distance for perspective cameras, hierarchy.
class Renderer : public Component {
  public:
    const std::string& sortingLayer() const { return sortingLayer_; }
    void setSortingLayer(std::string_view name);
    int order = 0;
    Material& material(); // this renderer's own copy, made on first use
    bool hasMaterial() const { return own_ || shared_; }

  protected:
    friend struct RenderAccess;
    virtual void paint(WorldPainter&) const {}
    const Material* drawnWith() const { return own_ ? own_.get() : shared_.get(); }
    std::string sortingLayer_ = "Default";
    Ref<Material> shared_;
    std::unique_ptr<Material> own_;

  public:
    static constexpr auto kFields = fieldsOf(field("sortingLayer", &Renderer::sortingLayer_),
                                             field("order", &Renderer::order), field("material", &Renderer::shared_));
};

class SpriteRenderer : public Renderer {
  public:
    Ref<Sprite> sprite() const { return sprite_; }
    void setSprite(Ref<Sprite> sprite) { sprite_ = sprite; }
    Color color() const { return color_; }
    void setColor(Color color) { color_ = color; }
    void setAlpha(float alpha) { color_.a = alpha; }
    bool flipX = false;

  protected:
    void paint(WorldPainter& painter) const override;

  private:
    Ref<Sprite> sprite_;
    Color color_;

  public:
    static constexpr auto kFields =
        fields<Renderer, &SpriteRenderer::sprite_, &SpriteRenderer::color_, &SpriteRenderer::flipX>();
};

struct Mesh {
    std::vector<Vec3> vertices;
    std::vector<Color> colors; // empty: the material's
    std::vector<int> triangles;
    std::vector<Vec2> uvs; // from the top left; may be empty
    // All one unit across; the plane lies level.
    static const Mesh& cube();
    static const Mesh& sphere();
    static const Mesh& plane();
};

class MeshRenderer : public Renderer {
  public:
    Mesh& mesh() { return mesh_; }
    const Mesh& mesh() const { return mesh_; }
    std::string shape; // "cube", "sphere" or "plane" to start with
    static constexpr auto kFields = fields<Renderer, &MeshRenderer::shape>();

  protected:
    void awake() override;
    void paint(WorldPainter& painter) const override;

  private:
    Mesh mesh_;
};

// Sorts everything below it as one item.
class SortingGroup : public Component {
  public:
    const std::string& sortingLayer() const { return sortingLayer_; }
    void setSortingLayer(std::string_view name) { sortingLayer_ = name; }
    int order = 0;

  private:
    std::string sortingLayer_ = "Default";

  public:
    static constexpr auto kFields = fields<&SortingGroup::sortingLayer_, &SortingGroup::order>();
};

void savePicture(const std::string& png); // what is on screen now

}
