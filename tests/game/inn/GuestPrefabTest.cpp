/*
 * These tests load every guest prefab from the content folder, switch it on and drive its animator
 * directly, without an inn around it. SetUp collects the file names, and the tests instantiate
 * from that list. One test plays all states by name and gathers what the log complains of, one
 * waits for idle movements to start, and one follows the drinking arm frame by frame. A new guest
 * is covered by the first and the last as soon as its file lies in the folder.
 */
#include "engine/anim/Animator.h"
#include "engine/assets/Asset.h"
#include "engine/core/Log.h"
#include "engine/test/Paths.h"
#include "tests/game/composition/GameFixture.h"

#include <gmock/gmock.h>

#include <filesystem>

struct GuestPrefabTest : GameFixture {
    void SetUp() override {
        GameFixture::SetUp();
        reachTitle();
        for (const auto& file : std::filesystem::directory_iterator(sourcePath("content/prefabs/guests")))
            files.push_back("prefabs/guests/" + file.path().filename().string());
        // With an empty list the loops over the files would run zero times and pass without having
        // tested anything.
        ASSERT_FALSE(files.empty());
    }
    // Reads the graph's JSON instead of asking an animator, so the names do not depend on what a
    // guest can do. A graph without "layers" gives an empty list.
    static std::vector<std::string> states(const std::string& graph) {
        std::vector<std::string> names;
        for (const auto& layer : Assets::get<JsonFile>(graph)->json.value("layers", Json::array()))
            for (const auto& [state, what] : layer["states"].items()) names.push_back(state);
        return names;
    }
    std::vector<std::string> files;
};

// All guests share their clips, so each needs every part that a clip moves.
TEST_F(GuestPrefabTest, EveryGuestCanDoWhatItsAnimatorKnows) {
    std::vector<std::string> complaints;
    // Set before the first prefab is fetched, so that complaints about loading, instantiating and
    // playing all end up in the same list.
    Log::setListener([&](Log::Level level, const std::string& text) {
        if (level != Log::Level::Info) complaints.push_back(text);
    });
    for (const std::string& file : files) {
        const auto prefab = Assets::get<Prefab>(file);
        ASSERT_TRUE(prefab);
        GameObject& guest = Assets::instantiate(*prefab);
        EXPECT_FALSE(guest.activeSelf()) << "it would be seen before it is placed";
        guest.setActive(true);
        auto& animator = *guest.get<Animator>();
        // The shared graph is tried as well as the guest's own, because a guest with a graph of
        // its own must still answer to every state name the others know.
        for (const std::string& graph : {std::string("anim/guests/guest.json"), animator.graph()->path()})
            for (const std::string& state : states(graph)) EXPECT_TRUE(animator.play(state));
        frames();
        destroy(guest);
    }
    EXPECT_THAT(complaints, testing::IsEmpty());
}

// Whoever keeps a posture or looks aside goes on moving now and then.
TEST_F(GuestPrefabTest, NobodyFreezes) {
    GameObject& guest = Assets::instantiate(*Assets::get<Prefab>(files.front()));
    guest.setActive(true);
    auto& animator = *guest.get<Animator>();
    for (const char* posture : {"Rest", "Open", "Bow", "Ponder", "Sink"})
        for (int look : {-1, 0, 1}) {
            animator.play(posture);
            animator.setInt("look", look);
            animator.setTrigger("shift");
            animator.setTrigger("glance");
            // Both triggers read as true until the animator has used them up, so two false values
            // within four seconds mean that both movements were started.
            const auto moves = [&] { return !animator.getBool("shift") && !animator.getBool("glance"); };
            EXPECT_TRUE(until(moves, 4)) << posture << " " << look;
            EXPECT_TRUE(animator.isIn(posture));
        }
}

// Whatever happens between two poses, the sleeves end where the next joint is.
TEST_F(GuestPrefabTest, ArmsHoldTogetherAndBringTheGlassToTheLips) {
    for (const std::string& file : files) {
        GameObject& guest = Assets::instantiate(*Assets::get<Prefab>(file));
        guest.setActive(true);
        const Transform& bust = *guest.transform().find("Figure")->find("Bust");
        const Transform *arm = bust.find("Drinking arm"), *elbow = arm->find("Forearm"), *hand = elbow->find("Hand");
        const Transform* face = bust.find("Breath")->find("Neck")->find("Head")->find("Face");
        // Taken before the clip starts: where the next joint sits, seen from the one above. The
        // same offset put through the sleeve must keep landing on that joint, however the clip
        // turns or stretches the sleeve.
        const Vec3 upper = elbow->localPosition(), lower = hand->localPosition();
        auto& animator = *guest.get<Animator>();
        animator.fireEvents = false;
        animator.play("Sip");
        // Larger than any distance that could pass. If the drinking arm never appears, it stays 10
        // and the check after the loop fails.
        float toLips = 10;
        for (; animator.isIn("Sip"); frames()) {
            // In each frame exactly one of the two right arms is shown: with both there would be
            // three arms, with neither only one.
            EXPECT_NE(arm->object().activeSelf(), bust.find("Right arm")->object().activeSelf()) << file;
            if (!arm->object().activeSelf()) continue;
            EXPECT_LT((arm->find("Sleeve")->toWorld(upper) - elbow->position()).length(), 0.02f) << file;
            EXPECT_LT((elbow->find("Sleeve")->toWorld(lower) - hand->position()).length(), 0.02f) << file;
            const Vec3 lips = face->find("Mouth")->find("Calm")->position();
            toLips = std::min(toLips, (hand->find("Glass")->position() - lips).length());
        }
        EXPECT_LT(toLips, 0.06f) << file;
        destroy(guest);
    }
}
