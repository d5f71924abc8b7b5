#include "engine/anim/Animator.h"
#include "engine/anim/ParticleSystem.h"
#include "engine/core/Transform.h"
#include "engine/core/Types.h"
#include "engine/test/TestApp.h"

namespace engine {
namespace {

std::string heard;

struct Teller : StateBehaviour {
    std::string name;
    void onEnter(Animator& animator, int) override { heard += "+" + name + (animator.isIn(name) ? " " : "? "); }
    void onExit(Animator&, int) override { heard += "-" + name + " "; }
    static constexpr auto kFields = fields<&Teller::name>();
};
struct Bell : Component {
    void ring(std::string text) { heard += text + " "; }
    static constexpr auto kMethods = std::tuple{method("ring", &Bell::ring)};
};

struct Eager : Component {
    void ring(std::string) { get<Animator>()->setTrigger("open"); }
    static constexpr auto kMethods = std::tuple{method("ring", &Eager::ring)};
};

struct AnimatorTest : TestApp {
    void SetUp() override {
        registerTypes<Teller, Bell, Eager>();
        write("opening.json", R"({"length":0.5,"tracks":[
            {"path":"Lid","key":"localPosition","keys":[[0,[0,0]],[0.5,[4,0]]]},
            {"path":"Lid","key":"active","keys":[[0,true],[0.4,false]]}],
          "events":[{"at":0.5,"method":"ring","arg":"end"},{"at":0,"method":"ring","arg":"begin"}]})");
        write("box.json",
              R"({"params":{"open":"trigger","locked":"bool","count":"int"},"layers":[{"default":"Closed","states":{
            "Closed":{"length":2,"behaviours":[{"type":"Teller","name":"Closed"}],
                      "to":[{"state":"Opening","if":{"open":true,"locked":false}},{"state":"Open","if":{"count":{"above":2}}}]},
            "Opening":{"clip":"opening.json","behaviours":[{"type":"Teller","name":"Opening"}],"to":[{"state":"Open","atEnd":true}]},
            "Open":{"length":1,"loop":true}}}]})");
        boot();
        heard.clear();
        box = &GameObject::create("Box");
        lid = &GameObject::create("Lid", &box->transform());
        box->add<Bell>();
        animator = &box->add<Animator>();
        animator->setGraph(Assets::get<AnimatorGraph>("box.json"));
    }
    std::string taken() { return std::exchange(heard, {}); }
    GameObject *box = nullptr, *lid = nullptr;
    Animator* animator = nullptr;
};

TEST_F(AnimatorTest, StatesFollowParametersAndTheirOwnEnd) {
    EXPECT_EQ(animator->current().name, "Closed");
    EXPECT_EQ(animator->current().length, 2);
    animator->setBool("locked", true);
    animator->setTrigger("open");
    frames();
    EXPECT_TRUE(animator->isIn("Closed"));
    EXPECT_TRUE(animator->getBool("open")) << "a trigger waits until it is used";
    animator->setBool("locked", false);
    frames();
    EXPECT_TRUE(animator->isIn("Opening"));
    EXPECT_FALSE(animator->getBool("open"));
    EXPECT_EQ(taken(), "+Closed -Closed +Opening begin ");
    run(0.25f);
    EXPECT_NEAR(lid->transform().localPosition().x, 2, 0.2f);
    EXPECT_TRUE(lid->activeSelf());
    run(0.35f);
    EXPECT_EQ(taken(), "end -Opening ");
    EXPECT_TRUE(animator->isIn("Open"));
    EXPECT_EQ(lid->transform().localPosition().x, 4);
    EXPECT_FALSE(lid->activeSelf());

    animator->rebind();
    EXPECT_TRUE(animator->isIn("Closed"));
    EXPECT_EQ(lid->transform().localPosition().x, 0);
    EXPECT_TRUE(lid->activeSelf());
}

TEST_F(AnimatorTest, ATriggerSetAgainWhileItIsUsedStays) {
    box->add<Eager>();
    animator->setTrigger("open");
    frames();
    EXPECT_TRUE(animator->isIn("Opening"));
    EXPECT_TRUE(animator->getBool("open"));
}

TEST_F(AnimatorTest, PlayTakesEffectAtOnce) {
    taken();
    EXPECT_TRUE(animator->play("Opening"));
    EXPECT_EQ(taken(), "-Closed +Opening ");
    frames(3);
    EXPECT_TRUE(animator->play("Opening"));
    EXPECT_GT(animator->current().time, 0);
    EXPECT_TRUE(animator->play("Opening", 0, 0.25f));
    EXPECT_NEAR(lid->transform().localPosition().x, 2, 0.01f);
    taken();
    frames();
    EXPECT_EQ(taken(), "") << "events before the place it was started at are skipped";
    EXPECT_FALSE(animator->play("Dancing"));
    EXPECT_TRUE(animator->isIn("Opening"));
    animator->speed = 0;
    run(1);
    EXPECT_TRUE(animator->isIn("Opening"));
}

