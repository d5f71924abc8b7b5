#include "engine/assets/Project.h"
#include "engine/core/App.h"
#include "engine/core/Log.h"
#include "engine/core/Phases.h"
#include "engine/core/Types.h"
#include "engine/render/Atmosphere.h"
#include "engine/render/RenderAccess.h"
#include "engine/render/WorldPainter.h"
#include "engine/system/Screen.h"
#include "engine/ui/Graphic.h"

#include <algorithm>

namespace engine {

namespace {

// Gathers a frame for whatever shows it.
class ScreenPainter final : public Painter {
  public:
    detail::Frame frame;

    ScreenPainter() : scale_(detail::screenScale()) {
        frame.size = detail::screenPixels();
        clips_.push_back({0, 0, frame.size.x, frame.size.y});
    }

    float opacity = 1; // of whatever is drawn next

    float scale() const override { return scale_; }

    void pushClip(Rect area) override {
        const int left = int(std::lround(area.x * scale_)), right = int(std::lround(area.max().x * scale_));
        const int top = frame.size.y - int(std::lround(area.max().y * scale_));
        const int bottom = frame.size.y - int(std::lround(area.y * scale_));
        const SDL_Rect wanted{left, top, right - left, bottom - top};
        SDL_Rect clip{0, 0, 0, 0};
        SDL_IntersectRect(&wanted, &clips_.back(), &clip);
        clips_.push_back(clip);
    }
    void popClip() override {
        if (clips_.size() > 1) clips_.pop_back();
    }

    using Painter::draw;
    void draw(const DrawList& list, const Texture* texture) override {
        if (list.triangles.empty() || SDL_RectEmpty(&clips_.back())) return;
        detail::Frame::Batch batch{.clip = clips_.back(),
                                   .firstVertex = frame.vertices.size(),
                                   .firstIndex = frame.indices.size(),
                                   .vertexCount = int(list.vertices.size()),
                                   .indexCount = int(list.triangles.size() / 3 * 3)};
        if (texture)
            batch.image = RenderAccess::image(*texture);
        else if (list.texture)
            batch.image = RenderAccess::image(*list.texture, pixelsOf(list));

        const int count = batch.vertexCount;
        if (std::ranges::any_of(list.triangles, [=](int index) { return index < 0 || index >= count; }))
            throw RangeError("a triangle without its corner");
        for (const DrawVertex& vertex : list.vertices) frame.vertices.push_back(onTarget(vertex, list.glow));
        frame.indices.insert(frame.indices.end(), list.triangles.begin(), list.triangles.begin() + batch.indexCount);
        frame.batches.push_back(std::move(batch));
    }

    // What is drawn until the end fades as one picture.
    void beginGroup(float alpha) {
        groups_.push_back(frame.batches.size());
        frame.batches.push_back(
            {.clip = clips_.back(), .alpha = uint8_t(std::lround(std::clamp(alpha, 0.0f, 1.0f) * 255))});
    }
    void endGroup() {
        const size_t group = groups_.back();
        groups_.pop_back();
        frame.batches[group].members = frame.batches.size() - group - 1;
        if (frame.batches[group].members == 0) frame.batches.pop_back();
    }

  private:
    SDL_Vertex onTarget(const DrawVertex& vertex, bool glow) const {
        const Color c = vertex.color;
        const float alpha = std::clamp(c.a, 0.0f, 1.0f) * opacity;
        auto channel = [=](float value) { return uint8_t(std::clamp(value, 0.0f, 1.0f) * alpha * 255 + 0.5f); };
        return {{vertex.position.x * scale_, float(frame.size.y) - vertex.position.y * scale_},
                {channel(c.r), channel(c.g), channel(c.b), glow ? uint8_t(0) : channel(1)}, // light covers nothing
                {std::clamp(vertex.uv.x, 0.0f, 1.0f), std::clamp(vertex.uv.y, 0.0f, 1.0f)}};
    }

