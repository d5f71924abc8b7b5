#pragma once

#include "engine/anim/Curve.h"
#include "engine/render/Renderer.h"

namespace engine {

// One living particle, ready to be drawn.
struct Particle {
    Vec3 position;  // in the world, or under the system's transform: see worldSpace
    float size = 1; // of the sprite; 1 is as drawn
    float angle = 0;
    Color color;
};

// Short bursts of sprites.
class ParticleSystem : public Renderer {
  public:
    ParticleSystem();
    ~ParticleSystem() override;
    void play(bool children = true);
    void stop(bool children = true); // living particles finish
    bool isPlaying() const;
    int aliveCount() const { return int(particles().size()); }
    const std::vector<Particle>& particles() const;

    float time = 0; // since the last start
    float duration = 1;
    bool loop = false, playOnAwake = true, prewarm = false, worldSpace = false;
    float rate = 10; // particles a second
    int burst = 0;   // at the start of each round
    int maxParticles = 500;
    Vec2 lifetime{1, 1}, speed{0.5f, 1}, size{1, 1}, spin{0, 0}, startAngle{0, 0}; // from, to
    float direction = 90, spread = 20;                                             // degrees in the plane
    bool round = false; // thrown to all sides of the upright axis instead of within the plane
    Vec3 area;          // box they start in
    Vec3 gravity;
    Vec2 sway{0, 0}; // amplitude, seconds of one swing
    Ref<Sprite> sprite;
    Gradient startColor;
    std::optional<Gradient> colorOverLife;
    std::optional<Curve> sizeOverLife;

  protected:
    friend struct AnimAccess;
    friend struct RenderAccess;
    void onEnable() override;
    void onDisable() override;
    void paint(WorldPainter& painter) const override;

  private:
    struct Impl;
    std::unique_ptr<Impl> impl_;

  public:
    static constexpr auto kFields =
        fields<Renderer, &ParticleSystem::duration, &ParticleSystem::loop, &ParticleSystem::playOnAwake,
               &ParticleSystem::prewarm, &ParticleSystem::worldSpace, &ParticleSystem::rate, &ParticleSystem::burst,
               &ParticleSystem::maxParticles, &ParticleSystem::lifetime, &ParticleSystem::speed, &ParticleSystem::size,
               &ParticleSystem::spin, &ParticleSystem::startAngle, &ParticleSystem::direction, &ParticleSystem::spread,
               &ParticleSystem::round, &ParticleSystem::area, &ParticleSystem::gravity, &ParticleSystem::sway,
               &ParticleSystem::sprite, &ParticleSystem::startColor, &ParticleSystem::colorOverLife,
               &ParticleSystem::sizeOverLife>();
};

}
