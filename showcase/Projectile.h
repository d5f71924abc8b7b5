#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Fields.h"

// An effect that flies until something is in its way, and bursts there.
class Projectile : public engine::Component {
  public:
    engine::Ref<engine::Prefab> impactPrefab, body, launchFlash;
    float defaultRadius = 1; // without a sphere collider of its own
    float surfaceOffset = 0.3f;

    static constexpr auto kFields =
        engine::fields<&Projectile::impactPrefab, &Projectile::body, &Projectile::launchFlash,
                       &Projectile::defaultRadius, &Projectile::surfaceOffset>();

  protected:
    void start() override;
    void fixedUpdate() override;

  private:
    void burst(engine::Vec3 surface, engine::Vec3 normal);
    void leaveTrails();
};
