/*
 * Checks the operations that begin or resume a story, called directly on services built here
 * instead of through a running game. The mode, the chosen start object and the saved record are
 * the inputs. What comes out is read from the screen signal, the caption, the record and the
 * current visitor.
 */
#include "game/composition/StoryOperations.h"

#include "game/config/GameConfig.h"
#include "game/dialogue/texts/OptionTextTokens.h"
#include "game/dialogue_db/StoryVariables.h"
#include "game/evening/ISceneCharacter.h"
#include "game/menus/ScreenFaderPresenter.h"
#include "game/things/ArticyCollectionService.h"
#include "game/things/records/RecordServices.h"
#include "tests/game/dialogue/DialogueTest.h"

using namespace engine;

namespace {

struct StoryOperationsTest : DialogueTest {
    void SetUp() override {
        DialogueTest::SetUp();
        // The order matters: the base sets up first, then the rumors, and last the collection,
        // which is given the rumors and the saves.
        rumors.emplace();
        collection.emplace(saves, *rumors);
    }
    GameStateRecord& game() { return saves.GameState(); }
    ScreenId startScreen() {
        showStartScreen(screens, *collection, saves, modes);
        // The signal is kept between calls, and its last argument is the screen asked for by the
        // call just made.
        return screens.GetLastArgument<ScreenId>();
    }

    // Declared before the collection that is built with it, and so destroyed after it.
    std::optional<RumorRecordService> rumors;
    std::optional<ArticyCollectionService> collection;
    sig::ScreenSignal screens;
};

TEST_F(StoryOperationsTest, ANewStoryForgetsTheLastOneButNotThePlayersWords) {
    OptionTextTokens words;
    db::StoryVariables& story = *db::StoryVariables::Default();
    story.Ottoline().SetMet(true);
    // Picks the third option, so the check below can tell a kept choice from a reset to the first.
    game().VariantIndex.Value = 2;
    resetStoryVariables(saves, words);
    EXPECT_FALSE(story.Ottoline().Met());
    EXPECT_EQ(story.Player().Address(), words.Options()[2].Value);
}

TEST_F(StoryOperationsTest, EachWayToPlayBeginsOnItsOwnScreen) {
    collection->UseFirstStartObject();
    EXPECT_EQ(startScreen(), ScreenId::Intro);
    collection->UseSecondStartObject();
    EXPECT_EQ(startScreen(), ScreenId::Inn);
    EXPECT_EQ(game().StageObjectId, 1u);
    // The start object stays the second one; the mode alone now turns the Inn into the Location
    // and puts the card on stage.
    modes.mode = 1;
    EXPECT_EQ(startScreen(), ScreenId::Location);
    EXPECT_EQ(game().StageObjectId, object<db::PhaseStart>("Card_CatBegins").id());
}

TEST_F(StoryOperationsTest, OnlyTheSecondModeBeginsWithACaptionAndAJournal) {
    SharedValue<TimedCaption> caption;
    // Runs the three steps on the same caption and record each time, so mode 0 has to come first,
    // while both are still empty.
    const auto begin = [&](int mode) {
        modes.mode = mode;
        setModeNotice(modes, caption);
        seedEntries(modes, saves);
        seedCharacterEntries(modes, saves);
    };
    begin(0);
    EXPECT_TRUE(!caption.HasValue() && game().NamedFlags.empty() && game().CharacterEntries.empty());
    begin(1);
    EXPECT_EQ(caption.Value()->Text, GameConfig::instance().ModeNoticeText.text());
    ASSERT_EQ(game().CharacterEntries.size(), 1u);
    EXPECT_EQ(game().CharacterEntries[0].CharacterId, "Wren");
    EXPECT_TRUE(game().CharacterEntries[0].Read);
    setModeNotice(modes, caption);
    // Going back to mode 0 must take away a caption that is there, not merely refrain from setting
    // one.
    modes.mode = 0;
    setModeNotice(modes, caption);
    EXPECT_FALSE(caption.HasValue());
}

TEST_F(StoryOperationsTest, WhoSpokeLastAndIsThereBecomesTheCurrentVisitor) {
    // Only the key matters for the selection; the other overrides are there because the interface
    // demands them.
    struct Visitor : ISceneCharacter {
        explicit Visitor(std::string key) : key(std::move(key)) {}
        const std::string& Id() const override { return key; }
        Vec3 Position() const override { return {}; }
        Vec3 AnchorPosition() const override { return {}; }
        void Focus() override {}
        std::string key;
    };
    SharedValue<ISceneCharacter> current;
    SharedList<ISceneCharacter> present;
    present.Add(std::make_shared<Visitor>("Bram"));
    present.Add(std::make_shared<Visitor>("Ottoline"));
    restoreSelection(current, present, saves);
    // Being present is not enough: with nobody in the log, no one is chosen though two are there.
    EXPECT_FALSE(current.HasValue());

    game().LogEntries = {{{300, 0}, 1}, {{200, 0}, 2}, {{0, 0}, 3}};
    restoreSelection(current, present, saves);
    ASSERT_TRUE(current.HasValue());
    EXPECT_EQ(current.Value()->Id(), "Ottoline");

    // A different log changes nothing now, because a visitor who is already current is kept.
    game().LogEntries = {{{300, 0}, 1}};
    restoreSelection(current, present, saves);
    EXPECT_EQ(current.Value()->Id(), "Ottoline") << "there was one";
}

}
