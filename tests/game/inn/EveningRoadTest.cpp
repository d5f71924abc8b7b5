#include "game/dialogue/IArticyCollectionService.h"
#include "game/dialogue/popups/DialogueChoice.h"
#include "game/dialogue_db/StoryVariables.h"
#include "game/inn/OutcomeFlags.h"
#include "game/inn/PagedBook.h"
#include "game/mixing/MixingOperations.h"
#include "game/persistence/IGameModeProvider.h"
#include "game/persistence/ISaveService.h"
#include "game/rumors/RumorBoardView.h"
#include "game/rumors/RumorMatching.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/MenuSignals.h"
#include "tests/game/composition/GameFixture.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

// Somebody who reads on, takes the first answer and presses every button that lets them go on.
struct EveningRoadTest : GameFixture {
    void SetUp() override {
        GameFixture::SetUp();
        reachTitle();
        heard_ = the<sig::DialogueLineSignal>().AddListener(
            [this](const EntryRecord& line) { lines.push_back(line.TextKey); });
        entered_ = the<sig::ScreenEnteredSignal>().AddListener([this](ScreenId screen) { screens.push_back(screen); });
    }

    bool playUntil(std::function<bool()> reached, float seconds) {
        return until(
            [&] {
                const ScreenId screen = the<sig::ScreenSignal>().GetLastArgument<ScreenId>();
                if (screen == ScreenId::DrinkMixing && appState().CurrentAppState() == AppStateId::DrinkMixing)
                    mixInPassing();
                if (screen == ScreenId::RumorBoard) assembleInPassing();
                if (++frame_ % 12 == 0) press();
                return reached();
            },
            seconds);
    }

    std::vector<std::string> lines;
    std::vector<ScreenId> screens;

  private:
    void press() {
        const bool isToChoose = !findObjects<DialogueChoiceView>().empty() && frame_ % 24 == 0;
        tap(isToChoose ? "keyboard/down" : "keyboard/space");
    }
    void mixInPassing() {
        auto& collection = the<IArticyCollectionService>();
        collection.ServedDrinkKey = "SecondBestBlanket";
        if (!collection.RequestActive) { // the first of the guest's two wishes
            sig::ReactionChosenSignal first;
            first.Fire(0);
            chooseCandidate(first, the<ISaveService>(), collection);
        }
        the<sig::ScreenSignal>().Fire(ScreenId::Inn);
    }
    void assembleInPassing() {
        const bool isReady = appState().CurrentAppState() == AppStateId::RumorBoard &&
                             !appState().GetEnabledMaps().empty() && !findObjects<InteractiveItemView>().empty();
        if (!isReady) return;
        auto& collection = the<IArticyCollectionService>();
        for (const RumorGroupRecord& rumor : the<IRumorRecordService>().GetAll()) {
            if (!IsReady(rumor, collection.CollectedPieceIds(), collection.CompletedGroupIds())) continue;
            std::vector<const RumorPiece*> pieces;
            for (const RumorPiece& piece : rumor.Pieces) pieces.push_back(&piece);
            return findObjects<RumorBoardView>().front()->PiecesSubmitted.Fire(pieces);
        }
    }
    Subscription heard_, entered_;
    int frame_ = 0;
};

}

TEST_F(EveningRoadTest, LeadsFromThePrologueOverFiveCardsToTheLastPicture) {
    the<ISaveService>().NewGame();
    the<IArticyCollectionService>().UseFirstStartObject();
    the<sig::FlowRequested>().Fire(FlowRequest::StartStory);
    ASSERT_TRUE(playUntil([this] { return !screens.empty() && screens.back() == ScreenId::Outcome; }, 1500))
        << "got as far as " << lines.back();
    EXPECT_EQ(screens.front(), ScreenId::Intro);
    EXPECT_EQ(std::ranges::count(screens, ScreenId::Location), 5);
    EXPECT_EQ(std::ranges::count(screens, ScreenId::RumorBoard), 3);
    EXPECT_EQ(lines.back(), "Marrow_Sit");
    EXPECT_EQ(db::StoryVariables::Default()->Evening().Outcome(), 1) << "two of four wishes brought people together";
}

TEST_F(EveningRoadTest, TheCatsEveningHasAnEndOfItsOwn) {
    the<IGameModeProvider>().SetMode(1);
    the<ISaveService>().NewGame();
    the<IArticyCollectionService>().UseSecondStartObject();
    the<sig::FlowRequested>().Fire(FlowRequest::StartStory);
    ASSERT_TRUE(playUntil([this] { return !screens.empty() && screens.back() == ScreenId::TimedScreen; }, 400))
        << "got as far as " << lines.back();
    EXPECT_EQ(screens.front(), ScreenId::Location);
    EXPECT_EQ(lines.back(), "Cat_MovesIn");
}

// However the story ends, by hand or by itself: its last picture leads to a working title, and once.
TEST_F(EveningRoadTest, EveryEndingLeadsBackToTheTitle) {
    OutcomeFlags oneTable, ownPlaces;
    oneTable.OutcomeZero = ownPlaces.OutcomeTwo = true;
    const std::tuple<ScreenId, OutcomeFlags, const char*> endings[] = {
        {ScreenId::Outcome, oneTable, "keyboard/escape"},
        {ScreenId::Outcome, ownPlaces, "keyboard/enter"},
        {ScreenId::TimedScreen, {}, "keyboard/enter"},
        {ScreenId::TimedScreen, {}, nullptr},
    };
    for (auto& [screen, flags, key] : endings) {
        the<SharedValue<OutcomeFlags>>().Set(std::make_shared<OutcomeFlags>(flags));
        the<sig::ScreenSignal>().Fire(screen);
        run(6);
        EXPECT_EQ(appState().CurrentAppState(), AppStateId::AttachedPanel);
        if (key) tap(key);
        run(20);
    }
    EXPECT_THAT(screens, ElementsAre(ScreenId::Outcome, ScreenId::Title, ScreenId::Outcome, ScreenId::Title,
                                     ScreenId::TimedScreen, ScreenId::Title, ScreenId::TimedScreen, ScreenId::Title));
}

TEST(PageCellsTest, HoldWhatAPageIsMadeOf) {
    constexpr auto S = PageEntrySize::Single, W = PageEntrySize::Wide, T = PageEntrySize::Tall;
    const std::pair<std::vector<PageEntrySize>, std::vector<int>> pages[] = {
        {{S, S, S, S}, {0, 1, 2, 3}}, {{S, S, W}, {0, 1, 2}}, {{S, W, S}, {0, 2, 1}}, {{W, W}, {0, 2}},
        {{S, S, T}, {0, 2, 1}},       {{T, T}, {0, 1}},       {{S, T, S}, {0, 1, 2}},
    };
    for (auto& [page, cells] : pages) {
        PageCells free(page);
        std::vector<int> taken;
        for (PageEntrySize size : page) taken.push_back(free.Take(size));
        EXPECT_EQ(taken, cells) << testing::PrintToString(cells);
    }
}
