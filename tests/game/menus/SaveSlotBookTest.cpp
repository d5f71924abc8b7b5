#include "game/menus/saves/SaveSlotBook.h"

#include "engine/dialogue/DialogueDatabase.h"
#include "engine/ui/EventSystem.h"
#include "game/config/GameConfig.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/persistence/IGameModeProvider.h"
#include "game/persistence/ISaveService.h"
#include "game/signals/DialogueSignals.h"
#include "game/things/IArticyCollectionService.h"
#include "tests/engine/system/FullDisk.h"
#include "tests/game/composition/GameFixture.h"

#include <gmock/gmock.h>

#include <filesystem>

using testing::ElementsAre;

namespace {

struct SaveSlotBookTest : GameFixture {
    void enterInn() {
        listenToLines();
        saves().NewGame();
        the<IArticyCollectionService>().UseFirstStartObject();
        the<sig::ScreenSignal>().Fire(ScreenId::Inn);
        ASSERT_TRUE(until([this] { return appState().CurrentAppState() == AppStateId::Inn; }));
    }
    void readTo(size_t count) {
        ASSERT_TRUE(until([&] {
            if (lines.size() < count) tap("keyboard/space");
            run(0.3f);
            return lines.size() >= count;
        }));
    }
    // As a player with a keyboard does it, from the game menu on.
    void openFromMenu(const char* entry) {
        tap("keyboard/escape");
        run(1.1f);
        press(entry);
        ASSERT_EQ(appState().CurrentAppState(), AppStateId::SaveSlotBook);
    }
    void press(const char* button) {
        findByName(button)->get<Button>()->click();
        run(0.1f);
    }
    void openToLoad() {
        the<sig::OpenForLoading>().Fire();
        run(0.1f);
    }
    std::vector<int> visible() {
        std::vector<int> numbers;
        for (int i = 1; i <= 5; ++i)
            if (GameObject* card = findByName("Card " + std::to_string(i)))
                numbers.push_back(card->get<SaveSlotView>()->Number());
        return numbers;
    }
    static uint64_t secondStorysCard() {
        return DialogueDatabase::instance().all<db::Beginning>().front()->beginning().secondModeCard()->id();
    }
    std::string question() { return findByName("Dialog")->getInChildren<Label>()->text(); }
    std::string notice() { return findByName("Notice")->get<Label>()->text(); }
    SaveSlotBookView& view() { return *findObjects<SaveSlotBookView>().front(); }
    ISaveService& saves() { return the<ISaveService>(); }
};

}

TEST_F(SaveSlotBookTest, PlayGoesOnExactlyWhereItWasSaved) {
    openMenu();
    enterInn();
    readTo(2);
    openFromMenu("Save");
    press("Card 1");
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::GameMenu);
    tap("keyboard/escape");
    run(1.1f);
    readTo(3);

    tap("keyboard/escape");
    run(1.1f);
    press("To the title");
    press("Yes");
    run(0.3f);
    lines.clear();
    openMenu();
    press("Load");
    EXPECT_THAT(visible(), ElementsAre(0, 1, 2, 3));
    tap("keyboard/right");
    tap("keyboard/enter");
    ASSERT_EQ(appState().CurrentAppState(), AppStateId::ConfirmDialog) << "what was read since is on no page";
    press("Yes");
    ASSERT_TRUE(until([this] { return appState().CurrentAppState() == AppStateId::Inn; }));
    run(3);
    EXPECT_EQ(saves().GameState().Visitors.size(), 1u);
    // … and into the same game once more, out of the middle of it.
    openFromMenu("Load");
    press("Card 2");
    ASSERT_TRUE(until([this] { return appState().CurrentAppState() == AppStateId::Inn; }));
    run(3);
    EXPECT_THAT(lines, testing::Each("Ottoline_Umbrellas"));
}

