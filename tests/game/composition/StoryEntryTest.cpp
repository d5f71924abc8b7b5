/*
 * Follows the ways into a story from the title menu to the screen where each begins: a new game,
 * the second story, and a saved one. The menu is clicked and the flow signal fired by hand, then
 * the test waits for the screen to be entered and looks at the saved state, the caption and the
 * story collection.
 */
#include "game/composition/SceneCatalogue.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/menus/ScreenFaderPresenter.h"
#include "game/persistence/ISaveService.h"
#include "game/signals/MenuSignals.h"
#include "game/things/IArticyCollectionService.h"
#include "tests/game/composition/GameFixture.h"

namespace {

struct StoryEntryTest : GameFixture {
    void SetUp() override {
        SceneCatalogue::release();
        startWith({ScreenId::Inn, ScreenId::Location, ScreenId::Intro});
    }
    void TearDown() override {
        GameFixture::TearDown();
        SceneCatalogue::release();
    }
    void expectScreen(ScreenId screen) {
        // The last argument outlives its signal, so a screen that was already the last one entered
        // would pass at once; expect a different one each time.
        EXPECT_TRUE(until([&] { return the<sig::ScreenEnteredSignal>().GetLastArgument<ScreenId>() == screen; }))
            << int(screen);
    }
    GameStateRecord& game() { return the<ISaveService>().GameState(); }
};

}

TEST_F(StoryEntryTest, ANewGameLeadsFromTheTitleToItsFirstScreen) {
    openMenu();
    click(*findByName("New game"));
    the<sig::FlowRequested>().Fire(FlowRequest::StartStory); // the picker's answer
    expectScreen(ScreenId::Intro);
    EXPECT_TRUE(game().CharacterEntries.empty());
    EXPECT_FALSE(the<SharedValue<TimedCaption>>().HasValue());
}

TEST_F(StoryEntryTest, TheSecondStoryBeginsOnItsCardAndASavedOneWhereItWasLeft) {
    openMenu();
    click(*findByName("Second story"));
    the<sig::FlowRequested>().Fire(FlowRequest::StartStory);
    expectScreen(ScreenId::Location);
    EXPECT_TRUE(the<SharedValue<TimedCaption>>().HasValue());
    EXPECT_FALSE(game().CharacterEntries.empty());

    auto& collection = the<IArticyCollectionService>();
    // Set beforehand so that its being emptied on entry can be seen.
    collection.ServedDrinkKey = "Tea";
    // Not the screen expected below: the saved story has to open the Inn all the same.
    game().ScreenId = ScreenId::RumorBoard;
    the<sig::EnterStoryRequested>().Fire();
    expectScreen(ScreenId::Inn);
    EXPECT_EQ(collection.ServedDrinkKey, "") << "by nobody here";
    EXPECT_EQ(collection.StartObject()->technicalName(), "CatEvening");
}
