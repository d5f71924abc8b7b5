#include "engine/render/Painter.h"

#include "engine/render/RenderAccess.h"

namespace engine {

struct Texture::Impl {
    std::shared_ptr<detail::Image> image = std::make_shared<detail::Image>();
};

Texture::Texture(int width, int height) : width_(width), height_(height), impl_(std::make_unique<Impl>()) {
    if (width < 1 || height < 1) throw ArgumentError("a texture needs a size");
    impl_->image->pixels = {width, height, false, std::vector<uint32_t>(size_t(width) * size_t(height))};
}
Texture::~Texture() = default;

void Texture::update(int x, int y, int width, int height, std::span<const uint8_t> rgba) {
    if (x < 0 || y < 0 || width < 0 || height < 0 || x + width > width_ || y + height > height_ ||
        rgba.size() < size_t(width) * size_t(height) * 4)
        throw RangeError("pixels outside of the texture");
    const auto part = detail::Pixmap::fromRgba(width, height, rgba.data());
    auto& whole = impl_->image->pixels.pixels;
    for (int row = 0; row < height; ++row)
        std::copy_n(part.pixels.begin() + ptrdiff_t(row) * width, width,
                    whole.begin() + ptrdiff_t(y + row) * width_ + x);
    impl_->image->version = detail::Image::nextVersion();
}

std::shared_ptr<detail::Image> RenderAccess::image(const Texture& texture) { return texture.impl_->image; }

void addQuad(DrawList& list, const std::array<Vec3, 4>& corners, Color color, Rect part) {
    const int first = int(list.vertices.size());
    const Vec2 uvs[] = {{part.x, part.max().y}, part.min(), {part.max().x, part.y}, part.max()};
    for (size_t i = 0; i < 4; ++i) list.vertices.push_back({corners[i].xy(), color, uvs[i]});
    for (int index : {0, 1, 2, 0, 2, 3}) list.triangles.push_back(first + index);
}

void Painter::fill(Rect area, Color color) {
    const auto [left, bottom] = area.min();
    const auto [right, top] = area.max();
    DrawList list;
    addQuad(list, {Vec3{left, bottom}, {left, top}, {right, top}, {right, bottom}}, color);
    draw(list);
}

}
