#pragma once

#include "engine/render/Mesh.h"
#include "engine/render/Painted.h"

namespace engine {

class WorldPainter;

// Draws something of the world. Order: sorting layer, order, distance for perspective cameras, hierarchy.
class Renderer : public Painted {
  public:
    const std::string& sortingLayer() const { return sortingLayer_; }
    void setSortingLayer(std::string_view name);
    int order = 0;

  protected:
    friend struct RenderAccess;
    virtual void paint(WorldPainter&) const {}
    std::string sortingLayer_ = "Default";

  public:
    static constexpr auto kFields = fields<Painted, &Renderer::sortingLayer_, &Renderer::order>();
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

// Sorts everything below it as one item, and fades it as one picture: no arm shows through a body.
class SortingGroup : public Component {
  public:
    const std::string& sortingLayer() const { return sortingLayer_; }
    void setSortingLayer(std::string_view name) { sortingLayer_ = name; }
    int order = 0;
    float alpha = 1;

  private:
    std::string sortingLayer_ = "Default";

  public:
    static constexpr auto kFields = fields<&SortingGroup::sortingLayer_, &SortingGroup::order, &SortingGroup::alpha>();
};

void savePicture(const std::string& png); // what is on screen now

}