    // Real pixels for each logical one of the sprite, judged by the first triangle.
    float pixelsOf(const DrawList& list) const {
        const Vec2 size = list.texture->size();
        float most = 0;
        for (size_t i = 0; i < 3; ++i) {
            const DrawVertex& a = list.vertices.at(size_t(list.triangles[i]));
            const DrawVertex& b = list.vertices.at(size_t(list.triangles[(i + 1) % 3]));
            const float texels = Vec2{(a.uv.x - b.uv.x) * size.x, (a.uv.y - b.uv.y) * size.y}.length();
            if (texels > 0) most = std::max(most, (a.position - b.position).length() * scale_ / texels);
        }
        return most;
    }

    float scale_;
    std::vector<SDL_Rect> clips_;
    std::vector<size_t> groups_;
};

// ---- The order of drawing ----------------------------------------------------------------------------------------

struct Item {
    int layer = 0, order = 0;
    float distance = 0; // 0 where depth does not count
    const Renderer* renderer = nullptr;
    std::vector<Item> group; // of a SortingGroup, without renderer
    float alpha = 1;
};

class Collector {
  public:
    explicit Collector(const Lens& lens) : lens_(lens) {}

    void add(const GameObject& object, std::vector<Item>& to, float alpha = 1) const {
        if (!object.alive() || !object.activeSelf()) return;
        if (auto* fading = object.get<CanvasGroup>()) alpha *= fading->alpha;
        if (alpha <= 0) return;
        std::vector<Item>* into = &to;
        if (auto* group = object.get<SortingGroup>(); group && group->enabled()) {
            if (group->alpha <= 0) return;
            to.push_back(placed(group->sortingLayer(), group->order, object));
            to.back().alpha = group->alpha * std::exchange(alpha, 1.0f);
            into = &to.back().group;
        }
        for (auto& component : object.components()) {
            if (!component->enabled() || !component->alive()) continue;
            if (auto* renderer = dynamic_cast<const Renderer*>(component.get())) {
                into->push_back(placed(renderer->sortingLayer(), renderer->order, object));
                into->back().renderer = renderer;
                into->back().alpha = alpha;
            }
        }
        for (int i = 0; i < object.childCount(); ++i) add(object.child(i), *into, alpha);
    }

  private:
    Item placed(const std::string& layer, int order, const GameObject& object) const {
        const float distance = lens_.flat() ? 0 : lens_.toScreen(object.transform().position()).z;
        return {Project::current().sortingLayer(layer), order, distance, nullptr, {}, 1};
    }
    const Lens& lens_;
};

void paintSorted(std::vector<Item>& items, ScreenPainter& screen, WorldPainter& painter) {
    std::ranges::stable_sort(items, [](const Item& a, const Item& b) {
        return std::tuple(a.layer, a.order, -a.distance) < std::tuple(b.layer, b.order, -b.distance);
    });
    for (Item& item : items) {
        if (item.renderer) {
            screen.opacity = item.alpha;
            detail::guarded("paint", item.renderer, [&] { RenderAccess::paint(*item.renderer, painter); });
            screen.opacity = 1;
            continue;
        }
        if (item.alpha < 1) screen.beginGroup(item.alpha);
        paintSorted(item.group, screen, painter);
        if (item.alpha < 1) screen.endGroup();
    }
}

void paintWorld(ScreenPainter& painter) {
    for (Camera* camera : RenderAccess::cameras()) {
        if (!camera->alive()) continue;
        painter.pushClip(camera->pixelRect());
        if (camera->background.a > 0) painter.fill(camera->pixelRect(), camera->background);
        WorldPainter world(painter, *camera);
        std::vector<Item> items;
        for (const GameObject* root : detail::allRoots()) Collector(world.lens()).add(*root, items);
        paintSorted(items, painter, world);
        painter.popClip();
    }
}

detail::Frame paintFrame() {
    ScreenPainter painter;
    paintWorld(painter);
    detail::guarded("drawing the UI", nullptr, [&] { detail::drawUi(painter); });
    return std::move(painter.frame);
}

}

void phases::draw() {
    if (detail::windowVisible()) detail::show(paintFrame());
}

void savePicture(const std::string& png) {
    detail::SoftwareTarget target;
    target.draw(paintFrame()).writePng(png);
}

void phases::registerRenderTypes() {
    registerTypes<Camera, Material, SpriteRenderer, MeshRenderer, SortingGroup>();
    registerTypes<Light, PostVolume>();
    Assets::registerLoader(typeid(Sprite), RenderAccess::loadSprite);
}

}
