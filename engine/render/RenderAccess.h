#pragma once

#include "engine/render/Renderer.h"
#include "engine/render/Target.h"

namespace engine {

class Camera;
class Texture;

// What drawing needs to see of the classes that game code uses.
struct RenderAccess {
    static std::vector<Camera*>& cameras(); // active ones
    static void paint(const Renderer& renderer, WorldPainter& painter) { renderer.paint(painter); }

    // The sprite's picture, fine enough for so many real pixels per logical one.
    static std::shared_ptr<detail::Image> image(const Sprite& sprite, float pixels);
    static std::shared_ptr<detail::Image> image(const Texture& texture);
    static std::unique_ptr<Asset> loadSprite(const std::string& path);
};

}
