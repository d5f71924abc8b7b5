#include "engine/anim/ParticleSystem.h"

#include "engine/anim/Graph.h"
#include "engine/anim/StepList.h"
#include "engine/core/Random.h"
#include "engine/render/WorldPainter.h"
#include "engine/time/Timers.h"

#include <algorithm>
#include <numbers>

namespace engine {

namespace {

StepList<ParticleSystem>& running() {
    static auto* running = new StepList<ParticleSystem>;
    return *running;
}

float within(Vec2 range) { return Random::range(range.x, range.y); }

// Particles turn towards the camera wherever it stands, and lean with their system.
Quat facingRotation(const ParticleSystem& system, const Lens& lens) {
    if (system.worldSpace) return lens.rotation();
    const Vec3 up = lens.rotation().inverse() * (system.transform().rotation() * Vec3{0, 1, 0});
    return lens.rotation() * Quat::aroundAxis({0, 0, 1}, std::atan2(-up.x, up.y) * kDegrees);
}

// What a particle keeps beside what is seen of it.
struct Course {
    Vec3 position, velocity;
    float age = 0, life = 1, size = 1, spin = 0, swing = 0, swingPhase = 0;
    Color color;
};

}

struct ParticleSystem::Impl {
    std::vector<Particle> seen;
    std::vector<Course> courses; // in step with `seen`
    bool emitting = false;
    float due = 0; // particles that time has earned

    void emit(const ParticleSystem& system);
    void step(ParticleSystem& system, float seconds);
    void moveAll(const ParticleSystem& system, float seconds);
    void emitAll(ParticleSystem& system, float seconds);
};

void ParticleSystem::Impl::emit(const ParticleSystem& system) {
    if (int(seen.size()) >= system.maxParticles) return;
    auto inside = [](float width) { return Random::range(-width / 2, width / 2); };
    const float angle = (system.direction + inside(system.spread)) / kDegrees;
    Course course;
    course.position = {inside(system.area.x), inside(system.area.y), inside(system.area.z)};
    course.velocity = Vec3{std::cos(angle), std::sin(angle)} * within(system.speed);
    if (system.round) course.velocity = Quat::fromEuler({0, Random::range(0.0f, 360.0f), 0}) * course.velocity;
    if (system.worldSpace) {
        const Transform& place = system.transform();
        course.velocity = place.toWorld(course.velocity) - place.toWorld({});
        course.position = place.toWorld(course.position);
    }
    course.life = std::max(0.01f, within(system.lifetime));
    course.size = within(system.size);
    course.spin = within(system.spin);
    course.swingPhase = Random::value();
    course.color = system.startColor.at(Random::value());
    courses.push_back(course);
    seen.push_back({.angle = within(system.startAngle)});
}

void ParticleSystem::Impl::moveAll(const ParticleSystem& system, float seconds) {
    size_t kept = 0;
    for (size_t i = 0; i < seen.size(); ++i) {
        Course& course = courses[i];
        course.age += seconds;
        if (course.age >= course.life) continue;
        course.velocity += system.gravity * seconds;
        course.position += course.velocity * seconds;

        Particle& particle = seen[i];
        const float part = course.age / course.life;
        particle.angle += course.spin * seconds;
        particle.position = course.position;
        if (system.sway.y > 0)
            particle.position.x += system.sway.x * std::sin(2 * std::numbers::pi_v<float> *
                                                            (course.age / system.sway.y + course.swingPhase));
        particle.size = course.size * (system.sizeOverLife ? system.sizeOverLife->at(part) : 1);
        particle.color = system.colorOverLife ? course.color * system.colorOverLife->at(part) : course.color;
        courses[kept] = course;
        seen[kept++] = particle;
    }
    courses.resize(kept);
    seen.resize(kept);
}

void ParticleSystem::Impl::emitAll(ParticleSystem& system, float seconds) {
    const float before = system.time, round = std::max(system.duration, 0.01f);
    system.time += seconds;
    const float end = system.loop ? system.time : std::min(system.time, system.duration);
    const auto roundsBegun = [&](float time) { return system.loop ? std::ceil(time / round) : float(time > 0); };
    for (int bursts = int(roundsBegun(system.time) - roundsBegun(before)); bursts > 0; --bursts)
        for (int i = 0; i < system.burst; ++i) emit(system);
    due += std::max(0.0f, end - before) * system.rate;
    for (; due >= 1; --due) emit(system);
    if (!system.loop && system.time >= system.duration) emitting = false;
}

void ParticleSystem::Impl::step(ParticleSystem& system, float seconds) {
    if (emitting) emitAll(system, seconds);
    moveAll(system, seconds);
}

ParticleSystem::ParticleSystem() : impl_(std::make_unique<Impl>()) {}
ParticleSystem::~ParticleSystem() = default;

void ParticleSystem::play(bool children) {
    if (children)
        for (ParticleSystem* below : object().allInChildren<ParticleSystem>())
            if (below != this) below->play(false);
    if (!activeAndEnabled()) return;
    time = 0;
    impl_->due = 0;
    impl_->emitting = true;
    if (!prewarm || !loop) return;
    constexpr float step = 0.05f;
    for (float warmed = 0; warmed < duration; warmed += step) impl_->step(*this, step);
}

void ParticleSystem::stop(bool children) {
    if (children)
        for (ParticleSystem* below : object().allInChildren<ParticleSystem>(true))
            if (below != this) below->stop(false);
    impl_->emitting = false;
}

bool ParticleSystem::isPlaying() const { return impl_->emitting; }
const std::vector<Particle>& ParticleSystem::particles() const { return impl_->seen; }

void ParticleSystem::onEnable() {
    running().add(*this);
    if (playOnAwake) play(false);
}

void ParticleSystem::onDisable() {
    running().remove(*this);
    impl_->emitting = false;
    impl_->courses.clear();
    impl_->seen.clear();
}

void ParticleSystem::paint(WorldPainter& painter) const {
    const Sprite* picture = sprite.get();
    if (!picture) return;
    const Transform& place = transform();
    auto toWorld = [&](Vec3 point) { return worldSpace ? point : place.toWorld(point); };
    const Quat facing = facingRotation(*this, painter.lens());
    const Vec3 scale = worldSpace ? Vec3{1, 1, 1} : place.worldScale();
    std::vector<std::pair<float, const Particle*>> order; // by distance, the farthest first
    for (const Particle& particle : impl_->seen)
        order.emplace_back(painter.lens().flat() ? 0 : painter.lens().toScreen(toWorld(particle.position)).z,
                           &particle);
    std::ranges::stable_sort(order, std::greater(), [](const auto& entry) { return entry.first; });
    for (const auto& [distance, particle] : order) {
        const Vec2 half = picture->size() * (particle->size / kPixelsPerUnit / 2);
        const float angle = particle->angle / kDegrees, sine = std::sin(angle), cosine = std::cos(angle);
        const Vec3 along = facing * scaled({half.x * cosine, half.x * sine}, scale);
        const Vec3 up = facing * scaled({-half.y * sine, half.y * cosine}, scale);
        const Vec3 middle = toWorld(particle->position);
        painter.quad({middle - along - up, middle - along + up, middle + along + up, middle + along - up}, sprite,
                     particle->color, drawnWith(), glow);
    }
}

void AnimAccess::step(ParticleSystem& particles) { particles.impl_->step(particles, Time::delta()); }

void stepParticles() {
    running().forEach("particles", [](ParticleSystem& particles) { AnimAccess::step(particles); });
}

}
