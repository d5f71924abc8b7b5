/*
 * Checks the loose papers of the journal: the pieces on the board, which can be dragged or carried
 * by keys, and the papers among the entries that turn up with a finished rumor. The fixture starts
 * a new game, collects the pieces of the first rumor and goes to the mixing table, from where each
 * test opens the book at the page it needs. Several tests shut the book and open it again, as what
 * they check is what was remembered.
 */
#include "engine/ui/EventSystem.h"
#include "game/journal/JournalBoardPage.h"
#include "game/journal/JournalEntryList.h"
#include "game/journal/JournalView.h"
#include "game/persistence/ISaveService.h"
#include "game/things/IArticyCollectionService.h"
#include "game/things/records/RumorGroupRecord.h"
#include "tests/game/composition/GameFixture.h"

#include <random>

namespace {

struct LoosePapersPageTest : GameFixture {
    void SetUp() override {
        GameFixture::SetUp();
        reachTitle();
        the<ISaveService>().NewGame();
        rumor = &the<IRumorRecordService>().GetAll().front();
        // Collected before the book is first opened, so the board has papers from the start.
        for (const RumorPiece& piece : rumor->Pieces) collection().MarkPieceCollected(piece.Id);
        the<sig::ScreenSignal>().Fire(ScreenId::DrinkMixing);
        ASSERT_TRUE(until([this] { return appState().CurrentAppState() == AppStateId::DrinkMixing; }));
        run(0.5f);
    }
    IArticyCollectionService& collection() { return the<IArticyCollectionService>(); }
    void openAt(JournalTab tab) {
        // The tab is told first, so that the opening which follows goes to it.
        the<sig::JournalTabSignal>().Fire(tab);
        the<sig::OpenJournalSignal>().Fire();
        run(1);
    }
    const RumorGroupRecord* rumor = nullptr;
};

}

// By mouse and by keys; where it was put is where it lies next time.
TEST_F(LoosePapersPageTest, PaperStaysWhereItWasPut) {
    openAt(JournalTab::Board);
    // Looks the paper up anew at each call, since the book is shut and reopened in between.
    const auto paper = [] { return findObjects<JournalBoardPage>().front()->Pieces.All().front(); };
    drag(paper()->object(), {600, 400});
    run(1.5f);
    Vec3 place = paper()->transform().position();
    // The paper may settle a little beside the point where it was let go. From here on its settled
    // place is the measure, and a reopened book has to match that within 2.
    EXPECT_LT((place - Vec3(600, 400)).length(), 60);
    const auto reopen = [&] {
        tap("keyboard/escape");
        run(1);
        openAt(JournalTab::Board);
    };
    reopen();
    EXPECT_LT((paper()->transform().position() - place).length(), 2);

    paper()->Select();
    // Enter picks the selected paper up, the arrow carries it while held, and the second enter
    // puts it down.
    tap("keyboard/enter");
    press("keyboard/right");
    run(0.5f);
    release("keyboard/right");
    tap("keyboard/enter");
    run(1.5f);
    EXPECT_GT(paper()->transform().position().x, place.x + 100);
    place = paper()->transform().position();
    reopen();
    EXPECT_LT((paper()->transform().position() - place).length(), 2);
}

TEST_F(LoosePapersPageTest, ManyPapersLieWhereTheyWereLeft) {
    // The pieces of a second rumor are added, as the rounds below deal with six papers.
    for (const RumorPiece& piece : the<IRumorRecordService>().GetAll()[1].Pieces)
        collection().MarkPieceCollected(piece.Id);
    const auto papers = [] { return findObjects<JournalBoardPage>().front()->Pieces.All(); };
    const auto places = [&] {
        std::vector<Vec3> places;
        // The place where a paper comes to rest, not where it happens to be on its way.
        for (const auto& paper : papers()) places.push_back(paper->RestingPlace());
        return places;
    };
    std::mt19937 random(3);
    openAt(JournalTab::Board);
    for (int round = 0; round < 12; ++round) {
        drag(papers()[random() % 6]->object(), {float(300 + random() % 1300), float(250 + random() % 550)});
        run(1.5f);
        const auto left = places();
        tap("keyboard/escape");
        run(1);
        openAt(JournalTab::Board);
        const auto found = places();
        // All six are compared and not just the one dragged, so a paper that shifts when the board
        // is laid out again is found too.
        for (size_t i = 0; i < 6; ++i) EXPECT_LT((found[i] - left[i]).length(), 2) << "round " << round;
    }
}

