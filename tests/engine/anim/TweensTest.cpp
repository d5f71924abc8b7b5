#include "engine/anim/Tweens.h"
#include "engine/core/Transform.h"
#include "engine/render/Renderer.h"
#include "engine/test/TestApp.h"

namespace engine {
namespace {

struct TweensTest : TestApp {
    void SetUp() override {
        boot();
        object = &GameObject::create("Glass");
    }
    Vec3 position() const { return object->transform().position(); }
    GameObject* object = nullptr;
};

TEST_F(TweensTest, RunsFromWhereItIsToExactlyTheEnd) {
    bool done = false;
    object->transform().setPosition({1, 2, 3});
    auto tween = Tweens::moveX(*object, 0.3f, 0.5f).delay(0.5f).onDone([&] { done = true; });
    run(0.4f);
    object->transform().setPosition({2.3f, 2, 3});
    EXPECT_TRUE(tween.running());
    run(0.35f);
    EXPECT_NEAR(position().x, 1.3f, 0.1f) << "it starts from the value after the delay";
    EXPECT_FALSE(done);
    run(0.3f);
    EXPECT_TRUE(done);
    EXPECT_EQ(position(), (Vec3{0.3f, 2, 3}));
    EXPECT_FALSE(tween.running());
    tween.cancel(true);
}

TEST_F(TweensTest, NoTimeMeansTheNextTweenPhase) {
    int done = 0;
    Tweens::move(*object, {5, 0, 0}, 0).onDone([&] {
        ++done;
        Tweens::move(*object, {6, 0, 0}, 0).onDone([&] { ++done; });
    });
    EXPECT_EQ(position(), Vec3{});
    frames();
    EXPECT_EQ(done, 1);
    EXPECT_EQ(position().x, 5);
    frames();
    EXPECT_EQ(done, 2);
}

TEST_F(TweensTest, CancellingIsSilentUnlessItCompletes) {
    int done = 0;
    auto count = [&] { ++done; };
    auto silent = Tweens::moveX(*object, 1, 1).onDone(count);
    Tweens::moveY(*object, 2, 1).onDone(count);
    Tweens::value(*object, 0, 1, 1).onStep([](float) { throw InvalidOperation("broken step"); }).onDone(count);
    expectError("broken step");
    frames();
    silent.cancel();
    Tweens::cancelAll(*object, true);
    EXPECT_EQ(done, 2);
    EXPECT_EQ(position().y, 2);
    EXPECT_LT(position().x, 0.1f);
    frames();
    EXPECT_EQ(Tweens::count(), 0);
}

TEST_F(TweensTest, EndsSilentlyWithItsObjectButRunsWhileItIsInactive) {
    bool done = false;
    GameObject& other = GameObject::create("Other");
    Tweens::moveX(other, 1, 0.1f).onDone([&] { done = true; });
    destroy(other);
    GameObject& last = GameObject::create("Last");
    Tweens::value(last, 0, 1, 0).onStep([&](float) { destroy(last); }).onDone([&] { done = true; });
    object->setActive(false);
    Tweens::moveX(*object, 1, 0.1f);
    run(0.2f);
    EXPECT_FALSE(done);
    EXPECT_EQ(position().x, 1);
}

TEST_F(TweensTest, WhatEndsWithATweenMayStartOthers) {
    const auto startMany = [this](int*) {
        for (int i = 0; i < 100; ++i) Tweens::value(*object, 0, 1, 0.1f);
    };
    Tweens::value(*object, 0, 1, 0).onDone([held = std::shared_ptr<int>(nullptr, startMany)] {});
    Tweens::value(*object, 0, 1, 0.1f);
    frames();
    EXPECT_EQ(Tweens::count(), 101);
}

TEST_F(TweensTest, PingPong) {
    float seen = -1, highest = 0;
    bool done = false;
    Tweens::value(*object, 0, 1, 0.5f).pingPong(2).onDone([&] { done = true; }).onStep([&](float value) {
        seen = value;
        highest = std::max(highest, value);
    });
    auto endless = Tweens::value(*object, 0, 1, 0.01f).pingPong();
    run(0.9f);
    EXPECT_FALSE(done);
    run(0.2f);
    EXPECT_TRUE(done);
    EXPECT_EQ(seen, 0);
    EXPECT_GT(highest, 0.95f);
    EXPECT_TRUE(endless.running());
    endless.cancel();
}

TEST_F(TweensTest, TurnsTheShorterWay) {
    object->transform().setEuler({0, 0, 350});
    Tweens::rotateZ(*object, 20, 1);
    run(0.5f);
    const float half = object->transform().euler().z;
    EXPECT_TRUE(half < 10 || half > 355) << half;
    run(0.6f);
    EXPECT_NEAR(object->transform().euler().z, 20, 0.01f);
    Tweens::rotateBy(*object, {0, 0, 1}, 270, 1);
    run(0.5f);
    EXPECT_NEAR(object->transform().euler().z, 155, 5) << "a given angle is turned in full";
}

TEST_F(TweensTest, AlphaFadesActiveChildrenFromTheirOwnValue) {
    auto& own = object->add<SpriteRenderer>();
    auto& shown = GameObject::create("Shown", &object->transform()).add<SpriteRenderer>();
    auto& hidden = GameObject::create("Hidden", &object->transform()).add<SpriteRenderer>();
    hidden.object().setActive(false);
    shown.setColor({1, 0, 0, 0.5f});
    Tweens::alpha(*object, 0, 1);
    run(0.5f);
    EXPECT_NEAR(own.color().a, 0.5f, 0.05f);
    EXPECT_NEAR(shown.color().a, 0.25f, 0.05f);
    EXPECT_EQ(shown.color().r, 1);
    EXPECT_EQ(hidden.color().a, 1);
}

TEST(Ease, EveryCurveRunsFromZeroToOneWithoutAJump) {
    for (int i = 0; i <= int(Ease::InOutBounce); ++i) {
        const Ease ease = Ease(i);
        EXPECT_EQ(eased(ease, 0), 0) << i;
        EXPECT_EQ(eased(ease, 1), 1) << i;
        for (float t = 0; t < 1; t += 0.001f)
            ASSERT_LT(std::abs(eased(ease, t + 0.001f) - eased(ease, t)), 0.02f) << i << " at " << t;
    }
    EXPECT_FLOAT_EQ(eased(Ease::InQuad, 0.5f), 0.25f);
    EXPECT_FLOAT_EQ(eased(Ease::OutCubic, 0.5f), 0.875f);
    EXPECT_FLOAT_EQ(eased(Ease::InOutQuad, 0.25f), 0.125f);
    EXPECT_FLOAT_EQ(eased(Ease::OutBounce, 0.8f), 0.94f);
}

TEST(Curve, PassesThroughItsKeysAndReadsBothForms) {
    FieldReader reader("test");
    Curve curve;
    readField(Json::parse("[[1,1,0,0],[0,0,0,0],[2,5]]"), curve, reader);
    EXPECT_EQ(curve.at(-1), 0);
    EXPECT_FLOAT_EQ(curve.at(0.5f), 0.5f);
    EXPECT_LT(curve.at(0.1f), 0.05f) << "level at the start";
    EXPECT_EQ(curve.at(1), 1);
    EXPECT_EQ(curve.at(9), 5);
    EXPECT_EQ(Curve().at(1), 0);
    EXPECT_FLOAT_EQ(Curve::linear(2, 4).at(0.25f), 2.5f);

    Gradient gradient;
    readField(Json::parse(R"([[0,"#000000"],[1,[1,1,1,0]]])"), gradient, reader);
    EXPECT_EQ(gradient.at(0.5f), (Color{0.5f, 0.5f, 0.5f, 0.5f}));
    readField(Json("#ff0000"), gradient, reader);
    EXPECT_EQ(gradient.at(0.5f), (Color{1, 0, 0, 1}));
    EXPECT_EQ(reader.errors(), 0);
}

}
}
