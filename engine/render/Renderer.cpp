#include "engine/render/Renderer.h"

#include "engine/core/Log.h"
#include "engine/render/WorldPainter.h"

#include <algorithm>

namespace engine {

namespace {
// Cuts a side so that straight lines between the cuts stay within a pixel of the truth. Perspective pulls the
// middle of a side towards its far end.
void cutSide(const std::function<Vec3(float)>& pointAt, float from, float to, int depth, std::vector<float>& cuts) {
    const float middle = (from + to) / 2;
    const Vec3 a = pointAt(from), b = pointAt(to), truth = pointAt(middle);
    const bool behind = a.z <= 0 || b.z <= 0;
    if (depth < 6 && (behind || (truth.xy() - (a.xy() + b.xy()) / 2).length() > 1)) {
        cutSide(pointAt, from, middle, depth + 1, cuts);
        cutSide(pointAt, middle, to, depth + 1, cuts);
    } else {
        cuts.push_back(to);
    }
}
}

void Renderer::setSortingLayer(std::string_view name) { sortingLayer_ = name; }

Material& Painted::material() {
    if (!own_) own_ = shared_ ? shared_->copy() : std::make_unique<Material>();
    return *own_;
}

void SpriteRenderer::paint(WorldPainter& painter) const {
    const Sprite* sprite = sprite_.get();
    if (!sprite || color_.a <= 0) return;
    const Vec2 size = sprite->size() / kPixelsPerUnit;
    float left = -sprite->pivot.x * size.x, right = left + size.x;
    if (flipX) left = -left, right = -right;
    const float bottom = -sprite->pivot.y * size.y, top = bottom + size.y;
    const Transform& place = transform();
    const Vec3 corner = place.toWorld({left, bottom}), up = place.toWorld({left, top}) - corner;
    const Vec3 along = place.toWorld({right, bottom}) - corner;
    painter.quad({corner, corner + up, corner + up + along, corner + along}, sprite_, color_, drawnWith(), glow);
}

void MeshRenderer::awake() {
    if (shape == "cube")
        mesh_ = Mesh::cube();
    else if (shape == "sphere")
        mesh_ = Mesh::sphere();
    else if (shape == "plane")
        mesh_ = Mesh::plane();
    else if (!shape.empty())
        Log::error("no shape is called " + shape, this);
}

void MeshRenderer::paint(WorldPainter& painter) const { painter.mesh(mesh_, transform(), drawnWith(), glow); }

void WorldPainter::quad(const std::array<Vec3, 4>& corners, Ref<Sprite> sprite, Color color, const Material* material,
                        bool glow) {
    DrawList list{.texture = sprite, .glow = glow};
    if (lens_.flat()) {
        std::array<Vec3, 4> seen;
        std::ranges::transform(corners, seen.begin(), [&](Vec3 corner) { return lens_.toScreen(corner); });
        addQuad(list, seen, color);
        return painter_.draw(std::move(list), material);
    }

    const auto& [bottomLeft, topLeft, topRight, bottomRight] = corners;
    auto at = [&](float x, float y) { // from the top left
        return lens_.toScreen(lerp(lerp(topLeft, topRight, x), lerp(bottomLeft, bottomRight, x), y));
    };
    if (std::ranges::none_of(corners, [&](Vec3 corner) { return lens_.sees(lens_.toScreen(corner).z); })) return;

    // Both opposite sides must be good enough, so the cuts of one are refined by the other.
    auto cuts = [&](auto&& first, auto&& second) {
        std::vector<float> all{0};
        cutSide(first, 0, 1, 0, all);
        cutSide(second, 0, 1, 0, all);
        std::ranges::sort(all);
        all.erase(std::unique(all.begin(), all.end()), all.end());
        return all;
    };
    const auto across = cuts([&](float x) { return at(x, 0); }, [&](float x) { return at(x, 1); });
    const auto down = cuts([&](float y) { return at(0, y); }, [&](float y) { return at(1, y); });
    std::vector<bool> seen;
    for (float y : down)
        for (float x : across) {
            const Vec3 point = at(x, y);
            seen.push_back(lens_.sees(point.z));
            list.vertices.push_back({point.xy(), color, {x, y}});
        }
    const int width = int(across.size());
    for (int y = 0; y + 1 < int(down.size()); ++y)
        for (int x = 0; x + 1 < width; ++x) {
            const int a = y * width + x, b = a + 1, c = a + width, d = c + 1;
            if (!seen[size_t(a)] || !seen[size_t(b)] || !seen[size_t(c)] || !seen[size_t(d)]) continue;
            list.triangles.insert(list.triangles.end(), {a, b, d, a, d, c});
        }
    painter_.draw(std::move(list), material);
}

void WorldPainter::mesh(const Mesh& mesh, const Transform& place, const Material* material, bool glow) {
    DrawList list{.glow = glow};
    std::vector<float> distances;
    for (size_t i = 0; i < mesh.vertices.size(); ++i) {
        const Vec3 point = lens_.toScreen(place.toWorld(mesh.vertices[i]));
        distances.push_back(point.z);
        list.vertices.push_back({point.xy(), mesh.colorAt(i), mesh.uvAt(i)});
    }

    struct Face {
        std::array<int, 3> corners;
        float distance;
    };
    std::vector<Face> faces;
    const auto known = [&](int index) { return index >= 0 && size_t(index) < distances.size(); };
    for (size_t i = 0; i + 2 < mesh.triangles.size(); i += 3) {
        const std::array<int, 3> corners{mesh.triangles[i], mesh.triangles[i + 1], mesh.triangles[i + 2]};
        if (!std::ranges::all_of(corners, [&](int c) { return known(c) && lens_.sees(distances[size_t(c)]); }))
            continue;
        float distance = 0;
        for (int corner : corners) distance += distances[size_t(corner)] / 3;
        faces.push_back({corners, distance});
    }
    const bool solid = std::ranges::any_of(mesh.vertices, [&](Vec3 v) { return v.z != mesh.vertices.front().z; });
    if (solid) std::ranges::stable_sort(faces, std::greater(), &Face::distance);
    for (const Face& face : faces)
        list.triangles.insert(list.triangles.end(), face.corners.begin(), face.corners.end());
    painter_.draw(std::move(list), material);
}

}