TEST_F(AnimatorTest, DeactivationGoesBackToTheDefaultsAndDisablingFreezes) {
    animator->play("Opening");
    animator->setTrigger("open");
    animator->setInt("count", 2);
    animator->setEnabled(false);
    run(1);
    animator->setEnabled(true);
    EXPECT_TRUE(animator->isIn("Opening"));
    box->setActive(false);
    taken();
    box->setActive(true);
    EXPECT_EQ(taken(), "+Closed ");
    EXPECT_FALSE(animator->getBool("open"));
    EXPECT_EQ(animator->getInt("count"), 2);

    animator->play("Opening"); // whoever switches the part off first and the object then means the same
    animator->setTrigger("open");
    animator->setEnabled(false);
    box->setActive(false);
    box->setActive(true);
    animator->setEnabled(true);
    EXPECT_TRUE(animator->isIn("Closed"));
    EXPECT_FALSE(animator->getBool("open"));
    animator->setInt("count", 3);
    frames();
    EXPECT_TRUE(animator->isIn("Open"));
}

TEST_F(AnimatorTest, AnEasedStateSetsOutFromWhatIsThere) {
    write("up.json", R"({"length":1,"tracks":[{"path":"Lid","key":"localEuler","keys":[[0,[0,0,350]]]}]})");
    write("down.json", R"({"length":1,"tracks":[{"path":"Lid","key":"localEuler","keys":[[0,[0,0,30]]]}]})");
    write("arm.json", R"({"layers":[{"default":"Up","states":{
        "Up":{"clip":"up.json","ease":0.5},"Down":{"clip":"down.json","ease":0.5}}}]})");
    animator->setGraph(Assets::get<AnimatorGraph>("arm.json"));
    const auto turn = [&] { return std::remainder(lid->transform().localEuler().z, 360.0f); };
    EXPECT_NEAR(turn(), -10, 0.01f) << "the first state stands at once";
    animator->play("Down");
    EXPECT_NEAR(turn(), -10, 0.01f);
    run(0.25f);
    EXPECT_NEAR(turn(), 10, 3) << "the short way round";
    run(0.3f);
    EXPECT_NEAR(turn(), 30, 0.01f);
}

TEST_F(AnimatorTest, EachAnimatorHasItsOwnBehaviours) {
    auto& other = GameObject::create("Other").add<Animator>();
    other.setGraph(animator->graph());
    ASSERT_EQ(animator->behaviours<Teller>().size(), 2u);
    EXPECT_EQ(animator->behaviours<Teller>()[1]->name, "Opening");
    EXPECT_NE(animator->behaviours<Teller>()[0], other.behaviours<Teller>()[0]);
}

TEST_F(AnimatorTest, AGraphAddsToItsBase) {
    write("lamp.json", R"({"base":"box.json","params":{"lit":"bool"},"layers":[{"default":"Dark","states":{
        "Dark":{"to":[{"state":"Lit","if":{"lit":true}}]},"Lit":{}}}],
        "states":{"Opening":{"length":7},"Sinking":{}}})");
    expectError("the base has no state \"Sinking\"");
    animator->setGraph(Assets::get<AnimatorGraph>("lamp.json"));
    animator->setTrigger("open");
    animator->setBool("lit", true);
    frames();
    EXPECT_TRUE(animator->isIn("Opening"));
    EXPECT_EQ(animator->current().length, 7);
    EXPECT_TRUE(animator->isIn("Lit", 1));

    write("own.json", R"({"base":"own.json"})");
    Assets::get<AnimatorGraph>("own.json");
    expectError("own.json: .base: unknown field");
}

TEST_F(AnimatorTest, BrokenGraphsSayWhereTheyAreWrong) {
    write("bad.json", R"({"params":{"x":"number"},"layers":[{"default":"A","states":{
        "A":{"to":[{"state":"B","if":{"y":true}}]}}}]})");
    EXPECT_TRUE(Assets::get<AnimatorGraph>("bad.json"));
    expectError("bad.json: .params.x: expected trigger");
    expectError(".to[0].if.y: unknown field");
    expectError("no state \"B\" to go to");
}

TEST_F(AnimatorTest, ParticlesAreEmittedForAWhileAndLiveOn) {
    auto& drops = box->add<ParticleSystem>();
    drops.playOnAwake = false;
    drops.stop();
    frames(2);
    drops.duration = 0.5f;
    drops.rate = 20;
    drops.burst = 5;
    drops.lifetime = {1, 1};
    drops.play();
    frames();
    EXPECT_EQ(drops.aliveCount(), 5);
    run(0.6f);
    EXPECT_FALSE(drops.isPlaying());
    EXPECT_NEAR(drops.aliveCount(), 15, 1);
    run(1.1f);
    EXPECT_EQ(drops.aliveCount(), 0);

    drops.loop = true;
    drops.play();
    run(1.2f);
    EXPECT_TRUE(drops.isPlaying());
    EXPECT_NEAR(drops.time, 1.2f, 0.01f);
    drops.stop();
    EXPECT_GT(drops.aliveCount(), 0);
    drops.playOnAwake = true;
    box->setActive(false);
    EXPECT_EQ(drops.aliveCount(), 0);
    box->setActive(true);
    EXPECT_TRUE(drops.isPlaying());
}

}
}
