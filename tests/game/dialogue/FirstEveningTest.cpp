#include "game/composition/SceneCatalogue.h"
#include "game/composition/SceneOperations.h"
#include "game/composition/States.h"
#include "game/dialogue/DialogueInstaller.h"
#include "game/dialogue_db/StoryVariables.h"
#include "game/evening/IAudioParameterModel.h"
#include "game/persistence/ISaveService.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/MenuSignals.h"
#include "game/things/IArticyCollectionService.h"
#include "tests/game/composition/GameFixture.h"

#include <gmock/gmock.h>

using testing::IsSupersetOf;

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
        listenToLines();
        bool isOrdered = false;
        const auto ordering = the<sig::StateKindSignal>().AddListener([&](StateKind) { isOrdered = true; });
        the<ISaveService>().NewGame();
        the<IArticyCollectionService>().UseFirstStartObject();
        appState().SetAppState(AppStateId::GameMenu);
        the<sig::ScreenSignal>().Fire(kBareRoom);
        run(5);
        EXPECT_TRUE(lines.empty()) << "the first guest comes in when the room is on top";
        appState().SetAppState(AppStateId::Inn);
        auto& room = dynamic_cast<InstallerBase&>(*root().CurrentState());
        int framesToThink = 0;
        const auto choosing = room.Resolve<sig::ChoicesPresented>().AddListener([&] { framesToThink = 60; });
        const auto& evening = the<IAudioParameterModel>();

        ASSERT_TRUE(until(
            [&] {
                room.Resolve<sig::ContinueRequested>().Fire(false);
                if (framesToThink > 0 && --framesToThink == 0) room.Resolve<sig::ChoiceSelected>().Fire(answer);
                if (std::exchange(isOrdered, false)) {
                    db::StoryVariables::Default()->Serving().SetOrderMatched(isDrinkRight);
                    room.Resolve<sig::StartRequested>().Fire();
                }
                return evening.Step() != EveningStep::None; // the evening is over
            },
            200));
    }
    GameStateRecord& game() { return the<ISaveService>().GameState(); }
};

}

TEST_F(FirstEveningTest, EveryNodeDoesItsWorkAndEveryWaitEnds) {
    play(0, true);
    EXPECT_THAT(lines, IsSupersetOf({"Ottoline_Greeting", "Choice_AskAboutJar", "Ottoline_Delighted",
                                     "Choice_SheHasLeft", "Marrow_Tea"}));
    EXPECT_EQ(lines.back(), "Rain_RiverSand");
    EXPECT_EQ(std::set(lines.begin(), lines.end()).size(), lines.size()) << "nothing is said twice";
    EXPECT_EQ(game().LogEntries.size(), lines.size());
    EXPECT_TRUE(game().Visitors.empty()) << "all went home";
    EXPECT_FALSE(game().BoardEntries.empty());
    EXPECT_FALSE(game().KnownRecipes.empty());
    EXPECT_FALSE(game().KnownBaseItems.empty());
    EXPECT_FALSE(game().NamedFlags.empty());
    ASSERT_EQ(game().CharacterEntries.size(), 2u);
    for (const IdListEntry& guest : game().CharacterEntries) {
        EXPECT_EQ(guest.NameVariant, 1);
        EXPECT_NE(guest.KnownFlags, ObjectFlags::None);
        EXPECT_FALSE(guest.CollectedIds.empty());
    }
}

TEST_F(FirstEveningTest, OtherAnswersComeBackToTheSameRoad) {
    play(1, false);
    EXPECT_THAT(lines, IsSupersetOf({"Ottoline_Greeting", "Choice_GiveHerTheFire", "Ottoline_Polite",
                                     "Choice_ThereIsSoup", "Marrow_Tea"}));
    EXPECT_EQ(lines.back(), "Rain_RiverSand");
}
