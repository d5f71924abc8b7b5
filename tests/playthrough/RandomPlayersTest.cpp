#include "engine/records/Codec.h"
#include "game/dialogue/IArticyCollectionService.h"
#include "game/dialogue/records/DrinkRecipe.h"
#include "game/evening/EndingScreens.h"
#include "tests/playthrough/Player.h"

#include <gmock/gmock.h>

#include <random>

namespace {

// Somebody who answers, mixes and looks about as they please, and changes the device when they feel like it.
// Hundreds of them play with --gtest_repeat=100 --gtest_shuffle.
struct RandomPlayersTest : Player, testing::WithParamInterface<int> {
    void SetUp() override {
        const int round = GTEST_FLAG_GET(shuffle) ? testing::UnitTest::GetInstance()->random_seed() : 0;
        random_.seed(unsigned(GetParam() + 100 * round));
        frameSeconds = 1.0f / 20;
        GameFixture::SetUp();
        takeUp(Hand(chance(3)));
    }

    int chance(int of) { return int(random_() % unsigned(of)); }

    void playOn() {
        const bool isAtTable = takes(InputMapId::DrinkMixing), isAtBoard = takes(InputMapId::Rumor);
        if (mayLookAbout() && chance(isAtTable || isAtBoard ? 4 : 60) == 0) return lookAbout();
        if (isAtTable) return mixAnything();
        if (isAtBoard) return putRumorTogether();
        if (state() == AppStateId::Location && findByName("Continue")) return use("Continue");
        if (state() == AppStateId::Inn) return answers().empty() ? readFor(0.3f) : answerAnything();
        if (state() == AppStateId::TutorialOverlay) return readFor(0.3f);
        run(0.2f);
    }

  private:
    void readFor(float seconds) {
        readOn();
        run(seconds);
    }
    void answerAnything() {
        run(0.6f);
        const auto offered = answers();
        if (!offered.empty()) answer(size_t(chance(int(offered.size()))));
    }

    void mixAnything() {
        constexpr std::string_view kBottles[] = {"Honey", "Thorn", "Smoke", "Moss", "Salt"};
        if (mix().Fill() > 0) emptyGlass(); // the last one was refused
        const auto recipes = the<IDrinkRecipeService>().GetAll();
        const TasteProfile& drink = recipes[size_t(chance(int(recipes.size())))].Profile;
        const auto portions = [&](int count) { return size_t(std::ranges::find(drink, count) - drink.begin()); };
        pour(kBottles[portions(3)], 0.6f);
        pour(kBottles[chance(8) ? portions(2) : size_t(chance(5))], 1);
        run(2);
        serve();
        run(4);
    }

    void lookAbout() {
        const AppStateId below = state();
        switch (chance(4)) {
        case 0:
            if (below != AppStateId::Inn && below != AppStateId::DrinkMixing) return;
            openJournal();
            for (int pages = chance(6); pages > 0; --pages) {
                tap(chance(2) ? "keyboard/e" : "keyboard/pageDown");
                run(0.3f);
            }
            if (state() != AppStateId::Journal) return; // the story has gone on to the next screen
            return goBackTo(below, "Close");
        case 1:
            openMenu();
            return goBackTo(below, "Resume");
        case 2:
            takeUp(Hand(chance(3)));
            return;
        case 3:
            if (below == AppStateId::Inn && answers().empty()) saveAndLoad();
        }
    }
    void saveAndLoad() {
        save("Card 2");
        for (int steps = chance(20); steps > 0 && state() == AppStateId::Inn; --steps) playOn();
        if (!mayLookAbout()) return;
        const auto saved = saves().ReadSlot(1);
        ASSERT_TRUE(saved) << "at " << place();
        chance(2) ? openMenu() : returnToTitle();
        load("Card 3");
        const auto loaded = saves().ReadCurrentSave();
        ASSERT_TRUE(loaded);
        loaded->SavedAt = saved->SavedAt;
        EXPECT_EQ(encode(loaded.get()), encode(saved.get())) << "at " << place();
    }

    std::mt19937 random_;
};

}

// The chapter, and for most of them the other winter, which is short.
TEST_P(RandomPlayersTest, ReachTheStorysEnd) {
    const bool isChapter = GetParam() == 0;
    openTitleMenu();
    startStory(isChapter ? "New game" : "Second story");
    const auto hasEnded = [=] {
        return isChapter ? !findObjects<FlagScreenView>().empty() : !findObjects<TimedScreenView>().empty();
    };
    for (int turns = 0; !hasEnded() && !HasFailure(); ++turns) {
        ASSERT_LT(turns, 10000) << "got stuck at " << place();
        playOn();
    }
    EXPECT_FALSE(HasFailure()) << "at " << place();
    const size_t rumors = isChapter ? 4 : 0;
    EXPECT_EQ(the<IArticyCollectionService>().CompletedGroupIds().size(), rumors);
}

INSTANTIATE_TEST_SUITE_P(Seed, RandomPlayersTest, testing::Range(0, 4));
