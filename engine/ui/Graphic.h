#pragma once

#include "engine/render/Mesh.h"
#include "engine/render/Painted.h"
#include "engine/ui/RectTransform.h"

namespace engine {

class Painter;

// Fills the screen unless it lies within another UI object. Disabled: hidden without deactivating anything.
class Canvas : public Component {
  public:
    int order = 0;

  protected:
    void awake() override;

  public:
    static constexpr auto kFields = fields<&Canvas::order>();
};

class CanvasGroup : public Component {
  public:
    float alpha = 1; // multiplied down the tree
    bool interactable = true, blocksRaycasts = true;
    static constexpr auto kFields =
        fields<&CanvasGroup::alpha, &CanvasGroup::interactable, &CanvasGroup::blocksRaycasts>();
};

// Something visible of the UI.
class Graphic : public Painted {
  public:
    Color color() const { return color_; }
    void setColor(Color color) { color_ = color; }
    bool raycastTarget = true;
    RectTransform& rect() const { return *object().rect(); }
    virtual bool covers(Vec2 screen) const; // hit test within its rectangle
    virtual void paint(Painter& painter, Color tint) = 0;

  protected:
    Color color_;

  public:
    static constexpr auto kFields = fields<Painted, &Graphic::color_, &Graphic::raycastTarget>();
};

// A picture that fills its rectangle. One with a border keeps its corners and stretches only what lies between them.
class Image : public Graphic {
  public:
    Ref<Sprite> sprite() const { return sprite_; }
    void setSprite(Ref<Sprite> sprite) { sprite_ = sprite; }
    bool preserveAspect = false;
    float fillAmount = 1;        // from the left
    float alphaHitThreshold = 0; // only pixels with at least this alpha count as the image
    bool covers(Vec2 screen) const override;
    void paint(Painter& painter, Color tint) override;

  private:
    Rect pictureArea() const;
    Ref<Sprite> sprite_;

  public:
    static constexpr auto kFields =
        fields<Graphic, &Image::sprite_, &Image::preserveAspect, &Image::fillAmount, &Image::alphaHitThreshold>();
};

// Triangles made by code, such as a chart: logical pixels around the rectangle's pivot. An effect gets the mesh's own
// colours; the graphic's colour is laid over what it makes of them.
class MeshGraphic : public Graphic {
  public:
    Mesh& mesh() { return mesh_; }
    void paint(Painter& painter, Color tint) override;
    static constexpr auto kFields = fields<Graphic>();

  private:
    Mesh mesh_;
};

}