TEST_F(SaveSlotBookTest, NothingIsSavedBeforeTheFirstLineNotEvenAnOlderGame) {
    openMenu();
    saves().SaveCurrent(); // an earlier evening
    saves().NewGame();
    the<sig::OpenForSaving>().Fire();
    press("Card 1");
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::SaveSlotBook);
    EXPECT_EQ(notice(), view().NothingToSave.text());
    EXPECT_FALSE(saves().HasSlot(0));
}

TEST_F(SaveSlotBookTest, WhatIsWrittenIsOnlyReplacedOrTornOutAfterAQuestion) {
    openMenu();
    const int count = GameConfig::instance().SaveSlotCount;
    saves().GameState().FlowObjectId = 1;
    saves().SaveCurrent();
    for (int slot = 0; slot < count; ++slot) ASSERT_TRUE(saves().CopyCurrentToSlot(slot));
    saves().GameState().FlowObjectId = 2;
    saves().SaveCurrent();

    the<sig::OpenForSaving>().Fire();
    press("Card 2");
    press("No");
    EXPECT_EQ(saves().ReadSlot(1)->FlowObjectId, 1u);
    press("Card 2");
    press("Yes");
    EXPECT_EQ(saves().ReadSlot(1)->FlowObjectId, 2u);
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::TitleMenu);

    openToLoad();
    tap("keyboard/x"); // the running game has no page of its own
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::SaveSlotBook);
    tap("keyboard/right");
    tap("keyboard/x");
    run(0.4f); // nobody answers without having read
    press("Yes");
    EXPECT_FALSE(saves().HasSlot(0));
    tap("keyboard/enter");
    EXPECT_EQ(notice(), view().NothingToLoad.text());
}

TEST_F(SaveSlotBookTest, LinesThatFoundNoRoomAndTheEveningBeforeThemAreAskedForOneByOne) {
    openMenu();
    saves().GameState().FlowObjectId = 1;
    saves().SaveCurrent();
    ASSERT_TRUE(saves().CopyCurrentToSlot(0));
    saves().GameState().FlowObjectId = 2;
    saves().SaveCurrent();
    saves().FinishSaving();
    const FullDisk disk(50000);
    saves().GameState().FlowObjectId = 3;
    saves().SaveCurrent();
    expectError("cannot save GameStateRecord-current");

    openToLoad();
    press("Card 2");
    EXPECT_EQ(question(), view().LeaveUnkeptQuestion.text());
    press("Yes");
    EXPECT_EQ(question(), view().ReplaceLastPlayedQuestion.text()) << "no page holds it";
    press("Yes");
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::ConfirmDialog) << "after a double click";
    press("No");
    EXPECT_EQ(saves().GameState().FlowObjectId, 3u);

    disk.makeRoom();
    press("Card 2");
    EXPECT_EQ(question(), view().ReplaceLastPlayedQuestion.text());
    EXPECT_EQ(saves().ReadCurrentSave()->FlowObjectId, 3u) << "tried again";
}

TEST_F(SaveSlotBookTest, BothStoriesCanBeTakenUpAtTheTitleButOnlyTheOwnInAGame) {
    openMenu();
    saves().SaveCurrent();
    openToLoad();
    EXPECT_THAT(visible(), ElementsAre(0, 1, 2, 3));
    press("Other story");
    EXPECT_THAT(visible(), ElementsAre(1, 2, 3, 4)) << "nobody has played that one";
    press("Other story");
    EXPECT_THAT(visible(), ElementsAre(0, 1, 2, 3));
    tap("keyboard/escape");
    appState().SetAppState(AppStateId::GameMenu);
    openToLoad();
    EXPECT_EQ(findByName("Other story"), nullptr);
}

