// An evening is begun, saved, left and taken up again, by the game's own services and from its real files.

#include "engine/dialogue/FlowPlayer.h"
#include "game/dialogue_db/StoryVariables.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/persistence/ISaveService.h"
#include "tests/game/composition/GameFixture.h"

namespace {

struct SavedEveningTest : GameFixture {
    ISaveService& saves() { return the<ISaveService>(); }
    db::StoryVariables& story() { return *db::StoryVariables::Default(); }

    // As the inn does it: every spoken line is noted, marked as seen and saved.
    Subscription saveEachLine(FlowPlayer& player) {
        return player.paused.on([this](DatabaseObject* object) {
            saves().GameState().FlowObjectId = object->id();
            if (!dynamic_cast<db::TemplateObject05*>(object)) return;
            saves().Profile().SeenLineIds.add(object->id());
            saves().SaveCurrent();
            saves().SaveProfile();
        });
    }
    static void playTo(FlowPlayer& player, std::string_view name) {
        for (int steps = 0; player.startOn()->technicalName() != name; ++steps) {
            ASSERT_FALSE(player.branches().empty() || steps > 200) << "the story does not reach " << name;
            player.play(player.branches().front());
        }
    }
};

TEST_F(SavedEveningTest, GoesOnWhereItWasSaved) {
    reachTitle();
    saves().NewGame();
    story().reset();
    uint64_t savedAt = 0;
    {
        FlowPlayer player;
        const Subscription saving = saveEachLine(player);
        player.setStartOn(DialogueDatabase::instance().all<db::TemplateObject36>().front()->Feature32()->Reference6());
        playTo(player, "Ottoline_Polite"); // nobody has mixed her anything
        savedAt = player.startOn()->id();
        ASSERT_TRUE(saves().CopyCurrentToSlot(0));

        playTo(player, "Bram_LostTheRiver"); // the evening goes on; the slot must not
    }
    const size_t linesSeen = saves().Profile().SeenLineIds.size();

    App::restart();
    frames(2);
    reachTitle();
    story().reset();
    EXPECT_FALSE(saves().IsLoaded());
    EXPECT_EQ(saves().GameState().FlowObjectId, 0u);
    EXPECT_EQ(saves().Profile().SeenLineIds.size(), linesSeen); // also what was still waiting to be saved

    ASSERT_TRUE(saves().LoadSlot(0));
    EXPECT_TRUE(saves().IsLoaded());
    EXPECT_TRUE(story().Namespace05.Bool124());  // met Ottoline
    EXPECT_FALSE(story().Namespace02.Bool000()); // but not yet heard of the well
    FlowPlayer player;
    player.setStartOn(DialogueDatabase::instance().find(saves().GameState().FlowObjectId));
    ASSERT_TRUE(player.startOn());
    EXPECT_EQ(player.startOn()->id(), savedAt);
    ASSERT_EQ(player.branches().size(), 1u);
    EXPECT_EQ(player.branches().front().target->technicalName(), "Rain_LookAtTheStove");

    ASSERT_TRUE(saves().LoadCurrent()); // the running game is a later one
    EXPECT_TRUE(story().Namespace02.Bool000());
}

}
