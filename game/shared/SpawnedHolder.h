#pragma once

#include "engine/render/Painter.h"
#include "framework/IInstaller.h"
#include "framework/OneShotOperation.h"

// An object for whatever a screen makes while it runs.
class SpawnedHolder : public Component {
  public:
    static std::unique_ptr<Texture> CreateSolidTexture(int width, int height, Color color);
};

class HolderSpawner : public Operation<> {
  public:
    explicit HolderSpawner(IInstaller& installer) : installer_(installer) {}

  protected:
    void OnExecute() override;

  private:
    IInstaller& installer_;
};
