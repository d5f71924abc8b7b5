#include "game/config/BoardConfig.h"
#include "game/config/GameConfig.h"
#include "game/dialogue_db/StoryVariables.h"
#include "game/evening/IAudioParameterModel.h"
#include "game/input/ListMenu.h"
#include "game/persistence/ISaveService.h"
#include "game/signals/MenuSignals.h"
#include "game/things/IArticyCollectionService.h"
#include "game/things/texts/RecordTexts.h"
#include "tests/game/rumors/BoardHands.h"

#include <random>

namespace {

struct RumorBoardTest : BoardHands {
    void SetUp() override { begin(buildPath("content")); }
    void begin(const std::string& content) {
        start(content);
        reachTitle();
        the<ISaveService>().NewGame();
        the<IArticyCollectionService>().UseFirstStartObject();
    }

    // All of this rumor was heard.
    const RumorGroupRecord& hear(size_t rumor) {
        const RumorGroupRecord& record = the<IRumorRecordService>().GetAll()[rumor];
        for (const RumorPiece& piece : record.Pieces) the<IArticyCollectionService>().MarkPieceCollected(piece.Id);
        return record;
    }
    void enterBoard() {
        the<sig::ScreenSignal>().Fire(ScreenId::RumorBoard);
        ASSERT_TRUE(until([this] { return isAtBoard() && !board().Pieces.All().empty(); }));
        run(1.5f); // everything has flown in
    }
    bool returnsToInn() {
        return until(
            [this] {
                if (isAtBoard()) tap("keyboard/space"); // the card waits for any button
                return appState().CurrentAppState() == AppStateId::Inn;
            },
            30);
    }
};

// The first two rumors share a piece.
struct SharedPieceTest : RumorBoardTest {
    void SetUp() override {
        linkContent({"story"});
        const std::string file = contentDir() + "/story/03-rumors.json", ownPiece = "Bell_Manners";
        std::string story = Files::decodeText(Files::read(file).value());
        story.replace(story.find(ownPiece), ownPiece.size(), "Well_AngryOwls");
        std::filesystem::remove(file);
        write("story/03-rumors.json", story);
        begin(contentDir());
    }
};

}

TEST_F(SharedPieceTest, WhatBelongsToTwoRumorsStaysUntilBothAreFound) {
    const RumorGroupRecord* rumors[] = {&hear(0), &hear(1)};
    enterBoard();
    for (const RumorGroupRecord* rumor : rumors) {
        ASSERT_EQ(board().Pieces.All().size(), rumor == rumors[0] ? 5u : 3u);
        for (int i = 0; i < 3; ++i) dragTo(rumor->Pieces[size_t(i)], slot(i));
        handIn();
        EXPECT_TRUE(the<IArticyCollectionService>().IsCompleted(rumor->Id));
        run(4);
        tap("mouse/left"); // puts the card away
        run(2);
    }
    EXPECT_TRUE(returnsToInn());
}

TEST_F(RumorBoardTest, WrongSetsComeBackUntilAHintHelpsAndTheRumorIsFound) {
    const RumorGroupRecord& rumor = hear(0);
    const RumorPiece& other = the<IRumorRecordService>().GetAll()[1].Pieces[0];
    the<IArticyCollectionService>().MarkPieceCollected(other.Id);
    enterBoard();
    const auto words = [] {
        const GameObject* strip = findByName("Small print");
        return strip ? strip->getInChildren<Label>()->text() : "";
    };
    GameObject* hint = board().transform().find("Hint") ? &board().transform().find("Hint")->object() : nullptr;
    ASSERT_TRUE(hint);
    for (int failure = 1; failure <= 3; ++failure) {
        EXPECT_FALSE(hint->activeSelf()) << failure;
        dragTo(rumor.Pieces[0], slot(0));
        dragTo(rumor.Pieces[1], slot(2));
        EXPECT_TRUE(isPinned(rumor.Pieces[0]) && isPinned(rumor.Pieces[1]));
        EXPECT_EQ(findByName("Hand in"), nullptr) << "of two pieces";
        tap("keyboard/tab");
        dragTo(other, slot(1));
        EXPECT_NE(findByName("Hand in"), nullptr);
        tap("keyboard/tab");
        run(1.5f);
        EXPECT_FALSE(isPinned(rumor.Pieces[0]) || isPinned(rumor.Pieces[1]));
        EXPECT_EQ(findByName("Hand in"), nullptr);
        EXPECT_EQ(words(), (LocalizedString{"rumors", "refusal"}.text()));
    }
    EXPECT_TRUE(db::StoryVariables::Default()->Board().HintKnown());
    click(*hint);
    run(0.2f);
    EXPECT_GT(item(rumor.Pieces[2]).transform().child(0).localScale().x, 1.05f) << "it stirs";

    dragTo(other, slot(0)); // gives way to the right one and no longer counts
    for (int i = 0; i < 3; ++i) dragTo(rumor.Pieces[size_t(i)], slot(2 - i));
    click(*findByName("Hand in"));
    EXPECT_TRUE(the<IArticyCollectionService>().IsCompleted(rumor.Id));
    EXPECT_EQ(the<ISaveService>().GameState().ObjectStates.back().ObjectId, rumor.Id) << "the journal lists it";
    frames(2);
    EXPECT_EQ(words(), "") << "and nothing is left to say";
    EXPECT_TRUE(returnsToInn());
    EXPECT_EQ(the<IAudioParameterModel>().Step(), EveningStep::Board);
}

