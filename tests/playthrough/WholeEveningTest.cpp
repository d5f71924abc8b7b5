#include "game/dialogue_db/StoryVariables.h"
#include "game/evening/IFmodIntParameterModel.h"
#include "tests/playthrough/Player.h"

namespace {

struct WholeEveningTest : Player, testing::WithParamInterface<Hand> {
    void SetUp() override {
        frameSeconds = 1.0f / 30;
        GameFixture::SetUp();
        takeUp(GetParam());
    }
};

}

// From the start of the program into the third evening, saved there, left for the title and taken up again.
TEST_P(WholeEveningTest, IsPlayedSavedAndTakenUpAgain) {
    openTitleMenu();
    startStory("New game");

    readToAnswers(); // Ottoline's jar
    answer(1);
    readTo("Table_Bottle");
    run(5);
    if (hand != Hand::Mouse) readOn(); // the mouse takes the first bottle with the click that puts the words away
    mixAndServe("Honey", "Smoke");
    readToNews();
    openNews();
    goBackTo(AppStateId::Inn, "Close");
    readToAnswers(); // Marrow's bread
    answer(0);
    readTo(AppStateId::DrinkMixing);
    mixAndServe("Smoke", "Honey");
    EXPECT_TRUE(db::StoryVariables::Default()->Serving().OrderMatched()) << "judged by its own recipe";
    readToAnswers(); // the last cup of tea
    answer(0);
    readTo(AppStateId::Location);
    returnToTitle();
    load("Card 1");
    use("Continue");

    readTo(AppStateId::DrinkMixing);
    EXPECT_EQ(the<IFmodIntParameterModel>().Value().get(), 1) << "one evening is over";
    mixAndServe("Salt", "Moss");
    readToAnswers(); // Bram's song
    answer(0);
    readToAnswers(); // Pilwick's form
    answer(1);
    readTo(AppStateId::DrinkMixing);
    mixAndServe("Thorn", "Salt");
    readToAnswers(); // Bram's boat
    answer(1);
    readTo(AppStateId::RumorBoard);
    putRumorTogether();
    readTo(AppStateId::Location);
    use("Continue");

    readTo("Maud_WhereIveBeen");
    const size_t guests = saves().GameState().Visitors.size();
    save("Card 2");
    readTo("Maud_Name");
    returnToTitle();
    load("Card 3"); // the running game lies before the others
    EXPECT_EQ(place(), "Maud_WhereIveBeen");
    EXPECT_EQ(saves().GameState().Visitors.size(), guests);
    readTo("Maud_Name");

    openMenu();
    use("Quit");
    EXPECT_TRUE(App::quitRequested());
}

INSTANTIATE_TEST_SUITE_P(By, WholeEveningTest, testing::Values(Hand::Mouse, Hand::Keyboard, Hand::Gamepad),
                         [](auto& info) { return std::string(enumNames(Hand{})[size_t(info.param)]); });
