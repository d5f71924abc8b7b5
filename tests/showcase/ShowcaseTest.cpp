#include "engine/anim/ParticleSystem.h"
#include "engine/audio/Audio.h"
#include "engine/render/Camera.h"
#include "engine/test/Paths.h"
#include "engine/test/TestApp.h"
#include "engine/ui/Graphic.h"
#include "showcase/Checks.h"
#include "showcase/EffectCycler.h"
#include "showcase/EffectHelpers.h"
#include "showcase/EffectPlayers.h"
#include "showcase/Effects.h"
#include "showcase/ObjectCycler.h"
#include "showcase/ProjectileLauncher.h"
#include "showcase/ShowcaseSceneMenu.h"
#include "showcase/ShowcaseTypes.h"

#include <gmock/gmock.h>
#include <malloc.h>

using namespace engine;
using testing::ElementsAre;

namespace {

struct ShowcaseTest : TestApp {
    void SetUp() override {
        registerShowcaseTypes();
        boot({}, {.content = buildPath("content"), .projectScene = "showcase/program.json"});
    }
    void open(int number) {
        ShowcaseSceneMenu::LoadShowcaseScene(number);
        frames(3);
    }
    template <class T> T& the() { return *findObjects<T>().at(0); }
    void pointAtWorld(Vec3 place) { pointAt(Camera::main()->worldToScreen(place).xy()); }
    void throwAt(Vec3 place) {
        pointAtWorld(place);
        tap("mouse/left");
    }
    std::string shown(std::string_view label) { return findByName(label)->get<Label>()->text(); }
    int named(std::string_view start) {
        int count = 0;
        for (Transform* transform : findObjects<Transform>()) count += transform->object().name.starts_with(start);
        return count;
    }
};

}

