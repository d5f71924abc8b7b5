#include "game/evening/IAudioParameterModel.h"
#include "game/evening/OutcomeFlags.h"
#include "game/inn/InnOperations.h"
#include "game/inn/PagedBook.h"
#include "game/persistence/ISaveService.h"
#include "game/things/IArticyCollectionService.h"
#include "tests/game/composition/GameFixture.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

struct EveningRoadTest : GameFixture {
    void SetUp() override {
        GameFixture::SetUp();
        reachTitle();
        entered_ = the<sig::ScreenEnteredSignal>().AddListener([this](ScreenId screen) { screens.push_back(screen); });
    }

    std::vector<ScreenId> screens;

  private:
    Subscription entered_;
};

}

// However the story ends, by hand or by itself: its last picture leads to a working title, and once. Who only read on
// still sees it, and in it what guests have left in the room.
TEST_F(EveningRoadTest, EveryEndingLeadsBackToTheTitle) {
    OutcomeFlags oneTable, twoTables, ownPlaces;
    oneTable.OutcomeZero = twoTables.OutcomeOther = ownPlaces.OutcomeTwo = true;
    const std::tuple<ScreenId, OutcomeFlags, const char*> endings[] = {
        {ScreenId::Outcome, oneTable, "keyboard/escape"},
        {ScreenId::Outcome, twoTables, "keyboard/space"},
        {ScreenId::Outcome, ownPlaces, "pad/south"},
        {ScreenId::TimedScreen, {}, "mouse/left"},
        {ScreenId::TimedScreen, {}, nullptr},
    };
    plugPad(PadKind::Xbox);
    the<ISaveService>().GameState().NamedFlags = {{"Petition"}, {"Umbrella", true}};
    for (auto& [screen, flags, button] : endings) {
        the<SharedValue<OutcomeFlags>>().Set(std::make_shared<OutcomeFlags>(flags));
        the<sig::ScreenSignal>().Fire(screen);
        ASSERT_TRUE(until([this] { return appState().CurrentAppState() == AppStateId::AttachedPanel; }));
        EXPECT_EQ(findByName("Petition") != nullptr, screen == ScreenId::Outcome);
        EXPECT_FALSE(findByName("Postcard"));
        const GameObject* umbrella = findByName("Umbrella");
        EXPECT_TRUE(!umbrella || umbrella->get<Animator>()->isIn("Open"));
        if (screen == ScreenId::TimedScreen && button) {
            pointAt({20, 20}); // brings the pointer back
            pointAt(findByName("Close")->rect()->screenBounds().center());
        }
        for (int i = 0; button && i < 3; ++i) {
            tap(button);
            run(0.6f);
        }
        run(4);
        EXPECT_EQ(appState().CurrentAppState(), AppStateId::AttachedPanel) << button;
        if (button) {
            tap(button);
            run(3);
            EXPECT_EQ(appState().CurrentAppState(), AppStateId::None) << button;
        }
        run(100);
    }
    EXPECT_THAT(screens, ElementsAre(ScreenId::Outcome, ScreenId::Title, ScreenId::Outcome, ScreenId::Title,
                                     ScreenId::Outcome, ScreenId::Title, ScreenId::TimedScreen, ScreenId::Title,
                                     ScreenId::TimedScreen, ScreenId::Title));
}

TEST_F(EveningRoadTest, TheEveningsPageStaysUntilItIsRead) {
    auto& evening = the<IAudioParameterModel>();
    for (const auto& [byItself, isPressed] : {std::pair{false, true}, {true, false}, {true, true}}) {
        the<ISaveService>().NewGame();
        evening.Restart();
        the<IArticyCollectionService>().UseFirstStartObject();
        the<sig::ScreenSignal>().Fire(ScreenId::Inn);
        ASSERT_TRUE(until([this] { return appState().CurrentAppState() == AppStateId::Inn; }));
        run(1);
        if (byItself) tap("keyboard/f");
        while (evening.Step() < EveningStep::Page) evening.Advance();
        run(1);
        tap("mouse/left"); // shows all of it
        run(0.2f);
        tap("mouse/left"); // belongs to the first
        run(byItself ? 7.6f : 60);
        EXPECT_EQ(evening.Step(), EveningStep::Page);
        isPressed ? tap("keyboard/escape") : run(2);
        ASSERT_TRUE(until([this] { return appState().CurrentAppState() == AppStateId::Location; }));
        EXPECT_EQ(evening.Step(), EveningStep::Over);
    }
}

TEST_F(EveningRoadTest, TheLastPictureIsShownAgainOnceThereIsOne) {
    openMenu();
    EXPECT_FALSE(findByName("Last picture"));
    for (const auto& [ending, screen] : {std::pair{OutcomeFlags{.OutcomeTwo = true, .Ready = true}, ScreenId::Outcome},
                                         std::pair{OutcomeFlags{.Ready = true}, ScreenId::TimedScreen}}) {
        the<SharedValue<OutcomeFlags>>().Set(std::make_shared<OutcomeFlags>(ending));
        the<sig::ScreenSignal>().Fire(ScreenId::Title);
        run(3);
        openMenu();
        click(*findByName("Last picture"));
        run(3);
        EXPECT_EQ(screens.back(), screen);
    }
}

TEST(OutcomeFlagsTest, SayWhichPictureClosesTheStory) {
    struct Case {
        int outcome;
        bool isLocked;
        std::vector<bool> zeroOtherTwo;
    };
    for (const Case& story : {Case{0, false, {1, 0, 0}}, Case{1, false, {0, 1, 0}}, Case{2, false, {0, 0, 1}},
                              Case{7, false, {0, 1, 0}}, Case{0, true, {0, 0, 0}}}) {
        OutcomeFlags flags{.AlternateFlagA = true, .OutcomeTwo = true, .OutcomeLocked = story.isLocked};
        FillOutcomeFlags(flags, story.outcome, true, nullptr);
        EXPECT_EQ((std::vector{flags.OutcomeZero, flags.OutcomeOther, flags.OutcomeTwo}), story.zeroOtherTwo);
        EXPECT_TRUE(flags.VariableFlag);
        EXPECT_FALSE(flags.AlternateFlagA) << "left from the story before";
    }
    KeyedFlagsRecord ottoline;
    for (bool isAway : {false, true}) {
        ottoline.Flags[FixedString32("away")] = isAway;
        ottoline.Flags[FixedString32("jar")] = true;
        OutcomeFlags flags;
        FillOutcomeFlags(flags, 0, false, &ottoline);
        EXPECT_EQ(flags.PrimaryFlagA, !isAway);
        EXPECT_EQ(flags.AlternateFlagA, isAway);
        EXPECT_FALSE(flags.PrimaryFlagB || flags.AlternateFlagB);
    }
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
