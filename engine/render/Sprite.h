#pragma once

#include "engine/assets/Asset.h"

namespace engine {

inline constexpr float kPixelsPerUnit = 100;

// What of a picture keeps its size when an Image is stretched, in logical pixels.
struct Border {
    float left = 0, top = 0, right = 0, bottom = 0;
};

// A picture. So many of its pixels are one world unit, or one logical pixel each in the UI.
class Sprite : public Asset {
  public:
    Sprite();
    ~Sprite() override;
    Vec2 size() const { return size_; } // logical pixels
    Vec2 pivot = {0.5f, 0.5f};          // 0..1, from the bottom left
    Border border;                      // for panels, bubbles and cards of any size
    float alphaAt(Vec2 uv) const;       // 0..1 from the bottom left; 0 outside

  private:
    friend struct RenderAccess;
    Vec2 size_;
    struct Pixels;
    std::unique_ptr<Pixels> pixels_;
};

// Begins to read the pictures that a scene or prefab file names, so that nobody waits for them when it is shown.
void readPicturesAhead(const std::string& file);

// What is loaded before the first screen stands waits, so that the screen's own pictures come first. From the first
// call on nothing new waits; each begins to read one picture. False: that was the last.
bool readWaitingPicture();

}
