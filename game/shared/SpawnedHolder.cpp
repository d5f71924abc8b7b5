#include "game/shared/SpawnedHolder.h"

std::unique_ptr<Texture> SpawnedHolder::CreateSolidTexture(int width, int height, Color color) {
    auto texture = std::make_unique<Texture>(width, height);
    std::vector<uint8_t> rgba;
    for (int pixel = 0; pixel < width * height; ++pixel)
        for (float part : {color.r, color.g, color.b, color.a}) rgba.push_back(uint8_t(std::lround(part * 255)));
    texture->update(0, 0, width, height, rgba);
    return texture;
}

void HolderSpawner::OnExecute() { installer_.Inject(GameObject::create("Spawned holder").add<SpawnedHolder>()); }