TEST_F(LoosePapersPageTest, PaperPutOnAnotherSlidesBesideIt) {
    openAt(JournalTab::Board);
    const auto& papers = findObjects<JournalBoardPage>().front()->Pieces.All();
    const Vec2 lower = papers[1]->transform().position().xy();
    // Let go just 10 by 10 from the middle of the other. The upper one must move until they are at
    // least 299 apart sideways or 189 in height, one of the two being enough, while the lower one
    // does not move at all.
    drag(papers[0]->object(), lower + Vec2{10, 10});
    run(1.5f);
    EXPECT_EQ(papers[1]->transform().position().xy(), lower);
    const Vec2 way = papers[0]->transform().position().xy() - lower;
    EXPECT_TRUE(std::abs(way.x) >= 299 || std::abs(way.y) >= 189) << way.x << ", " << way.y;
}

// However far it is pushed, the player sees what they carry.
TEST_F(LoosePapersPageTest, PaperCarriedByKeysIsReadAndStaysInSight) {
    openAt(JournalTab::Board);
    const auto& paper = findObjects<JournalBoardPage>().front()->Pieces.All().back();
    const auto isNew = [&] {
        // Asks the save and not the picture, so it shows that selecting the paper is what marks it
        // as seen, before it is picked up.
        return !StateOfPiece(paper->Record->Id, the<ISaveService>().GameState().BoardEntries).Seen;
    };
    EXPECT_TRUE(isNew());
    paper->Select();
    EXPECT_FALSE(isNew());
    tap("keyboard/enter");
    press("keyboard/down");
    // Three seconds would carry it well past the edge; it has to stop at height 0.
    run(3);
    EXPECT_EQ(paper->transform().position().y, 0);
}

TEST_F(LoosePapersPageTest, TheBookIsShutBesideItAndNotByWhatIsDoneWithIt) {
    openAt(JournalTab::Board);
    // Margin and page belong to the book and leave it open, although the margin is just 85 units
    // from the desk. The click on the desk shuts the book, so it has to come last.
    const Vec2 desk{60, 504}, margin{145, 504}, page{300, 950};
    const auto clickAt = [this](Vec2 place) {
        pointAt(place);
        tap("mouse/left");
        run(1);
        return appState().CurrentAppState();
    };
    drag(findObjects<JournalBoardPage>().front()->Pieces.All().front()->object(), desk);
    run(1.5f);
    EXPECT_EQ(clickAt(margin), AppStateId::Journal);
    EXPECT_EQ(clickAt(page), AppStateId::Journal);
    EXPECT_EQ(clickAt(desk), AppStateId::DrinkMixing);
}

// A paper that belongs to a rumor turns up with it. Going back puts the papers away first, then the book.
TEST_F(LoosePapersPageTest, PapersOfTheHouseAreTakenOutAndPutBack) {
    openAt(JournalTab::Entries);
    const auto& page = *findObjects<JournalEntryList>().front();
    // Both references are used again after the book was shut and reopened, so the page has to live
    // on in between.
    GameObject& minutes = page.transform().find("OwlsMinutes")->object();
    EXPECT_FALSE(minutes.activeSelf());

    // Completed while the book is open; the paper is looked for after the next opening.
    collection().CompleteGroup(rumor->MatchKey);
    tap("keyboard/escape");
    run(1);
    openAt(JournalTab::Entries);
    ASSERT_TRUE(minutes.activeSelf());
    EXPECT_TRUE(page.HasNews());
    click(minutes);
    run(0.5f);
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::JournalEntryGroup);
    EXPECT_FALSE(page.HasNews());
    // With the papers out, this step goes back to the journal and not yet to the table.
    tap("keyboard/escape");
    run(1);
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::Journal);

    click(minutes); // and the book is shut over them
    run(0.5f);
    // Closes from the state of the papers. The book must lead to the table, not stop at the
    // journal on the way.
    the<sig::JournalCloseRequested>().Fire();
    run(1);
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::DrinkMixing);
    the<sig::OpenJournalSignal>().Fire();
    run(0.2f);
    // Comes 0.2 seconds after the opening began, too early for the papers to be taken out.
    click(minutes);
    run(1);
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::Journal) << "they stay in it while it comes up";
}

// The paper that was read last may belong to a later evening.
TEST_F(LoosePapersPageTest, KeysFindAPaperInAnEarlierEveningToo) {
    collection().CompleteGroup(rumor->MatchKey);
    openAt(JournalTab::Entries);
    click(*findByName("OwlsMinutes"));
    run(0.5f);
    // The first escape puts the papers away, the second shuts the book.
    for (int i = 0; i < 2; ++i) {
        tap("keyboard/escape");
        run(1);
    }
    // The paper read last was "OwlsMinutes", which comes with a completed rumor. In a new game the
    // selection must fall on a paper that is there, or the keys would have nowhere to start.
    the<ISaveService>().NewGame();
    openAt(JournalTab::Entries);
    EXPECT_EQ(EventSystem::selected(), findByName("HouseRules"));
}
