#pragma once

#include "engine/anim/ParticleSystem.h"
#include "framework/Signal.h"
#include "game/mixing/table/HeldItem.h"

#include <deque>

// What falls while something is poured. It leaves with the neck, grows faster and thinner, and splashes where it lands;
// when the pouring stops, the rest still falls.
class PouringStream : public MeshRenderer {
  public:
    Signal<float> Landed; // at this x, every frame

    void Feed(const std::optional<PourFlow>& flow, float floor); // every frame, with the height it falls to

  protected:
    void update() override;

  private:
    struct Drop {
        Vec3 Place, Speed;
        Color Colour;
        bool IsFirst; // nothing hangs on to the one before
    };
    void fall(float seconds);
    void buildMesh();

    Ref<ParticleSystem> splash_;
    std::deque<Drop> drops_; // the lowest first
    std::optional<PourFlow> flow_;
    float floor_ = 0;
    bool wasFlowing_ = false;

  public:
    static constexpr auto kFields = fields<MeshRenderer, &PouringStream::splash_>();
};
