#pragma once

#include "engine/core/Math.h"
#include "engine/render/Image.h"

#include <SDL_render.h>

#include <memory>
#include <vector>

namespace engine::detail {

// One frame as plain triangles: real pixels from the top left, colours multiplied by their alpha. A colour without
// alpha is light, added to what lies below.
struct Frame {
    struct Batch {
        std::shared_ptr<Image> image; // null: colours only
        SDL_Rect clip;
        size_t firstVertex = 0, firstIndex = 0; // indices count from the batch's own first vertex
        int vertexCount = 0, indexCount = 0;
        size_t members = 0;  // so many of the next batches are drawn apart, then laid here as one picture
        uint8_t alpha = 255; // of that picture
    };
    Vec2i size;
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;
    std::vector<Batch> batches;
};

// Draws frames on the processor, tile by tile: only those that differ from the frame before, and of them only what lies
// above the first difference.
class SoftwareTarget {
  public:
    const Pixmap& draw(const Frame& frame);
    const std::vector<SDL_Rect>& changed() const { return changed_; } // by the last drawing
    void forget() { tiles_.clear(); }                                 // the next frame is drawn whole

  private:
    struct Tile {
        std::vector<uint64_t> layers; // what it shows, from the bottom, each as a number
        size_t kept = 0;              // so many of them are also drawn in steady_
        bool drawn = false;
    };
    Pixmap picture_, steady_;
    std::vector<Tile> tiles_;
    std::vector<SDL_Rect> changed_;
};

// The window's own: its renderer where there is a graphics card, else a software target.
void openTarget(SDL_Window* window);
void closeTarget();
void targetVSync(bool on);
void redrawAll(); // the window's content was lost
void show(const Frame& frame);
void dropTexture(Image& image);

}
