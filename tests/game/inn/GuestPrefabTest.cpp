#include "engine/anim/Animator.h"
#include "engine/assets/Asset.h"
#include "engine/core/Log.h"
#include "engine/test/Paths.h"
#include "tests/game/composition/GameFixture.h"

#include <gmock/gmock.h>

#include <filesystem>

using GuestPrefabTest = GameFixture;

// All guests share their clips, so each needs every part that a clip moves.
TEST_F(GuestPrefabTest, EveryGuestCanDoWhatItsAnimatorKnows) {
    reachTitle();
    std::vector<std::string> complaints;
    Log::setListener([&](Log::Level level, const std::string& text) {
        if (level != Log::Level::Info) complaints.push_back(text);
    });
    int guests = 0;
    for (const auto& file : std::filesystem::directory_iterator(sourcePath("content/prefabs/guests"))) {
        const auto prefab = Assets::get<Prefab>("prefabs/guests/" + file.path().filename().string());
        ASSERT_TRUE(prefab);
        GameObject& guest = Assets::instantiate(*prefab);
        EXPECT_FALSE(guest.activeSelf()) << "it would be seen before it is placed";
        guest.setActive(true);
        auto& animator = *guest.get<Animator>();
        const auto graph = Assets::get<JsonFile>(animator.graph()->path());
        for (const auto& layer : graph->json["layers"])
            for (const auto& [state, what] : layer["states"].items()) EXPECT_TRUE(animator.play(state));
        frames();
        destroy(guest);
        ++guests;
    }
    EXPECT_GT(guests, 0);
    EXPECT_THAT(complaints, testing::IsEmpty());
}