TEST_F(SaveSlotBookTest, AStoryOnlyLookedAtDoesNotHideTheEveningsOfTheOther) {
    openMenu();
    saves().SaveCurrent();
    press("Second story");
    saves().GameState().StageObjectId = secondStorysCard();
    saves().SaveCurrent(); // both have one
    tap("keyboard/escape");
    run(0.2f);
    press("Load");
    ASSERT_EQ(appState().CurrentAppState(), AppStateId::SaveSlotBook);
    EXPECT_EQ(the<IGameModeProvider>().GetMode(), 0);
    EXPECT_TRUE(saves().HasCurrentSave());

    press("Other story");
    EXPECT_EQ(the<IGameModeProvider>().GetMode(), 1);
    tap("keyboard/escape");
    run(0.2f);
    press("Load");
    EXPECT_EQ(the<IGameModeProvider>().GetMode(), 0);

    press("Other story");
    press("Card 1");
    run(3);
    EXPECT_NE(appState().CurrentAppState(), AppStateId::SaveSlotBook) << notice();
    EXPECT_EQ(the<IGameModeProvider>().GetMode(), 1) << "an evening that is entered keeps its story";
}

TEST_F(SaveSlotBookTest, WhoeverLeavesFromTheOtherStorysEveningsFindsTheirOwnNextTime) {
    openMenu();
    press("Load");
    press("Other story");
    EXPECT_EQ(the<IGameModeProvider>().GetMode(), 1);
    App::quit();
    EXPECT_EQ(the<IGameModeProvider>().GetMode(), 0);
}

TEST_F(SaveSlotBookTest, AStoryBegunOnAFullDiskIsTheOneLastPlayedNextTimeToo) {
    openMenu();
    {
        const FullDisk disk(0);
        the<IGameModeProvider>().SetMode(1);
    }
    expectError("cannot write");
    App::restart();
    frames(2);
    const Bytes kept = Files::read(Files::dataDir() + "/preferences.json").value_or(Bytes());
    EXPECT_THAT(std::string(kept.begin(), kept.end()), testing::HasSubstr(R"("game-mode": "1")"));
}

TEST_F(SaveSlotBookTest, TurnsByOneCardFromTheFirstToTheLast) {
    openMenu();
    openToLoad();
    EXPECT_THAT(visible(), ElementsAre(1, 2, 3, 4)) << "there is no running game";
    press("Next");
    press("Next"); // the row is still turning
    run(0.3f);
    EXPECT_THAT(visible(), ElementsAre(2, 3, 4, 5));
    for (int i = 0; i < 20; ++i) {
        tap("keyboard/right");
        run(0.3f);
    }
    const int last = GameConfig::instance().SaveSlotCount;
    EXPECT_THAT(visible(), ElementsAre(last - 3, last - 2, last - 1, last));
    EXPECT_EQ(EventSystem::selected()->get<SaveSlotView>()->Number(), last);
    for (int i = 0; i < 20; ++i) {
        tap("keyboard/left");
        run(0.3f);
    }
    EXPECT_THAT(visible(), ElementsAre(1, 2, 3, 4));
    EXPECT_EQ(EventSystem::selected()->get<SaveSlotView>()->Number(), 1);
}

TEST_F(SaveSlotBookTest, UnreadableEveningIsNamedAndStaysUntilThePlayerReplacesIt) {
    openMenu();
    saves().SaveCurrent();
    ASSERT_TRUE(saves().CopyCurrentToSlot(0));
    for (auto& entry : std::filesystem::recursive_directory_iterator(Files::dataDir()))
        if (entry.path().string().find("-slot0") != std::string::npos) Files::write(entry.path(), "spilled tea");

    expectError("the file is too short");
    expectError("there is no backup copy");

    openToLoad();
    press("Card 2");
    EXPECT_EQ(notice(), view().CannotLoad.text());
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::SaveSlotBook);
    tap("keyboard/escape");
    the<sig::OpenForSaving>().Fire();
    press("Card 1");
    EXPECT_FALSE(saves().ReadSlot(0)) << "it is asked first";
    press("Yes");
    EXPECT_TRUE(saves().ReadSlot(0));
}