TEST_F(RumorBoardTest, LookingAtAPieceMovesNothingAndATakenPlaceGivesItsPieceBack) {
    const auto& pieces = hear(0).Pieces;
    enterBoard();
    const Vec3 home = item(pieces[0]).transform().position();
    dragTo(pieces[0], slot(1));
    pointAt(slot(1));
    run(0.3f);
    pointAt(slot(0) + Vec2{0, 200});
    run(0.5f);
    EXPECT_TRUE(isPinned(pieces[0]));

    dragTo(pieces[1], slot(1));
    run(1.5f);
    EXPECT_TRUE(isPinned(pieces[1]));
    EXPECT_FALSE(isPinned(pieces[0]));
    EXPECT_LT((item(pieces[0]).transform().position() - home).length(), 1);
    dragTo(pieces[1], {500, 500});
    EXPECT_FALSE(isPinned(pieces[1]));
}

TEST_F(RumorBoardTest, PapersThatArriveUnderAMenuLeaveTheSelectionThere) {
    hear(0);
    BoardConfig::instance().PieceSpawnDelay = 3;
    the<sig::ScreenSignal>().Fire(ScreenId::RumorBoard);
    ASSERT_TRUE(until([this] { return isAtBoard(); }));
    tap("keyboard/escape");
    ASSERT_TRUE(until([this] { return appState().CurrentAppState() == AppStateId::GameMenu; }));
    ASSERT_TRUE(until([] { return !board().Pieces.All().empty(); }));
    run(1);
    ASSERT_TRUE(EventSystem::selected());
    EXPECT_FALSE(EventSystem::selected()->transform().isUnder(board().transform()));
    tap("keyboard/escape");
    ASSERT_TRUE(until([this] { return isAtBoard(); }));
    EXPECT_TRUE(board().Pieces.All().front()->IsSelected());

    run(1);
    tap("keyboard/space");
    ASSERT_TRUE(board().Pieces.Held);
    tap("keyboard/escape");
    run(1);
    EXPECT_FALSE(board().Pieces.Held) << "nothing stays in hand under a menu";
}

// Everything can be done with the arrow keys, or with a stick.
struct RumorBoardByKeysTest : RumorBoardTest, testing::WithParamInterface<Hand> {};

TEST_P(RumorBoardByKeysTest, PiecesAreCarriedToTheCard) {
    const RumorGroupRecord& rumor = hear(0);
    takeUp(GetParam());
    enterBoard();
    for (int i = 0; i < 3; ++i) {
        pin(rumor.Pieces[size_t(i)], i);
        EXPECT_TRUE(isPinned(rumor.Pieces[size_t(i)])) << i;
    }
    handIn();
    EXPECT_TRUE(the<IArticyCollectionService>().IsCompleted(rumor.Id));
    EXPECT_TRUE(returnsToInn());
}

TEST_P(RumorBoardByKeysTest, AMouseLeftOnThePieceDoesNotHoldItBack) {
    const RumorPiece& piece = hear(0).Pieces[0];
    enterBoard();
    pointAt({20, 20});
    pointAt(item(piece).transform().position().xy());
    run(0.5f);
    takeUp(GetParam());
    pin(piece, 0);
    EXPECT_TRUE(isPinned(piece));
}
INSTANTIATE_TEST_SUITE_P(By, RumorBoardByKeysTest, testing::Values(Hand::Keyboard, Hand::Gamepad),
                         [](auto& info) { return std::string(enumNames(Hand{})[size_t(info.param)]); });

