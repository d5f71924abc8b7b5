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

// Draws frames on the processor: only what differs from the frame before.
class SoftwareTarget {
  public:
    const Pixmap& draw(const Frame& frame);
    const std::vector<SDL_Rect>& changed() const { return changed_; } // by the last drawing
    void forget() { tiles_.clear(); }                                 // the next frame is drawn whole

    struct Layer { // a batch, its members included
        size_t batch = 0;
        SDL_Rect area{0, 0, 0, 0};
        uint64_t hash = 0;  // of all that its look depends on
        bool solid = false; // hides everything within its area
    };

  private:
    struct Tile {
        SDL_Rect area;
        std::vector<Layer> layers, before; // from the bottom; of this frame and of the last one
        std::vector<SDL_Rect> changed;     // they may overlap
        bool drawn = false;
        size_t kept = 0, keepNow = 0; // so many layers are drawn in steady_, or will be with this frame
        size_t calm = 0;              // so many have not changed during the last `changes` that there were
        int changes = 0;
        void compare();
    };
    void layOut(const Frame& frame);
    void drawTile(const Frame& frame, Tile& tile);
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
