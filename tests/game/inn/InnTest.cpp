/*
 * The inn is played from the start of a new game, with keys and clicks as a player would use them.
 * SetUp enters the inn and records in "lines" what is said, and the tests compare that record with
 * what was pressed. They check that impatience skips no line, that the cat and the journal leave
 * the talk where it is, and that news cards never cover spoken text.
 */
#include "engine/anim/Animator.h"
#include "game/config/GameConfig.h"
#include "game/dialogue/popups/LinePopupView.h"
#include "game/dialogue/texts/TextTokenResolver.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/inn/Toasts.h"
#include "game/persistence/ISaveService.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/PollSignals.h"
#include "game/things/IArticyCollectionService.h"
#include "tests/game/composition/GameFixture.h"

#include <gmock/gmock.h>

namespace {

struct InnTest : GameFixture {
    void SetUp() override {
        GameFixture::SetUp();
        reachTitle();
        // Starts before the inn is entered, so that the very first line is recorded too.
        listenToLines();
        the<ISaveService>().NewGame();
        the<IArticyCollectionService>().UseFirstStartObject();
        the<sig::ScreenSignal>().Fire(ScreenId::Inn);
        ASSERT_TRUE(until([this] { return appState().CurrentAppState() == AppStateId::Inn; }));
    }
};

// Somebody who presses the key in every frame misses no line and makes no choice.
TEST_F(InnTest, ImpatienceSkipsNothing) {
    // The 2000 is only a limit, so that a conversation that gets stuck fails in the comparison
    // below instead of running forever.
    for (int i = 0; i < 2000 && lines.size() < 5; ++i) {
        tap("keyboard/space");
        frames();
    }
    EXPECT_THAT(lines, testing::ElementsAre("Ottoline_Greeting", "Ottoline_Umbrellas", "Ottoline_Asks",
                                            "Choice_AskAboutJar", "Ottoline_Bees"));
}

// Who pets the cat does not mean the line on show.
TEST_F(InnTest, TheCatPurrsAndTheBookOpens) {
    ASSERT_TRUE(until([this] { return lines.size() == 1; }));
    root().CurrentState()->Resolve<sig::LeaveSignal>().Fire("Ottoline"); // the camera goes back to the room
    run(3);
    const auto* cat = findByName("At the warm end")->get<Animator>();
    for (int i = 0; i < 3; ++i) {
        click(*findByName("Fur"));
        run(0.5f);
        EXPECT_TRUE(cat->isIn("Purrs"));
    }
    ASSERT_TRUE(until([&] { return !cat->isIn("Purrs"); }));
    // A command from the chat has to do the same as a click on the fur. The wait above makes sure
    // that the purring is a new one.
    the<sig::TwitchCommandSignal>().Fire("cat");
    run(0.2f);
    EXPECT_TRUE(cat->isIn("Purrs"));
    // Three clicks and a command later there is still only the first line, so none of them was
    // taken for a wish to go on.
    EXPECT_EQ(lines.size(), 1u);
    click(*findByName("Guest book"));
    EXPECT_TRUE(until([this] { return appState().CurrentAppState() == AppStateId::Journal; }));
}

TEST_F(InnTest, LinesGoOnByThemselvesButNotBehindTheJournal) {
    ASSERT_TRUE(until([this] { return lines.size() == 1; }));
    // After this key the second line comes without another tap. The journal then has to hold the
    // talk back for 20 seconds, although it would go on by itself.
    tap("keyboard/f");
    ASSERT_TRUE(until([this] { return lines.size() == 2; }));
    tap("keyboard/j");
    run(20);
    EXPECT_EQ(lines.size(), 2u);
}

TEST_F(InnTest, NewsStandAboveWhatIsSaidAndHideNothingOfIt) {
    // The key is tapped inside the condition, so once with every check, until the line that is
    // wanted is the latest.
    ASSERT_TRUE(until([this] {
        tap("keyboard/space");
        return !lines.empty() && lines.back() == "Ottoline_Asks"; // as long as lines are
    }));
    run(1);
    // Three pieces of news arrive without a frame between them, one more than there is room for.
    for (const char* news : {"New recipe\nToast", "You heard a rumour\nA bell rings where there used to be water",
                             "New on the shelf\nA pebble"}) {
        root().CurrentState()->Resolve<sig::RecipeNoticeSignal>().Fire(news);
        appState().PromptsChanged().Fire(); // also in the frame in which a card gives way
    }
    run(0.5f);
    const auto cards = findObjects<FadingToast>();
    // Has to stop the test if it fails, because the first card is used below to measure the free
    // space.
    ASSERT_EQ(cards.size(), 2u) << "there is no room for a third";
    const Rect said = findByName("Spoken line")->rect()->screenBounds();
    for (const FadingToast* card : cards)
        EXPECT_GT(card->transform().child(1).object().rect()->screenBounds().y, said.max().y);

    // What happens is told right below them, as large as the player wishes.
    const float belowNews = cards[0]->transform().child(1).object().rect()->screenBounds().y;
    auto& told = *findByName("Words")->allInChildren<ReservedSpeakerPopupView>(true).front();
    const auto& sizes = GameConfig::instance().TextSizeOptions;
    // Tries every narration in every language and text size, since the longest text is not the
    // same one everywhere. The text is measured right after it is set, without running frames.
    for (int language = 0; language < int(Locales::available().size()); ++language) {
        Locales::select(language);
        for (int step = 0; step < int(sizes.size()); ++step) {
            told.SetFontSize(sizes[size_t(step)], step);
            for (const auto* line : DialogueDatabase::instance().all<db::Narration>()) {
                const std::string text = the<TextTokenResolver>().TextOf(line->technicalName());
                told.ShowText(text, 0, true);
                EXPECT_LE(told.object().rect()->screenBounds().max().y, belowNews) << text;
            }
        }
    }
}

}
