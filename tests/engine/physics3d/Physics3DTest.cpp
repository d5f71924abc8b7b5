/*
 * Casts rays and spheres into a small scene and lets a body fall, checking what is met and which
 * listeners are told. Both tests build their scenes through place(), which returns the new
 * component for further settings. The second test then advances time with run() and reads
 * velocities and the listeners' counts.
 */
#include "engine/physics3d/Physics3D.h"
#include "engine/test/TestApp.h"

namespace engine {
namespace {

struct Physics3DTest : TestApp {
    void SetUp() override { boot(); }
    template <class T> T& place(const char* name, Vec3 at, Vec3 turned = {}) {
        GameObject& object = GameObject::create(name);
        object.transform().setPosition(at);
        object.transform().setEuler(turned);
        return object.add<T>();
    }
};

struct Listener : Component, TriggerHandler {
    int entered = 0;
    void onTriggerEnter(Collider3D&) override { ++entered; }
};

}

TEST_F(Physics3DTest, WhatARayOrAThickRayMeetsFirst) {
    place<BoxCollider>("floor", {0, -0.5f, 0}).size = {100, 1, 100};
    place<BoxCollider>("turned", {10, 5, 0}, {0, 0, 45});
    place<SphereCollider>("ball", {0, 5, 0});
    // This ball and the next stand above the first one, in the path of the downward rays, so
    // either would be met first if its layer or its disabled state were ignored.
    place<SphereCollider>("hidden", {0, 8, 0}).object().layer = 2;
    place<SphereCollider>("off", {0, 7, 0}).setEnabled(false);

    // The turned box points an edge at the ray, half a diagonal from its centre: a sphere of
    // radius 1 starting 5 away travels 5 - 0.707 - 1 = 3.293.
    const float corner = std::sqrt(0.5f);
    const struct {
        Vec3 from, direction;
        float radius, reach;
        std::string_view met;
        float distance;
        Vec3 normal;
    } cases[] = {
        {{0, 10, 0}, {0, -2, 0}, 0, 100, "ball", 4.5f, {0, 1, 0}},
        {{0, 10, 0}, {0, -1, 0}, 0.25f, 100, "ball", 4.25f, {0, 1, 0}},
        {{0, 10, 0}, {0, -1, 0}, 0, 4.4f, "", 0, {}},
        {{0, 5, 0}, {0, -1, 0}, 0, 100, "floor", 5, {0, 1, 0}}, // from within the ball
        {{3, 1, 0}, {1, -0.01f, 0}, 0, 1000, "", 0, {}},        // flat, and past the floor's edge
        {{3, 0.1f, 0}, {1, -0.01f, 0}, 0, 1000, "floor", 10, {0, 1, 0}},
        {{5, 5, 0}, {1, 0, 0}, 1, 100, "turned", 5 - corner - 1, {-1, 0, 0}},
        {{0, 0.5f, 0}, {0, 1, 0}, 1, 2, "", 0, {}}, // touches the floor, but leaves it
        {{20, 0.5f, 0}, {0, -1, 0}, 0.6f, 3, "floor", -0.1f, {0, 1, 0}},
    };
    for (const auto& [from, direction, radius, reach, met, distance, normal] : cases) {
        SCOPED_TRACE(testing::Message() << from.x << ' ' << from.y << " radius " << radius << " reach " << reach);
        const auto hit = Physics3D::sphereCast(from, radius, direction, reach);
        ASSERT_EQ(hit ? hit->collider->object().name : "", met);
        if (!hit) continue;
        // The table's -0.1 is a height of 0.5 less a radius of 0.6: the sphere overlaps the floor
        // from the start, and the hit is reported at 0.
        EXPECT_NEAR(hit->distance, std::max(distance, 0.0f), 0.002f);
        EXPECT_NEAR((hit->normal - normal).length(), 0, 0.01f);
    }
}

TEST_F(Physics3DTest, ABodyFallsAndIsToldOnceForEachTriggerItComesInto) {
    auto& trigger = place<BoxCollider>("trigger", {0, 2, 0});
    trigger.trigger = true;
    auto& listener = trigger.object().add<Listener>();
    auto& wall = place<BoxCollider>("wall", {0, 2, 0}).object().add<Listener>();

    auto& body = place<SphereCollider>("body", {2, 4, 0}).object().add<Rigidbody>();
    body.mass = 2;
    body.addForce({100, 0, 0});
    run(1);
    // 100 / 2 accelerates by 50, so a speed of 1 means one step of 0.02 seconds.
    EXPECT_NEAR(body.velocity.x, 1, 0.001f) << "a force acts for one step";
    EXPECT_NEAR(body.velocity.y, -9.81f, 0.4f);
    EXPECT_EQ(listener.entered, 0) << "it flew past";

    // Trigger and wall fill the same space, so the body now meets both, yet the wall's listener
    // must hear nothing.
    body.velocity = {0, 0, 0};
    body.transform().setPosition({0, 4, 0});
    run(1.2f);
    EXPECT_EQ(listener.entered, 1);
    EXPECT_EQ(wall.entered, 0);
}

}