// What guests say has room on its paper, and what comes of it on the card.
TEST_F(RumorBoardTest, EveryTextFitsInEveryLanguage) {
    const auto check = [](GameObject& paper) {
        for (Label* label : paper.allInChildren<Label>()) EXPECT_TRUE(label->fits()) << label->text();
        destroy(paper);
    };
    hear(0);
    enterBoard();
    GameObject& canvas = GameObject::createUi("Canvas");
    canvas.add<Canvas>();
    Label& smallPrint = *findByName("Small print")->getInChildren<Label>();
    auto& saves = the<ISaveService>();
    for (int language = 0; language < int(GameConfig::instance().Languages.size()); ++language) {
        saves.Settings().SetLanguage(language);
        const auto& texts = the<RecordTexts>();
        for (const RumorGroupRecord& rumor : the<IRumorRecordService>().GetAll()) {
            GameObject& card =
                Assets::instantiate(*Assets::get<Prefab>("prefabs/rumors/card.json"), &canvas.transform());
            card.get<RumorCard>()->Fill(texts.NameOf(rumor), texts.DescriptionOf(rumor), {});
            check(card);
            for (const RumorPiece& piece : rumor.Pieces) {
                GameObject& paper =
                    Assets::instantiate(*BoardConfig::instance().PiecePrefabs[0].get(), &canvas.transform());
                paper.get<InteractiveItemView>()->BindRecord(piece, texts.NameOf(piece), true, true);
                check(paper);
                smallPrint.setText(texts.DescriptionOf(piece));
                EXPECT_TRUE(smallPrint.fits()) << smallPrint.text();
            }
        }
    }
}

TEST_F(RumorBoardTest, WhatKeysDoIsSaidBesideTheSmallPrint) {
    hear(0);
    enterBoard();
    const float smallPrint = findByName("Small print")->rect()->screenBounds().x;
    for (int language = 0; language < int(Locales::available().size()); ++language) {
        Locales::select(language);
        tap("keyboard/space");
        run(0.5f);
        const auto hints = findObjects<ListMenuEntryView>();
        EXPECT_EQ(hints.size(), 2u) << "carry, pin";
        for (const ListMenuEntryView* hint : hints)
            EXPECT_LT(hint->object().rect()->screenBounds().max().x, smallPrint);
        tap("keyboard/space");
        run(0.5f);
    }
}

TEST_F(RumorBoardTest, BlankCardsLeanThisWayAndThat) {
    for (size_t rumor = 0; rumor < 4; ++rumor) hear(rumor);
    enterBoard();
    const auto cards = findObjects<RumorCard>();
    ASSERT_EQ(cards.size(), 4u);
    const auto leansLeft = [&](size_t card) { return cards[card]->transform().localEuler().z < 180; };
    for (size_t card = 1; card < cards.size(); ++card) EXPECT_NE(leansLeft(card), leansLeft(card - 1)) << card;
}

// Whatever hands do, no piece is lost and the rumor can be put together.
TEST_F(RumorBoardTest, RandomHandsNeverLoseAPiece) {
    const RumorGroupRecord& rumor = hear(0);
    const auto isDone = [&] { return the<IArticyCollectionService>().IsCompleted(rumor.Id); };
    enterBoard();
    plugPad(PadKind::Xbox);
    std::mt19937 random(5);
    const auto any = [&](auto... choices) { return std::array{choices...}[random() % sizeof...(choices)]; };
    for (int i = 0; i < 4000 && !isDone(); ++i) {
        const Vec2 place{float(random() % 1920), float(random() % 1080)};
        switch (random() % 7) {
        case 0:
            pointAt(place);
            break;
        case 1:
            pointAt(item(rumor.Pieces[random() % 3]).transform().position().xy());
            press("mouse/left");
            pointAt(any(place, slot(int(random() % 3))));
            break;
        case 2:
        case 3:
            release("mouse/left");
            break;
        case 4:
            tap(any("keyboard/space", "pad/south", "pad/east", "keyboard/right", "pad/north", "keyboard/h"));
            break;
        case 5:
            Input::feedStick("pad/leftStick", any(Vec2{1, 0}, Vec2{-1, 0}, Vec2{0, 1}, Vec2{0, -1}, Vec2{}));
            break;
        case 6:
            if (random() % 8 == 0) tap(any("keyboard/tab", "pad/west"));
        }
        frames(int(random() % 10) + 1);
    }
    Input::feedStick("pad/leftStick", {});
    release("mouse/left");
    pointAt({20, 540});
    run(2);
    if (!isDone()) {
        ASSERT_EQ(board().Pieces.All().size(), 3u);
        for (int i = 0; i < 3; ++i) dragTo(rumor.Pieces[size_t(i)], slot(i));
        tap("keyboard/tab");
    }
    EXPECT_TRUE(isDone());
    EXPECT_TRUE(returnsToInn());
}