TEST_F(ShowcaseTest, EverySceneBearsEveryKeyAndLeavesNothingBehind) {
    size_t memory = 0;
    for (int round = 0; round < 3; ++round) {
        for (int number = 1; number <= kShowcaseScenes; ++number) {
            SCOPED_TRACE(number);
            open(number);
            ASSERT_EQ(findObjects<ShowcaseSceneMenu>().size(), 1u);
            for (const char* key : {"d", "right", "a", "left", "l", "j", "h", "k", "l", "j", "h", "k"})
                tap(std::string("keyboard/") + key);
            throwAt({0, 0.5f, 1});
            press("mouse/right");
            pointAt({1200, 500});
            release("mouse/right");
            play("0 scroll 0 1", 0.5f);
        }
        if (round == 0) memory = mallinfo2().uordblks;
    }
    EXPECT_LT(mallinfo2().uordblks, memory + 500'000);
}

TEST_F(ShowcaseTest, TheCameraStaysWithinItsLimitsAndInFrontOfWhatBlocksIt) {
    const float clamped[][4] = {// angle, from, to, result
                                {-370, -20, 80, -10}, {370, -20, 80, 10},   {-30, -20, 80, -20},
                                {100, -20, 80, 80},   {-800, -20, 80, -20}, {5, 10, 0, 10}};
    for (const auto& [angle, min, max, result] : clamped) EXPECT_EQ(OrbitCamera::ClampAngle(angle, min, max), result);

    auto& target = GameObject::create("Target");
    auto& camera = GameObject::create("Camera").add<OrbitCamera>();
    camera.target = target.transform();
    camera.transform().setPosition({0, 0, -12});
    auto& wall = GameObject::create("Wall").add<BoxCollider>();
    wall.transform().setPosition({0, 0, -3.5f});
    frames(1);
    EXPECT_NEAR(camera.distance, 9, 0.01f);
    frames(1);
    EXPECT_NEAR(camera.distance, 6, 0.01f) << "9, and the wall is still there";
    frames(1);
    EXPECT_NEAR(camera.distance, 5, 0.01f) << "from the least distance";
    destroy(wall.object());
    frames(1);
    EXPECT_NEAR(camera.distance, 8, 0.01f);

    camera.StartAutoRotate();
    run(1);
    EXPECT_GT(camera.yaw, 1);
    press("mouse/right");
    EXPECT_FALSE(camera.autoRotating) << "the player has taken over";
}

TEST_F(ShowcaseTest, TheCyclerStepsRoundItsEndsAndPlaysShortEffectsAgain) {
    open(13); // by itself, from a pool
    auto& pooled = the<PooledEffectCycler>();
    EXPECT_EQ(shown(kEffectName), "The glow of a finished drink");
    EXPECT_EQ(shown(kEffectCounter), "1 / 2");
    run(2.6f);
    EXPECT_EQ(pooled.index, 1) << "after its two seconds and a half";
    tap("keyboard/d");
    EXPECT_EQ(pooled.index, 0);
    tap("keyboard/a");
    EXPECT_EQ(shown(kEffectCounter), "2 / 2");

    open(12);
    auto& cycler = the<EffectCycler>();
    tap("keyboard/right");
    const Ref<GameObject> drops = cycler.current;
    EXPECT_EQ(drops->get<ParticleSystem>()->aliveCount(), 5);
    run(0.8f);
    EXPECT_EQ(drops->get<ParticleSystem>()->aliveCount(), 0);
    EXPECT_TRUE(until([&] { return drops->get<ParticleSystem>()->aliveCount() == 5; }, 0.5f));

    expectError("takes no time");
    cycler.extraWait = -1;
    tap("keyboard/right");
    run(1);
    EXPECT_EQ(errors().size(), 1u);
}

TEST_F(ShowcaseTest, AnEffectIsHeardAsLongAsItIsShownUnlessItIsMuted) {
    constexpr float fade = 1.6f;
    open(3);
    EXPECT_EQ(Audio::playingCount(), 1) << "the rain";
    run(1);
    tap("keyboard/d");
    run(fade);
    EXPECT_EQ(Audio::playingCount(), 1) << "harder rain, and no other";
    the<EffectCycler>().muteAudio = true;
    tap("keyboard/a");
    run(fade);
    EXPECT_EQ(Audio::playingCount(), 0);

    open(25);
    throwAt({1, 1.6f, 2.8f});
    EXPECT_TRUE(until([] { return Audio::playingCount() == 1; }, 1)) << "a snowball on the wall";
}

TEST_F(ShowcaseTest, TheLauncherThrowsTheChosenOneAtWhatIsClicked) {
    open(27);
    auto& launcher = the<ProjectileLauncher>();
    const std::pair<const char*, int> keys[] = {{"a", 4}, {"left", 3}, {"d", 4}, {"right", 0}, {"right", 1}};
    for (const auto& [key, index] : keys) {
        tap(std::string("keyboard/") + key);
        EXPECT_EQ(launcher.index, index) << key;
    }
    EXPECT_EQ(shown(kEffectName), "Honey");

    throwAt({1, 1.6f, 2.8f});
    ASSERT_EQ(findObjects<Projectile>().size(), 1u);
    EXPECT_TRUE(until([&] { return findObjects<Projectile>().empty(); }, 1));
    const GameObject* impact = findByName("Honey bursts");
    ASSERT_TRUE(impact);
    EXPECT_NEAR(impact->transform().position().z,
                2.8f - the<ProjectileLauncher>().projectiles[0]->peek<Projectile>()->surfaceOffset, 0.01f);
    EXPECT_EQ(named("Drop trail"), 1) << "it lingers";
    run(2.1f);
    EXPECT_EQ(named("Drop trail"), 0);
    run(1.5f);
    EXPECT_FALSE(findByName("Honey bursts"));

    throwAt({0, 40, 60}); // the sky
    EXPECT_TRUE(findObjects<Projectile>().empty());
    click(*findByName("Scene 5"));
    EXPECT_TRUE(findObjects<Projectile>().empty());
    frames(2);
    EXPECT_EQ(shown("Title"), "5  Smoke from the chimney");
}

TEST_F(ShowcaseTest, ATargetBurstsOnceAndComesBack) {
    open(28);
    RespawningTarget& target = *findObjects<RespawningTarget>().at(1);
    throwAt(target.transform().position());
    EXPECT_TRUE(until([&] { return !target.targetRenderer->enabled(); }, 1));
    EXPECT_EQ(named("A spark bursts"), 1);
    run(2.8f);
    EXPECT_FALSE(target.targetRenderer->enabled());
    run(0.4f);
    EXPECT_TRUE(target.targetRenderer->enabled() && target.targetCollider->enabled());
}

TEST_F(ShowcaseTest, WhatIsPlacedStaysAsLongAsItsKindSays) {
    open(29); // candles and lanterns stay, a flash does not
    auto& cycler = the<ObjectCycler>();
    const struct {
        const char* input;
        int placed;
        std::string_view label;
    } steps[] = {
        {"click", 1, "Candle  (1 / 3)"},  {"click", 2, "Candle  (1 / 3)"}, {"d", 0, "Lantern  (2 / 3)"},
        {"click", 1, "Lantern  (2 / 3)"}, {"d", 0, "Flash  (3 / 3)"},      {"click", 1, "Flash  (3 / 3)"},
        {"d", 1, "Candle  (1 / 3)"},      {"a", 0, "Flash  (3 / 3)"},      {"click", 1, "Flash  (3 / 3)"},
        {"wait", 0, "Flash  (3 / 3)"},
    };
    for (const auto& [input, placed, label] : steps) {
        SCOPED_TRACE(testing::Message() << input << ", then " << label);
        if (std::string_view(input) == "click")
            throwAt({0.5f, 0, 0});
        else if (std::string_view(input) == "wait")
            run(2.1f);
        else
            tap(std::string("keyboard/") + input);
        frames(1);
        EXPECT_EQ(named("Placed"), placed);
        EXPECT_EQ(shown(kEffectName), label);
    }
    throwAt({0.5f, 0, 0});
    const Vec3 place = cycler.spawned.back()->position();
    EXPECT_NEAR((place - Vec3{0.5f, 0.5f, 0}).length(), 0, 0.05f) << "with its offset";

    click(*findByName("Next"));
    frames(1);
    EXPECT_EQ(shown("Hint"), "The next one");
    EXPECT_EQ(cycler.index, 0) << "the button steps on and places nothing";
    EXPECT_EQ(cycler.spawned.size(), 1u);
    pointAt({960, 900});
    EXPECT_EQ(shown("Hint"), "");
}

// Each of these would divide by nothing, begin again in every frame, or reach for what is not there.
TEST_F(ShowcaseTest, AMistakeInASceneIsSaidOnce) {
    auto add = [](auto* type, auto&& set) {
        auto& object = GameObject::create("Wrong");
        object.add<Light>();
        set(object.add<std::remove_pointer_t<decltype(type)>>());
    };
    auto nothing = [](auto&) {};
    const Ref<Prefab> steam = Assets::get<Prefab>("prefabs/effects/steam.json");
    const struct {
        std::string_view error;
        std::function<void()> make;
    } mistakes[] = {
        {"no effects to show", [&] { add((EffectCycler*)nullptr, nothing); }},
        {"no effects to show", [&] { add((PooledEffectCycler*)nullptr, nothing); }},
        {"no effect to play", [&] { add((EffectSequencer*)nullptr, nothing); }},
        {"need a lifetime",
         [&] { add((EffectSequencer*)nullptr, [&](auto& it) { it.prefabs = {steam}, it.lifetime = 0; }); }},
        {"no effect to repeat", [&] { add((EffectRepeater*)nullptr, nothing); }},
        {"needs an interval",
         [&] { add((EffectRepeater*)nullptr, [&](auto& it) { it.prefab = steam, it.interval = 0; }); }},
        {"no projectiles", [&] { add((ProjectileLauncher*)nullptr, nothing); }},
        {"needs a launcher", [&] { add((LauncherLabel*)nullptr, nothing); }},
        {"needs a body", [&] { add((Projectile*)nullptr, nothing); }},
        {"nothing to place", [&] { add((ObjectCycler*)nullptr, nothing); }},
        {"time to fade", [&] { add((LightFade*)nullptr, [](auto& it) { it.duration = 0; }); }},
        {"a time and a size", [&] { add((StretchPulse*)nullptr, [](auto& it) { it.duration = 0; }); }},
        {"no sound to vary", [&] { add((PitchRandomizer*)nullptr, nothing); }},
        {"a target needs", [&] { add((RespawningTarget*)nullptr, nothing); }},
        {"a list, its entries", [&] { add((ShowcaseSceneMenu*)nullptr, nothing); }},
        {"no showcase scene 32", [] { ShowcaseSceneMenu::LoadShowcaseScene(32); }},
    };
    for (const auto& [error, make] : mistakes) {
        SCOPED_TRACE(error);
        expectError(error);
        const size_t before = errors().size();
        make();
        run(1.5f);
        tap("keyboard/d");
        tap("keyboard/a");
        EXPECT_EQ(errors().size(), before + 1);
    }
}
