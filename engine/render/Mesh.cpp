#include "engine/render/Mesh.h"

#include <cmath>

namespace engine {

namespace {
Mesh makeSphere() {
    constexpr int rings = 16, sectors = 24;
    Mesh mesh;
    for (int ring = 0; ring <= rings; ++ring)
        for (int sector = 0; sector <= sectors; ++sector) {
            const float v = float(ring) / rings, u = float(sector) / sectors;
            const float up = v * 180 / kDegrees, around = u * 360 / kDegrees;
            mesh.vertices.push_back(
                Vec3{std::sin(up) * std::cos(around), std::cos(up), std::sin(up) * std::sin(around)} * 0.5f);
            mesh.uvs.push_back({u, v});
        }
    for (int ring = 0; ring < rings; ++ring)
        for (int sector = 0; sector < sectors; ++sector) {
            const int at = ring * (sectors + 1) + sector, below = at + sectors + 1;
            for (int index : {at, at + 1, below, at + 1, below + 1, below}) mesh.triangles.push_back(index);
        }
    return mesh;
}

void addSquare(Mesh& mesh, Quat turn, float forward) {
    const int first = int(mesh.vertices.size());
    for (Vec2 corner : {Vec2{0, 0}, {0, 1}, {1, 1}, {1, 0}}) {
        mesh.vertices.push_back(turn * Vec3{corner.x - 0.5f, corner.y - 0.5f, -forward});
        mesh.uvs.push_back({corner.x, 1 - corner.y});
    }
    for (int index : {0, 1, 2, 0, 2, 3}) mesh.triangles.push_back(first + index);
}

Mesh makeCube() {
    Mesh mesh;
    for (Vec3 side : {Vec3{0, 0, 0}, {0, 90, 0}, {0, 180, 0}, {0, 270, 0}, {90, 0, 0}, {270, 0, 0}})
        addSquare(mesh, Quat::fromEuler(side), 0.5f);
    return mesh;
}

Mesh makePlane() {
    Mesh mesh;
    addSquare(mesh, Quat::fromEuler({90, 0, 0}), 0);
    return mesh;
}
}

const Mesh& Mesh::cube() {
    static const Mesh mesh = makeCube();
    return mesh;
}
const Mesh& Mesh::sphere() {
    static const Mesh mesh = makeSphere();
    return mesh;
}
const Mesh& Mesh::plane() {
    static const Mesh mesh = makePlane();
    return mesh;
}

}
