#include "game/mixing/table/PouringStream.h"

#include "engine/time/Timers.h"

#include <cmath>

namespace {

constexpr float kGravity = 34, kStartSpeed = 2.2f; // units per second
constexpr float kHalfWidth = 0.105f, kSoftEdge = 0.015f;

Vec3 meet(Vec3 below, Vec3 above, float height) {
    const float distance = above.y - below.y;
    return distance > 0 ? lerp(below, above, (height - below.y) / distance) : above;
}

}

void PouringStream::Feed(const std::optional<PourFlow>& flow, float floor) {
    flow_ = flow;
    floor_ = floor;
}

void PouringStream::update() {
    fall(Time::delta());
    if (flow_) drops_.push_back({flow_->From, {0.25f, -kStartSpeed}, flow_->Colour, !wasFlowing_});
    wasFlowing_ = flow_.has_value();
    buildMesh();
}

void PouringStream::fall(float seconds) {
    for (Drop& drop : drops_) {
        drop.Speed.y -= kGravity * seconds;
        drop.Speed.x *= 1 - std::min(1.0f, 4 * seconds);
        drop.Place += drop.Speed * seconds;
    }
    // The last one below the surface is still the end of those above it.
    const auto hasLanded = [this](size_t i) {
        return drops_[i].Place.y <= floor_ &&
               (i + 1 == drops_.size() || drops_[i + 1].IsFirst || drops_[i + 1].Place.y <= floor_);
    };
    while (!drops_.empty() && hasLanded(0)) {
        drops_.pop_front();
        if (!drops_.empty()) drops_.front().IsFirst = true;
    }

    const bool isLanding = drops_.size() > 1 && drops_.front().Place.y <= floor_;
    if (isLanding) {
        const Vec3 place = meet(drops_[0].Place, drops_[1].Place, floor_);
        Landed.Fire(place.x);
        if (splash_) {
            splash_->transform().setPosition(place);
            splash_->startColor.keys = {{0, lerp(drops_[0].Colour, {1, 1, 1, 1}, 0.25f)}};
        }
    }
    if (splash_ && isLanding != splash_->isPlaying()) isLanding ? splash_->play() : splash_->stop();
}

void PouringStream::buildMesh() {
    Mesh& mesh = this->mesh();
    mesh.clear();
    for (size_t i = 0; i < drops_.size(); ++i) {
        const Drop& drop = drops_[i];
        Vec3 place = drop.Place;
        if (place.y < floor_ && i + 1 < drops_.size()) place = meet(place, drops_[i + 1].Place, floor_);
        const float thinner = std::sqrt(kStartSpeed / std::max(kStartSpeed, -drop.Speed.y));
        const float ripple = 1 + 0.12f * std::sin(place.y * 9 + Time::time() * 24);
        const bool isTip = i == 0 && drop.Place.y > floor_;
        const float width = isTip ? 0.01f : kHalfWidth * std::max(0.4f, thinner) * ripple;
        const Color edge = drop.Colour, middle = lerp(drop.Colour, {1, 1, 0.95f, 1}, 0.35f);
        const Color clear{edge.r, edge.g, edge.b, 0};
        for (const float across : {-width - kSoftEdge, -width, -width * 0.3f, width, width + kSoftEdge})
            mesh.vertices.push_back(place + Vec3(across, 0));
        mesh.colors.insert(mesh.colors.end(), {clear, edge, middle, edge, clear});
        if (i == 0 || drop.IsFirst) continue;
        const int a = int(i - 1) * 5, b = int(i) * 5;
        for (const int side : {0, 1, 2, 3})
            mesh.triangles.insert(mesh.triangles.end(),
                                  {a + side, b + side, b + side + 1, a + side, b + side + 1, a + side + 1});
    }
}
