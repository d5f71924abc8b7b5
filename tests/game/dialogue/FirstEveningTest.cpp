#include "game/audio/IAudioParameterModel.h"
#include "game/composition/SceneCatalogue.h"
#include "game/composition/SceneOperations.h"
#include "game/composition/States.h"
#include "game/dialogue/DialogueInstaller.h"
#include "game/dialogue/IArticyCollectionService.h"
#include "game/dialogue_db/StoryVariables.h"
#include "game/persistence/ISaveService.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/MenuSignals.h"
#include "tests/game/composition/GameFixture.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

constexpr ScreenId kBareRoom{20};

// A conversation and nobody to be seen: no guests, no bubbles, no mixing table.
struct BareRoomInstaller : ConversationScreenInstaller {
    void InstallBindings() override {
        BindConversationSignals();
        On<sig::InstallerInitializedSignal>().ThenChangeState<DialogueInstaller>().ThenFire<sig::StartRequested>();
    }
};
struct GameWithBareRoom : MainInstaller {
    void InstallBindings() override {
        MainInstaller::InstallBindings();
        On<sig::ScreenEnteredSignal>().If(lastIs(kBareRoom)).ThenChangeState<BareRoomInstaller>();
    }
};

struct FirstEveningTest : GameFixture {
    void SetUp() override { SceneCatalogue::release(); }
    void TearDown() override {
        GameFixture::TearDown();
        SceneCatalogue::release();
    }

    // The player presses without a pause, gives this answer, and mixes what was ordered or something else.
    void play(int answer, bool isDrinkRight) {
        startWith<GameWithBareRoom>({kBareRoom}, R"({ "objects": [
            { "name": "Conversation", "components": [ { "type": "FlowPlayer" }, { "type": "DialogueView" } ] } ] })");
        reachTitle();
        const auto listening = the<sig::DialogueLineSignal>().AddListener(
            [this](const EntryRecord& line) { lines.push_back(line.TextKey); });
        bool isOrdered = false, isOver = false;
        const auto ordering = the<sig::StateKindSignal>().AddListener([&](StateKind) { isOrdered = true; });
        the<ISaveService>().NewGame();
        the<IArticyCollectionService>().UseFirstStartObject();
        the<sig::ScreenSignal>().Fire(kBareRoom);
        run(1);
        auto& room = dynamic_cast<InstallerBase&>(*root().CurrentState());
        const auto ending = room.Resolve<sig::ConversationEnded>().AddListener([&] { isOver = true; });
        const auto choosing = room.Resolve<sig::ChoicesPresented>().AddListener([&] { ++choices; });
        auto& evening = the<IAudioParameterModel>();

        ASSERT_TRUE(until(
            [&] {
                room.Resolve<sig::ContinueRequested>().Fire(false);
                if (choices == 1 && ++framesToChoose_ == 60) room.Resolve<sig::ChoiceSelected>().Fire(answer);
                if (std::exchange(isOrdered, false)) {
                    db::StoryVariables::Default()->Serving().SetOrderMatched(isDrinkRight);
                    room.Resolve<sig::StartRequested>().Fire();
                }
                if (evening.Step() > 0) { // board, page and card are over
                    evening.Restart();
                    room.Resolve<sig::StartRequested>().Fire();
                }
                return isOver;
            },
            60));
    }
    GameStateRecord& game() { return the<ISaveService>().GameState(); }

    std::vector<std::string> lines;
    int choices = 0;

  private:
    int framesToChoose_ = 0;
};

}

TEST_F(FirstEveningTest, EveryNodeDoesItsWorkAndEveryWaitEnds) {
    play(0, true);
    EXPECT_THAT(lines, ElementsAre("Ottoline_Greeting", "Ottoline_Umbrellas", "Ottoline_Asks", "Choice_AskAboutJar",
                                   "Ottoline_Delighted", "Ottoline_ShowsTheJar", "Bram_LostTheRiver"));
    EXPECT_EQ(choices, 1);
    EXPECT_TRUE(game().Visitors.empty()) << "all went home";
    EXPECT_EQ(game().BoardEntries.size(), 3u);
    EXPECT_EQ(game().KnownRecipes.size(), 1u);
    ASSERT_EQ(game().NamedFlags.size(), 1u);
    EXPECT_TRUE(game().NamedFlags[0].Done);
    ASSERT_EQ(game().CharacterEntries.size(), 2u);
    EXPECT_EQ(game().CharacterEntries[0].NameVariant, 1);
    EXPECT_NE(game().CharacterEntries[0].KnownFlags, ObjectFlags::None);
    EXPECT_EQ(game().LogEntries.size(), lines.size());
}

TEST_F(FirstEveningTest, TheOtherAnswerComesBackToTheSameRoad) {
    play(1, false);
    EXPECT_THAT(lines, ElementsAre("Ottoline_Greeting", "Ottoline_Umbrellas", "Ottoline_Asks", "Choice_GiveHerTheFire",
                                   "Ottoline_Polite", "Ottoline_KeepsTheJar", "Bram_LostTheRiver"));
}
